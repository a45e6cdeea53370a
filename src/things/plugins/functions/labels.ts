import { I18n } from '../../../core/texts/I18n'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import { getNameByFunctionNameKey } from './DynamicDeviceFunctions'
import type { FunctionModel } from './model'

/** A name out of a device's own words: in the app's language, else in English, else in Chinese, which every plug-in has. */
export function getLabel(model: FunctionModel | undefined, nameKey: string | undefined): string | undefined {
  const own = nameKey && model?.texts?.[nameKey]
  if (own) return I18n.t(own)
  const languages = [LanguageManager.getLanguageTag().slice(0, 2), 'en', 'zh']
  return languages.map((language) => getNameByFunctionNameKey(nameKey, model, language)).find(Boolean)
}
