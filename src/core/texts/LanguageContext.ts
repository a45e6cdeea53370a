import { createContext } from 'react'

/**
 * The language in use, handed down by `LanguageRoot`. Everything drawn reads its colours through a hook that listens
 * here, so a new language shows at once, whether or not a component thinks of it.
 */
export const LanguageContext = createContext('en')
