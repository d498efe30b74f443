/** Brings a message to a user. Where it would go by SMS or e-mail, it appears in the terminal. */
export type Deliver = (to: string, message: string) => void

export const printMessage: Deliver = (to, message) => console.log(`  → ${to}: ${message}`)
