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
  /** Its name in English, for users who search but can't type its script. */
  english: string
  /** What the content service calls it, if something else. */
  cmsLangTag?: string
}

const languages: readonly Language[] = [
  { tag: 'en', name: 'English', english: 'English' },
  { tag: 'zh-Hans', name: '简体中文', english: 'Simplified Chinese' },
  { tag: 'ar', name: 'العربية', english: 'Arabic' },
  { tag: 'zh-Hant', name: '繁體中文', english: 'Traditional Chinese' },
  { tag: 'af', name: 'Afrikaans', english: 'Afrikaans' },
  { tag: 'bg', name: 'Български', english: 'Bulgarian' },
  { tag: 'ca', name: 'Català', english: 'Catalan' },
  { tag: 'cs', name: 'Čeština', english: 'Czech' },
  { tag: 'da', name: 'Dansk', english: 'Danish' },
  { tag: 'de', name: 'Deutsch', english: 'German' },
  { tag: 'el', name: 'Ελληνικά', english: 'Greek' },
  { tag: 'es', name: 'Español', english: 'Spanish' },
  { tag: 'fi', name: 'Suomi', english: 'Finnish' },
  { tag: 'fr', name: 'Français', english: 'French' },
  { tag: 'he', name: 'עברית', english: 'Hebrew' },
  { tag: 'hr', name: 'Hrvatski', english: 'Croatian' },
  { tag: 'hu', name: 'Magyar', english: 'Hungarian' },
  { tag: 'id', name: 'Bahasa Indonesia', english: 'Indonesian' },
  { tag: 'it', name: 'Italiano', english: 'Italian' },
  { tag: 'ja', name: '日本語', english: 'Japanese' },
  { tag: 'ko', name: '한국어', english: 'Korean' },
  { tag: 'lt', name: 'Lietuvių', english: 'Lithuanian' },
  { tag: 'lv', name: 'Latviešu', english: 'Latvian' },
  { tag: 'nl', name: 'Nederlands', english: 'Dutch' },
  { tag: 'pl', name: 'Polski', english: 'Polish' },
  { tag: 'pt', name: 'Português', english: 'Portuguese' },
  { tag: 'pt-BR', name: 'Português (Brasil)', english: 'Brazilian Portuguese', cmsLangTag: 'pt' },
  { tag: 'ro', name: 'Română', english: 'Romanian' },
  { tag: 'ru', name: 'Русский', english: 'Russian' },
  { tag: 'sk', name: 'Slovenčina', english: 'Slovak' },
  { tag: 'sl', name: 'Slovenščina', english: 'Slovenian' },
  { tag: 'sr', name: 'Српски', english: 'Serbian' },
  { tag: 'th', name: 'ไทย', english: 'Thai' },
  { tag: 'tr', name: 'Türkçe', english: 'Turkish' },
  { tag: 'uk', name: 'Українська', english: 'Ukrainian' },
  { tag: 'vi', name: 'Tiếng Việt', english: 'Vietnamese' },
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
export const specialTags: Record<string, string> = {
  'zh-Hans': 'zh',
  'yue-Hans': 'zh',
  yue: 'zh-Hant', // Cantonese
  iw: 'he',
  in: 'id',
}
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
