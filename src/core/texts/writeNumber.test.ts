import { afterEach, expect, it } from 'vitest'
import { languageSource, shippedLanguages } from '../config/languages'
import { I18n, writeNumber, writePercent } from './I18n'

afterEach(() => I18n.setLanguage('en'))

it('writes the decimal sign of every language', () => {
  const written = shippedLanguages.map((language) => {
    I18n.setLanguage(language)
    return [language, writeNumber(-21.5)]
  })
  const wanted = shippedLanguages.map((language, index) => {
    const format = new Intl.NumberFormat(languageSource[index]!.tag, { numberingSystem: 'latn' })
    const sign = format.formatToParts(1.5).find(({ type }) => type === 'decimal')!.value
    return [language, `-21${sign}5`]
  })
  expect(written).toEqual(wanted)
})

it('writes the percent sign as every language does', () => {
  const marks = /[\u200E\u200F]/g // of direction: each has its own way to set them
  const written = shippedLanguages.map((language) => {
    I18n.setLanguage(language)
    return [language, writePercent(-50).replace(marks, '')]
  })
  const wanted = shippedLanguages.map((language, index) => {
    const format = new Intl.NumberFormat(languageSource[index]!.tag, { numberingSystem: 'latn', style: 'percent' })
    return [language, format.format(-0.5).replace(marks, '').replace('\u2212', '-')]
  })
  expect(written).toEqual(wanted)
  I18n.setLanguage('tr')
  expect([writePercent('40–60'), writePercent('--'), writePercent(0.5)]).toEqual(['%40–60', '%--', '%0,5'])
})

it('doesn’t change texts that aren’t numbers', () => {
  I18n.setLanguage('de')
  const texts = ['21,5', '3.5.0', '--', '1417', '192.168.0.1', 'v1.5', '']
  expect(texts.map(writeNumber)).toEqual(texts)
  expect(writeNumber('0.50')).toBe('0,50')
})

it('writes numbers in texts by the language, but not versions', () => {
  I18n.setLanguage('de')
  I18n.translations['de'] = { READING_RANGE: '{{from}} bis {{to}}' }
  expect(I18n.t('READING_RANGE', { from: 0.5, to: '1.5' })).toBe('0,5 bis 1.5')
  delete I18n.translations['de']
})
