import { I18nManager } from 'react-native'
import { files } from '../../native/files'
import { phone } from '../../native/phone'
import * as config from '../config/languages'
import { isRecord } from '../util/outside'
import { LogUtil } from '../log/LogUtil'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { StorageKeys } from '../storage/StorageKeys'
import { attempt } from '../launch/attempt'
import { firstPage } from '../launch/firstPage'
import { I18n, type Translations } from './I18n'

const { languageSource, shippedLanguages, specialTags, subLanguage, translationDays } = config
const { LAST_SELECT_LANGUAGE, UPDATE_TRANSLATE_TIME } = StorageKeys

const getFolder = () => `${files.documentPath}/translations`
const getDownloadedPath = (language: string) => `${getFolder()}/${language}_${phone.appVersion}.json`

/** Makes a handler that logs a failure. */
const logFailure = (what: string, name: string) => (error: unknown) =>
  LogUtil.warn(`LanguageManager ${what} ${name}: ${(error as Error)?.message}`)

/** Stores a downloaded table. It is written beside the old one first, so that no half-written table is ever read. */
async function writeTable(path: string, table: Translations): Promise<void> {
  await files.makeFolder(getFolder())
  await files.writeText(`${path}.new`, JSON.stringify(table))
  await files.move(`${path}.new`, path)
}

/** Loads the client of the translation service, which a start doesn't need. */
const getService = async () => (await import('./crowdinOtaClient')).crowdinOtaClient

/** Throws unless this is a table of texts. */
function checkTable(table: unknown): Translations {
  if (isRecord(table) && Object.values(table).every((one) => typeof one === 'string')) return table
  throw new TypeError('not a table of texts')
}

declare global {
  /** The texts that the browser's page has begun to load before the app's scripts. */
  var firstTexts: { language: string; table: Promise<unknown> } | undefined
}

/** Reads the texts of a language that come with the app. */
async function readShipped(language: string): Promise<Translations> {
  const table = globalThis.firstTexts?.language === language ? await globalThis.firstTexts.table : undefined
  return checkTable(table ?? JSON.parse(await files.readShipped(`locale_${language}.json`)))
}

/** Reads the texts of a language that were downloaded earlier. Deletes a damaged file. */
async function readDownloaded(language: string): Promise<Translations | undefined> {
  const path = getDownloadedPath(language)
  try {
    return (await files.exists(path)) ? checkTable(JSON.parse(await files.readText(path))) : undefined
  } catch (error) {
    logFailure('drops a damaged file', language)(error)
    await attempt('remove texts', () => files.remove(path)) // the app's own texts show even if this fails
    return undefined
  }
}

/** Makes the texts of a language ready, unless there are none for it. */
async function load(language: string): Promise<boolean> {
  if (I18n.translations[language]) return true
  const downloaded = await readDownloaded(language)
  const table = downloaded ?? (await LanguageManager.getTranslateFile(language))
  if (table) I18n.translations[language] = table
  if (!downloaded || (await LanguageManager.checkNeedUpdate(language))) LanguageManager.updateLanguageFile(language)
  return Boolean(table)
}

/** Languages whose texts are never downloaded, only read from the app. */
const ownLanguages = ['zh', 'en']
/** Loads the texts of a language that come with the app, unless any are loaded. */
async function loadShipped(language: string): Promise<void> {
  const table = I18n.translations[language] ?? (await LanguageManager.getTranslateFile(language))
  if (table) I18n.translations[language] = table
}

/** Loads the wanted language; if that has no texts, the last one, else a related one ("de" for "de-CH"), else English. */
async function choose(language: string): Promise<string> {
  if (ownLanguages.includes(language)) await loadShipped(language)
  if (await load(language)) {
    // for texts that this table lacks; the user waits for none but this one
    void firstPage.shown().then(() => loadShipped(I18n.defaultLanguage))
    return language
  }
  await loadShipped(I18n.defaultLanguage)
  const last = await DataStorageUtils.get<string>(LAST_SELECT_LANGUAGE)
  if (last && (await load(last))) return last
  const relative = LanguageManager.getPreLanguage(language)
  await loadShipped(relative)
  return I18n.translations[relative] ? relative : 'en'
}

const isOlder = (time: number, days: number) => Date.now() - time > days * 86_400_000

/** Number of the last call of `setLanguage`: an earlier one that ends later changes nothing. */
let lastCall = 0

/** Turns the phone's or the user's language tag into texts that can be shown. */
export const LanguageManager = {
  /** The language in a tag: "de" for "de-CH". */
  getPreLanguage: (tag: string): string => tag.split('-')[0]!,
  /** The app's code for a phone's language tag, by the longest known part of it: "zh-Hant-US" is "zh-Hant". */
  async systemLang2orvLang(tag: string): Promise<string> {
    const candidate = specialTags[tag] ?? subLanguage[tag] ?? tag
    const end = tag.lastIndexOf('-')
    if (shippedLanguages.includes(candidate) || end < 0) return candidate
    return this.systemLang2orvLang(tag.slice(0, end))
  },
  /** The translation service's code of a language, where it differs from the app's. */
  orvLang2crowdinLang: (language: string): string | undefined => config.orvLang2crowdinLangMap[language],
  /** The language tag (BCP 47) of a language, where it differs from the app's code. */
  orvLang2TagLang: (language: string): string => config.orvLang2LangTagMap[language] ?? language,

  /** Chooses a language and shows it; of several calls the last one counts, and the others return false. */
  async setLanguage(tag: unknown): Promise<boolean> {
    if (typeof tag !== 'string') return false
    const call = ++lastCall
    const shown = await this.systemLang2orvLang(tag)
      .then(choose)
      .catch((error: unknown) => {
        logFailure('cannot load', tag)(error)
        return tag === 'zh-Hans' ? 'zh' : 'en'
      })
    if (call !== lastCall) return false
    this.setI18nLanguage(shown)
    return true
  },
  /** Shows the app in a language whose texts are loaded. */
  setI18nLanguage(language: string): void {
    void DataStorageUtils.save(LAST_SELECT_LANGUAGE, language)
    this.setRTL(I18n.isRTL(language))
    I18n.setLanguage(language)
  },
  /** Sets the reading direction of what the phone itself lays out, such as system dialogs, from the next start on. */
  setRTL(on: boolean): void {
    I18nManager.allowRTL(on)
    I18nManager.forceRTL(on)
    // positions of the finger are measured from the left in every language, as in browsers
    if ('swapLeftAndRightInRTL' in I18nManager) I18nManager.swapLeftAndRightInRTL(false)
  },
  /** The texts of a language that come with the app. */
  async getTranslateFile(language: string): Promise<Translations | undefined> {
    if (!shippedLanguages.includes(language)) return undefined
    try {
      return await readShipped(language)
    } catch (error) {
      logFailure('cannot read', language)(error)
      return undefined
    }
  },

  /** Whether the downloaded texts of a language are some days old. */
  async checkNeedUpdate(language: string): Promise<boolean> {
    const time = await DataStorageUtils.get<number>(UPDATE_TRANSLATE_TIME + language)
    return time !== null && isOlder(time, translationDays)
  },
  /** Downloads newer texts of a language. They show with the next start, or when the language is chosen again. */
  updateLanguageFile(language: string): void {
    if (language === 'en') return
    getService()
      .then((service) => service.getLanguageTranslations(this.orvLang2crowdinLang(language) ?? language))
      .then(async ([first]) => {
        if (!first) return
        await writeTable(getDownloadedPath(language), first.content)
        await DataStorageUtils.save(UPDATE_TRANSLATE_TIME + language, Date.now())
      })
      .catch(logFailure('cannot update', language))
  },
  /** Whether the last download of all languages is more than `days` ago. */
  async checkUpdateInterval(days: number): Promise<boolean> {
    return isOlder((await DataStorageUtils.get<number>(UPDATE_TRANSLATE_TIME)) ?? 0, days)
  },
  /** Downloads newer texts of all languages, if the last download is some days old. */
  async UpdateTranslation(): Promise<void> {
    if (!(await this.checkUpdateInterval(translationDays))) return LogUtil.info('LanguageManager is up to date')
    try {
      for (const [code, [first]] of Object.entries(await (await getService()).getTranslations()))
        if (first && /^[\w-]+$/.test(code)) await writeTable(`${getFolder()}/${code}.json`, first.content)
      await DataStorageUtils.save(UPDATE_TRANSLATE_TIME, Date.now())
    } catch (error) {
      logFailure('cannot update', 'all')(error)
    }
  },

  getLanguage: (): string => I18n.getCurrentLang(),
  /** The language tag (BCP 47) of the current language. */
  getLanguageTag(): string {
    return this.orvLang2TagLang(this.getLanguage())
  },
  /** The content service's code of the current language. */
  getCMSLanguage(): string {
    const tag = this.getLanguageTag()
    return languageSource.find((language) => language.tag === tag)?.cmsLangTag ?? tag
  },
  /** The tag of the current language as the list of languages has it. */
  getCurrentOrvaneTag(): string {
    const tag = this.getLanguageTag()
    const isOffered = (wanted: string) => languageSource.some((language) => language.tag === wanted)
    return [tag, this.getPreLanguage(tag)].find(isOffered) ?? 'en'
  },
  IsChinese: (): boolean => I18n.isChinaCulture(),
  /** Whether the language is neither Chinese nor English. */
  getIsMinorityLanguage: (): boolean => !['zh', 'zh-Hant', 'en'].includes(I18n.getCurrentLang()),
}
