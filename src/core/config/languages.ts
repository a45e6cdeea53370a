import { buildSettings } from './buildSettings'

/** The columns of every table of texts. The other languages translate the English one, each in a file of its own. */
export const tableLanguages = ['en', 'zh', 'ar']

/** Where newer and further translations come from. The local build has no such service. */
interface TranslationService {
  address: string
  /** The part of the address that names this app's translations. */
  distributionHash: string
}
const { translations } = buildSettings as { translations?: TranslationService }

/** The translation service of this build. In the browser the page's own server passes the requests on. */
export const translationService = translations && {
  ...translations,
  address: typeof document === 'undefined' ? translations.address : `${location.origin}/translation/service`,
}

export interface Language {
  tag: string
  /** The name of the language in the language itself. */
  name: string
  /** What the content service calls it, if something else. */
  cmsLangTag?: string
}

const languages: readonly Language[] = [
  { tag: 'en', name: 'English' },
  { tag: 'zh-Hans', name: '简体中文' },
  { tag: 'ar', name: 'العربية' },
  { tag: 'zh-Hant', name: '繁體中文' },
  { tag: 'af', name: 'Afrikaans' },
  { tag: 'bg', name: 'Български' },
  { tag: 'ca', name: 'Català' },
  { tag: 'cs', name: 'Čeština' },
  { tag: 'da', name: 'Dansk' },
  { tag: 'de', name: 'Deutsch' },
  { tag: 'el', name: 'Ελληνικά' },
  { tag: 'es', name: 'Español' },
  { tag: 'fi', name: 'Suomi' },
  { tag: 'fr', name: 'Français' },
  { tag: 'he', name: 'עברית' },
  { tag: 'hr', name: 'Hrvatski' },
  { tag: 'hu', name: 'Magyar' },
  { tag: 'id', name: 'Bahasa Indonesia' },
  { tag: 'it', name: 'Italiano' },
  { tag: 'ja', name: '日本語' },
  { tag: 'ko', name: '한국어' },
  { tag: 'lt', name: 'Lietuvių' },
  { tag: 'lv', name: 'Latviešu' },
  { tag: 'nl', name: 'Nederlands' },
  { tag: 'pl', name: 'Polski' },
  { tag: 'pt', name: 'Português' },
  { tag: 'pt-BR', name: 'Português (Brasil)', cmsLangTag: 'pt' },
  { tag: 'ro', name: 'Română' },
  { tag: 'ru', name: 'Русский' },
  { tag: 'sk', name: 'Slovenčina' },
  { tag: 'sl', name: 'Slovenščina' },
  { tag: 'sr', name: 'Српски' },
  { tag: 'th', name: 'ไทย' },
  { tag: 'tr', name: 'Türkçe' },
  { tag: 'uk', name: 'Українська' },
  { tag: 'vi', name: 'Tiếng Việt' },
]

/** Languages that write "1.5"; the app's other ones write "1,5". JavaScript engines on phones can't tell. */
export const decimalPointLanguages = ['en', 'zh', 'zh-Hant', 'ar', 'he', 'ja', 'ko', 'th']
/** Languages that write "50 %". Turkish writes "%50", and the app's other ones "50%". */
export const spacedPercentLanguages = ['ca', 'cs', 'da', 'de', 'es', 'fi', 'fr', 'hr', 'lt', 'ro', 'ru', 'sk', 'sl']

/** The languages that a user may choose. */
export const languageSource = languages
/** The app's own codes of its languages. Their texts are part of the app and work without a network. */
export const shippedLanguages = languages.map(({ tag }) => (tag === 'zh-Hans' ? 'zh' : tag))

/** Language tags of phones → the app's own codes, where they differ. */
export const specialTags: Record<string, string> = { 'zh-Hans': 'zh', iw: 'he', in: 'id' }
/** Tags with a country that have texts of their own, instead of those of the language before the hyphen. */
export const subLanguage: Record<string, string> = {
  'pt-BR': 'pt-BR',
  ...Object.fromEntries(['zh-TW', 'zh-HK', 'zh-MO'].map((tag) => [tag, 'zh-Hant'])), // others name the script
}
/** The app's own codes → language tags, where they differ. */
export const orvLang2LangTagMap: Record<string, string> = { zh: 'zh-Hans' }
/** The app's own codes → those of the translation service, where they differ. */
export const orvLang2crowdinLangMap: Record<string, string> = { zh: 'zh-CN', 'zh-Hant': 'zh-TW' }

/** Downloaded translations are asked for again after this many days. */
export const translationDays = 3
