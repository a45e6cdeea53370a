import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { files } from '../../native/files'
import { phone } from '../../native/phone'
import { languageSource, shippedLanguages } from '../config/languages'
import { DataStorageUtils } from '../storage/DataStorageUtils'
import { crowdinOtaClient } from './crowdinOtaClient'
import { getCountryByCode, loadCountryNames } from './getCountryByCode'
import { getCountryWithTimeZone } from './getCountryWithTimeZone'
import { I18n } from './I18n'
import { LanguageManager } from './LanguageManager'

const day = 86_400_000
const folder = `${files.documentPath}/translations`
const tables = { ...I18n.translations }

/** Lets the translation service deliver these texts of a language; none without `content`. */
const deliverTexts = (content?: Record<string, string>) =>
  vi.spyOn(crowdinOtaClient, 'getLanguageTranslations').mockResolvedValue(content ? [{ content }] : [])

/** Resets the languages as at a start of the app. */
function restart(): void {
  for (const language of Object.keys(I18n.translations)) delete I18n.translations[language]
  I18n.setLanguage('en')
}

beforeEach(() => {
  restart()
  vi.spyOn(files, 'readShipped').mockImplementation(async (name) => `{"cancel":"${name}"}`)
})
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  Object.assign(I18n.translations, tables)
  for (const language of ['sv', 'zh-Hant']) delete I18n.translations[language]
  I18n.setLanguage('en')
  await files.remove(folder)
  for (const key of [
    'LAST_SELECT_LANGUAGE',
    'update_translate_time',
    'update_translate_timesv',
    'update_translate_timefr',
  ])
    await DataStorageUtils.delete(key)
})

test.each([
  ['en-GB', 'en', 'en'],
  ['zh-Hans', 'zh', 'zh-Hans'],
  ['zh-Hans-CN', 'zh', 'zh-Hans'],
  ['ar-EG', 'ar', 'ar'],
  ['zh-HK', 'zh-Hant', 'zh-Hant'],
  ['de-AT', 'de', 'de'],
  ['pt-BR', 'pt-BR', 'pt-BR'],
  ['pt-PT', 'pt', 'pt'],
  ['sr-Latn-RS', 'sr', 'sr'],
  ['zh-Hant-US', 'zh-Hant', 'zh-Hant'],
  ['yue-Hant-HK', 'zh-Hant', 'zh-Hant'],
  ['iw-IL', 'he', 'he'],
  ['iw-US', 'he', 'he'],
  ['in-ID', 'id', 'id'],
  ['sv-SE', 'en', 'en'], // the app has no Swedish yet
])('a phone set to %s shows %s', async (tag, language, languageTag) => {
  const service = deliverTexts()
  await LanguageManager.setLanguage(tag)
  expect(I18n.getCurrentLang()).toBe(language)
  expect(LanguageManager.getLanguageTag()).toBe(languageTag)
  expect(I18n.t('cancel')).toBe(`locale_${language}.json`)
  await vi.waitFor(() => expect(service).toHaveBeenCalledTimes(/^(en|zh-Hans)/.test(tag) ? 0 : 1))
})

test('a language without texts isn’t shown until they are downloaded', async () => {
  deliverTexts()
  await LanguageManager.setLanguage('ar')
  deliverTexts({ cancel: 'Avbryt' })
  await LanguageManager.setLanguage('sv-SE')
  expect(I18n.getCurrentLang()).toBe('ar')
  await vi.waitFor(async () => expect(await DataStorageUtils.get('update_translate_timesv')).toBeTruthy())
  restart()
  await LanguageManager.setLanguage('sv-SE')
  expect(I18n.t('cancel')).toBe('Avbryt')
  expect(I18n.t('ok')).toBe('ok') // neither table of this test knows it
})

test.each(['zh-Hant', 'zh-Hant-TW', 'zh-TW', 'zh-HK'])('%s is Traditional Chinese where it is offered', async (tag) => {
  I18n.translations['zh-Hant'] = { cancel: '取消' }
  await LanguageManager.setLanguage(tag)
  expect(I18n.getCurrentLang()).toBe('zh-Hant')
})

test('a language that never loads doesn’t block others', async () => {
  vi.mocked(files.readShipped).mockImplementation((name) =>
    name === 'locale_ar.json' ? Promise.resolve('{"cancel":"إلغاء"}') : new Promise(() => {}),
  )
  deliverTexts()
  await LanguageManager.setLanguage('ar')
  expect(I18n.t('cancel')).toBe('إلغاء')
})

test('a damaged download is deleted, and the app’s own texts are used', async () => {
  const path = `${folder}/ar_${phone.appVersion}.json`
  await files.makeFolder(folder)
  for (const damaged of ['{"cancel":', '{"cancel":{"one":"x"}}']) {
    restart()
    await files.writeText(path, damaged)
    await LanguageManager.setLanguage('ar')
    expect(I18n.t('cancel')).toBe('locale_ar.json')
    expect(await files.exists(path)).toBe(false)
  }
  restart()
  for (const operation of ['exists', 'remove'] as const)
    vi.spyOn(files, operation).mockRejectedValueOnce(new Error('locked'))
  await LanguageManager.setLanguage('ar')
  expect(I18n.t('cancel')).toBe('locale_ar.json')
})

test('a failed download changes nothing and is tried again', async () => {
  deliverTexts().mockRejectedValue(new Error('offline'))
  vi.spyOn(crowdinOtaClient, 'getTranslations').mockResolvedValue({ fr: [{ content: { cancel: 'Avbryt' } }] })
  const writing = vi.spyOn(files, 'writeText').mockRejectedValue(new Error('disk full'))
  await LanguageManager.setLanguage('fr')
  await LanguageManager.UpdateTranslation()
  expect(await DataStorageUtils.get('update_translate_time')).toBeNull()
  expect(await LanguageManager.checkNeedUpdate('fr')).toBe(false)
  writing.mockRestore()
  await LanguageManager.UpdateTranslation()
  expect(await DataStorageUtils.get('update_translate_time')).toBeTruthy()
  expect(await files.readText(`${folder}/fr.json`)).toBe('{"cancel":"Avbryt"}')
})

test('the bulk download writes into its folder only', async () => {
  vi.spyOn(crowdinOtaClient, 'getTranslations').mockResolvedValue({ '../evil': [{ content: {} }], de: [] })
  await LanguageManager.UpdateTranslation()
  expect(await files.exists(`${files.documentPath}/evil.json`)).toBe(false)
})

test('a downloaded language is updated after three days', async () => {
  const now = Date.now()
  vi.useFakeTimers({ toFake: ['Date'], now })
  expect(await LanguageManager.checkNeedUpdate('fr')).toBe(false)
  await DataStorageUtils.save('update_translate_timefr', now - 3 * day)
  expect(await LanguageManager.checkNeedUpdate('fr')).toBe(false)
  vi.setSystemTime(now + 1)
  expect(await LanguageManager.checkNeedUpdate('fr')).toBe(true)
})

test('of two quick choices the last one wins', async () => {
  const choices = [LanguageManager.setLanguage('ar'), LanguageManager.setLanguage('zh-Hans')]
  expect(await Promise.all(choices)).toEqual([false, true])
  expect(I18n.getCurrentLang()).toBe('zh')
  await LanguageManager.setLanguage(undefined)
  expect(I18n.getCurrentLang()).toBe('zh')
})

test('other services get a language tag that they know', () => {
  I18n.setLanguage('ar-EG')
  expect(LanguageManager.getCurrentOrvaneTag()).toBe('ar')
  I18n.setLanguage('xx')
  expect([LanguageManager.getCurrentOrvaneTag(), LanguageManager.getCMSLanguage()]).toEqual(['en', 'xx'])
  I18n.setLanguage('zh')
  expect([LanguageManager.IsChinese(), I18n.isChinaCulture(), I18n.isRTL()]).toEqual([true, true, false])
})

test('each language has the right reading direction', () => {
  type Written = Intl.Locale & { textInfo?: { direction: string }; getTextInfo?(): { direction: string } }
  const isRTL = (tag: string) => {
    const locale: Written = new Intl.Locale(tag)
    return (locale.getTextInfo?.() ?? locale.textInfo)?.direction === 'rtl'
  }
  const tags = languageSource.map(({ tag }) => tag)
  expect(tags.filter((tag) => I18n.isRTL(tag))).toEqual(tags.filter(isRTL))
})

test('countries are named in the language in use', async () => {
  await Promise.all([...shippedLanguages, 'sv'].map(loadCountryNames))
  const inEnglish = (language: string) => getCountryByCode('DE', language) === 'Germany'
  expect([...shippedLanguages, 'sv'].filter(inEnglish)).toEqual(['en', 'sv']) // each language has a name
  expect(getCountryByCode('FR', 'zh')).toBe('法国')
  expect([getCountryByCode('XX', 'zh'), getCountryByCode(undefined, 'zh')]).toEqual(['unknown', 'unknown'])
  expect(getCountryByCode('FR', 'xx')).toBeUndefined()

  const paris = { countryZh: '法国', displayZh: '巴黎', countryEn: 'France', displayEn: 'France' }
  expect(getCountryWithTimeZone(paris, 'Europe/Paris')).toBe('France')
  expect(getCountryWithTimeZone({ ...paris, countryZh: '' }, 'Europe/Paris')).toBe('Europe/Paris')
  I18n.setLanguage('zh')
  expect(getCountryWithTimeZone(paris, 'Europe/Paris')).toBe('法国巴黎')
})
