import { observable, runInAction } from 'mobx'
import type { Texts } from '../module'

export type TextKey = keyof Texts
export type Translations = Record<string, string>

const rightToLeft = ['ar', 'he']

class Translator {
  /** Loaded tables by language code. */
  readonly translations: Record<string, Translations> = {}
  readonly defaultLanguage = 'en'
  @observable private accessor language = 'en'

  /** The text of a key in the current language, else in English. `{{name}}` is filled from `values`. */
  t(key: TextKey, values?: Record<string, string | number>): string {
    const text = this.translations[this.language]?.[key] ?? this.translations[this.defaultLanguage]?.[key] ?? key
    return values ? text.replace(/\{\{(\w+)\}\}/g, (all, name: string) => String(values[name] ?? all)) : text
  }
  setLanguage(locale: string): void {
    runInAction(() => (this.language = locale))
  }
  getCurrentLang(): string {
    return this.language
  }
  isChinaCulture(): boolean {
    return this.language === 'zh-Hans' || this.language === 'zh-Hant'
  }
  isRTL(language = this.language): boolean {
    return rightToLeft.includes(language)
  }
}

export const I18n = new Translator()
