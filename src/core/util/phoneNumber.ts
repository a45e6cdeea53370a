import { toPlainFigures } from './plainFigures'

/** Blanks, and what a copied number brings along unseen. */
const blanks = /[\s\u200e\u200f\u202a-\u202e\u2066-\u2069]/g
const signs = /[()./\u2010-\u2015-]/g

/**
 * For fields that take a number or an address, while the user types: a number in plain figures without blanks. Signs stay,
 * as an address may begin with "7.".
 */
export function tidyNumber(text: string): string {
  const plain = toPlainFigures(text.normalize('NFKC')).replace(blanks, '')
  return /^\+?\d*$/.test(plain.replace(signs, '')) ? plain : text
}

export interface PhoneNumber {
  /** Dialling code with "+". */
  countryCode: string
  /** What follows the dialling code, in plain figures. */
  number: string
}

/**
 * A phone number as people write it: with or without its dialling code or the trunk zero, with blanks, brackets and the
 * figures of their keyboard. Every page that takes one reads it here: the sign-in, a new account, an invitation to a home.
 * The country is the chosen one, unless the number names its own. Nothing for a text that is no number.
 */
export async function readPhoneNumber(text: string, countryCode: string): Promise<PhoneNumber | undefined> {
  const plain = tidyNumber(text).replace(signs, '').replace(/^00/, '+')
  if (!/^\+?\d+$/.test(plain)) return undefined
  const { parsePhoneNumberFromString } = await import('./phoneNumbers') // it brings the large table of all countries
  const read = parsePhoneNumberFromString(plain, { defaultCallingCode: countryCode.replace('+', '') })
  if (read?.isPossible()) return { countryCode: `+${read.countryCallingCode}`, number: read.nationalNumber }
  return plain.startsWith('+') ? undefined : { countryCode, number: plain } // which numbers there are, the cloud knows better
}
