import { createContext } from 'react'

/**
 * The language in use, from `LanguageRoot`. `useQXColorScheme` reads it, which every component with styles calls, so that
 * all of them render again in a new language.
 */
export const LanguageContext = createContext('en')
