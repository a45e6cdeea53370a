import { AuthRegionUtils } from './AuthRegionUtils'

function hideEmail(account: string): string {
  const at = account.indexOf('@')
  const name = account.slice(0, at)
  if (name.length <= 4) return `${name.slice(0, 1)}***${account.slice(at)}`
  const shown = Math.round((name.length - 4) / 2)
  return `${name.slice(0, shown)}****${name.slice(shown + 4)}${account.slice(at)}`
}

function hideNumber(account: string, shown: number): string {
  if (account.length <= shown + 1) return `${account.slice(0, 1)} ***`
  const groups = account.slice(shown).replace(/.{4}/g, '$& ')
  return `${account.slice(0, shown)} **** ${groups.slice(4)}`
}

/** Hides the middle of an e-mail address or of a number without dialling code. */
export function getEncryptedAccount(account?: string): string | undefined {
  if (!account) return undefined
  return account.includes('@') ? hideEmail(account) : hideNumber(account, 3)
}

/** Hides the middle of an e-mail address or a number with dialling code. Other texts, such as nicknames, stay. */
export function getEncryptedAccountHaveHaveCountryCode(account?: string): string | undefined {
  if (!account) return undefined
  if (account.includes('@')) return hideEmail(account)
  return account.includes('+') ? hideNumber(account, 6) : account
}

/** Splits a phone number into dialling code and number. Undefined if it has none of the known codes. */
export function getFilterCountryCodeNumber(account: string): { number: string; countryCode: string } | undefined {
  const countryCode = [...AuthRegionUtils.getASCountryCode(), '+86'].find((code) => account.includes(code))
  return countryCode ? { number: account.replace(countryCode, ''), countryCode } : undefined
}
