const matches = (pattern: RegExp) => (text: string) => pattern.test(text)

const byte = '(25[0-5]|2[0-4]\\d|1\\d\\d|[1-9]?\\d)'
const unsignedNumber = '(0|[1-9]\\d*)(\\.\\d*[1-9])?'

const piece = '[^<>()[\\]\\\\.,;:\\s@"]+'
const localPart = `(${piece}(\\.${piece})*|".+")`
const domain = '(\\[\\d{1,3}(\\.\\d{1,3}){3}\\]|([a-zA-Z\\d-]+\\.)+[a-zA-Z]{2,})'

/** Tests of what a user has typed. */
export const ValidateUtil = {
  _validatePassword: (text: string): boolean => text.length >= 8,
  _validatePhoneNumber: matches(/^\d+$/),
  _validateEmail: matches(new RegExp(`^${localPart}@${domain}$`)),
  _isContainChinese: matches(/[\u4e00-\u9fff]/),
  /** Whether the text is a whole number, possibly a negative one. */
  _valiNumber: matches(/^-?\d+$/),
  /** Whether the text contains an IP address; a port or path may follow. */
  _valiIPAdress: matches(new RegExp(`${byte}(\\.${byte}){3}`)),
  /** Whether the text has a character beyond Latin-1, such as a Chinese one. */
  _CheckSBC: matches(/[\u0100-\uffff]/),
  /** A decimal number as one writes it: no leading and no trailing zeros. */
  _validateNumber: matches(new RegExp(`^${unsignedNumber}$`)),
  /** Whether the text is a decimal number, with or without a sign. */
  _validateNumberNegative: matches(new RegExp(`^[-+]?${unsignedNumber}$`)),
  _toLowerCase: (text: string): string => (/[A-Z]/.test(text) ? text.toLowerCase() : text),
}
