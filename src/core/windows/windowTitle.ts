let program = ''
let purpose = ''

/** In the task bar a user tells windows apart by these titles. */
const show = () => void (document.title = [purpose, program].filter(Boolean).join(' - '))

export function nameProgram(name: string) {
  program = name
  show()
}

/** For small windows. The main window has the name of the program alone. */
export function nameWindow(name: string) {
  purpose = name
  show()
}
