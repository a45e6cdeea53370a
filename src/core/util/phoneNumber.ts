import { toPlainFigures } from './plainFigures'

/** Blanks and invisible characters, which copied numbers may have. */
const blanks = /[\s\u200e\u200f\u202a-\u202e\u2066-\u2069]/g
const signs = /[()./\u2010-\u2015-]/g

/** Removes blanks from a phone number while the user types. Leaves texts that may become an e-mail address. */
export function tidyNumber(text: string): string {
  const plain = toPlainFigures(text.normalize('NFKC')).replace(blanks, '')
  return /^\+?\d*$/.test(plain.replace(signs, '')) ? plain : text
}

export interface PhoneNumber {
  /** Dialling code with "+". */
  countryCode: string
  /** The number without its dialling code, in plain digits. */
  number: string
}

/**
 * Reads a phone number as people write it: with or without dialling code or leading zero, with blanks and brackets. Its
 * country is `countryCode`, unless the number names its own. Undefined for a text that is no number.
 */
export async function readPhoneNumber(text: string, countryCode: string): Promise<PhoneNumber | undefined> {
  const plain = tidyNumber(text).replace(signs, '').replace(/^00/, '+')
  if (!/^\+?\d+$/.test(plain)) return undefined
  const { parsePhoneNumberFromString } = await import('./phoneNumbers') // it brings the large table of all countries
  const read = parsePhoneNumberFromString(plain, { defaultCallingCode: countryCode.replace('+', '') })
  if (read?.isPossible()) return { countryCode: `+${read.countryCallingCode}`, number: read.nationalNumber }
  return plain.startsWith('+') ? undefined : { countryCode, number: plain } // the cloud checks whether it exists
}
