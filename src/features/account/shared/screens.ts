import type { Module } from '../../../core/module'
import type { FAQContent } from './UserCenterFAQScreen'

declare module '../../../core/module' {
  interface Routes {
    SelectCountryCodeScreen: {
      /** Only countries of this region. */
      filterRegion?: string
      /** Gets the two letters of the country and its dialling code. */
      onSelectCountryCode(id: string, countryCode: string): void
    }
    UserCenterFAQScreen: { faqCMS: FAQContent; title: string }
  }
}

export const sharedScreens: Module['screens'] = {
  SelectCountryCodeScreen: () => import('./SelectCountryCodeScreen'),
  UserCenterFAQScreen: () => import('./UserCenterFAQScreen'),
}
