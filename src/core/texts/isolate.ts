import { I18n } from './I18n'

/** Names and accounts keep their own direction among words that are read from the right. */
export const isolate = (text: string): string => (I18n.isRTL() ? `\u2068${text}\u2069` : text)
