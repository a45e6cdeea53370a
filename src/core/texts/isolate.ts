import { I18n } from './I18n'

/** Marks a name or account so that it keeps its own reading direction inside an Arabic or Hebrew sentence. */
export const isolate = (text: string): string => (I18n.isRTL() ? `\u2068${text}\u2069` : text)
