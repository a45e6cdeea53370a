import type { Module } from '../../../core/module'
import type { FAQContent } from './UserCenterFAQScreen'

declare module '../../../core/module' {
  interface Routes {
    /** Chooses a country, with its dialling code. */
    SelectCountryCodeScreen: {
      /** Only countries of this region. */
      filterRegion?: string
      /** Gets the two letters of the country and its dialling code. */
      onSelectCountryCode(id: string, countryCode: string): void
    }
    /** Lists common questions. */
    UserCenterFAQScreen: { faqCMS: FAQContent; title: string }
  }
}

/** The pages that both signing in and the account centre need: the list of countries, and common questions. */
export const sharedScreens: Module['screens'] = {
  SelectCountryCodeScreen: () => import('./SelectCountryCodeScreen'),
  UserCenterFAQScreen: () => import('./UserCenterFAQScreen'),
}
