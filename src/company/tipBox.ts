import { $color } from '../core/theme/color'

interface TipLine {
  label: string
  text: string
  className?: string
}

/** What a chart tells beside the pointer. The texts stay texts, for some come from a server. */
export function tipBox(lines: TipLine[]): HTMLElement {
  const box = document.createElement('div')
  for (const { label, text, className = '' } of lines) {
    const line = document.createElement('div')
    line.style.cssText = 'display: flex; gap: 12px; justify-content: space-between; line-height: 18px'
    const [name, value] = [document.createElement('span'), document.createElement('span')]
    name.textContent = label
    value.textContent = text
    value.className = className
    line.append(name, value)
    box.append(line)
  }
  return box
}

/** The look of that box, for the chart's `tooltip`. */
export const tipLook = (fontSize: number) => ({
  confine: true,
  padding: 8,
  backgroundColor: $color.foregroundLight,
  borderColor: $color.fontWhite4,
  textStyle: { color: $color.fontWhite1, fontSize },
})
