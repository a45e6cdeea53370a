import { observable, runInAction } from 'mobx'
import { decimalPointLanguages, spacedPercentLanguages } from '../config/languages'
import type { Texts } from '../module'

export type TextKey = keyof Texts
/** The texts of one language, by key. */
export type Translations = Record<string, string>

const rightToLeft = ['ar', 'he']

/** Keeps the texts and the language of the app, and translates keys. */
class Translator {
  /** Loaded tables by language code. */
  readonly translations: Record<string, Translations> = {}
  readonly defaultLanguage = 'en'
  @observable private accessor language = 'en'

  /** The text of a key in the current language, else in English. `{{name}}` is filled from `values`. */
  t(key: TextKey, values?: Record<string, string | number>): string {
    const text = this.translations[this.language]?.[key] ?? this.translations[this.defaultLanguage]?.[key] ?? key
    const fill = (all: string, name: string) => {
      const value = values?.[name] ?? all
      return typeof value === 'number' ? writeNumber(value) : value // a text may be a version or a name
    }
    return values ? text.replace(/\{\{(\w+)\}\}/g, fill) : text
  }
  setLanguage(locale: string): void {
    runInAction(() => (this.language = locale))
  }
  getCurrentLang(): string {
    return this.language
  }
  /** Whether the language is Chinese. */
  isChinaCulture(): boolean {
    return /^zh\b/.test(this.language) // our own code for Simplified Chinese is "zh"
  }
  isRTL(language = this.language): boolean {
    return rightToLeft.includes(language)
  }
}

export const I18n = new Translator()

/**
 * A number as people read it in the current language: "21,5" in German. Other texts stay as they are, also one that has
 * come through here before. What is sent or stored stays plain.
 */
export function writeNumber(value: number | string): string {
  const text = String(value)
  return decimalPointLanguages.includes(I18n.getCurrentLang()) ? text : text.replace(/^([+-]?\d+)\.(\d+)$/, '$1,$2')
}

/** Whether the unit is written before the number: only the percent sign in Turkish. */
export const isUnitFirst = (unit?: string): boolean => unit === '%' && I18n.getCurrentLang() === 'tr'

/** "50%" as the current language writes it; also a range: "40–60%". */
export function writePercent(value: number | string): string {
  const text = writeNumber(value)
  if (isUnitFirst('%')) return text.replace(/^([+-](?=\d))?/, '$1%')
  if (I18n.isRTL()) return `${text}\u200E%\u200E` // else it changes sides within a sentence
  return `${text}${spacedPercentLanguages.includes(I18n.getCurrentLang()) ? '\u00A0' : ''}%`
}
