import { I18n } from '../../../core/texts/I18n'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import { getNameByFunctionNameKey } from './DynamicDeviceFunctions'
import type { FunctionModel } from './model'

/** A name from a device's model: in the app's language, or else in English, or else in Chinese, which every model has. */
export function getLabel(model: FunctionModel | undefined, nameKey: string | undefined): string | undefined {
  const own = nameKey && model?.texts?.[nameKey]
  if (own) return I18n.t(own)
  const languages = [LanguageManager.getLanguageTag().slice(0, 2), 'en', 'zh']
  return languages.map((language) => getNameByFunctionNameKey(nameKey, model, language)).find(Boolean)
}
