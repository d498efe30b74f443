import { refuse } from './refusals'

/** 8 to 24 characters with a digit and a letter. */
export function requireGoodPassword(password: string) {
  if (!/^(?=.*\d)(?=.*[a-z]).{8,24}$/i.test(password)) throw refuse('weakPassword')
}
