/** What an account can be: a phone number, an e-mail address, or either. */
export const LOGIN_REGIST_WAY = { PHONE_NUMBER: 'PHONE_NUMBER', EMAIL: 'EMAIL', BOTH: 'BOTH' } as const
export type LoginRegistWay = keyof typeof LOGIN_REGIST_WAY

/** The cloud's regions: China, America, Europe with all other countries, Asia and Iran. */
export const AuthRegion = { cn: 'cn', us: 'us', eu: 'eu', as: 'as', ir: 'ir' } as const

/** Countries where an account may be a phone number or an e-mail address. */
export const AuthCountry = {
  Philippines: { name: 'Philippines', countryCode: '+63' },
  Vietnam: { name: 'Vietnam', countryCode: '+84' },
  Cambodia: { name: 'Cambodia', countryCode: '+855' },
  Laos: { name: 'Laos', countryCode: '+856' },
  Malaysia: { name: 'Malaysia', countryCode: '+60' },
  Singapore: { name: 'Singapore', countryCode: '+65' },
  Myanmar: { name: 'Myanmar', countryCode: '+95' },
  Thailand: { name: 'Thailand', countryCode: '+66' },
  Brunei: { name: 'Brunei', countryCode: '+673' },
  Indonesia: { name: 'Indonesia', countryCode: '+62' },
  TimorLeste: { name: 'Timor-Leste', countryCode: '+670' },
  Iran: { name: 'Iran', countryCode: '+98' },
  Taiwan: { name: 'Taiwan', countryCode: '+886' },
} as const

const diallingCodes: string[] = Object.values(AuthCountry).map((country) => country.countryCode)

/** What identifies an account in a region: a phone number, an e-mail address, or either. */
export const AuthRegionUtils = {
  AuthRegion,
  AuthCountry,
  LOGIN_REGIST_WAY,
  countryGroupAS: Object.keys(AuthCountry),
  getASCountryCode: (): string[] => [...diallingCodes],
  /** Whether accounts in this region are phone numbers, e-mail addresses or both. */
  getLoginWay(region: string): LoginRegistWay {
    if (region === AuthRegion.cn) return 'PHONE_NUMBER'
    return region === AuthRegion.as ? 'BOTH' : 'EMAIL'
  },
  /** Whether users of this region and country register a phone number, an e-mail address or either. */
  getRegistWay(region: string, countryCode: string): LoginRegistWay {
    if (region === AuthRegion.cn) return 'PHONE_NUMBER'
    const either = region === AuthRegion.as || region === AuthRegion.ir
    return either && diallingCodes.includes(countryCode) ? 'BOTH' : 'EMAIL'
  },
}
