import { I18n, type TextKey } from '../texts/I18n'

/** "Hall, Kitchen, Porch" */
export const joinList = (parts: readonly string[]): string =>
  parts.length ? parts.reduce((others, last) => I18n.t('LIST_COMMA', { others, last })) : ''

/** In Spanish "y" and "o" change before a similar sound: "Lámpara e Interruptor", "Sala u Oficina". */
const spanish = [
  [/ y (?=\uE001)/, ' e ', /^(?:[ií]|h[ií](?![aeo]))/i],
  [/ o (?=\uE001)/, ' u ', /^h?[oó]/i],
] as const

/** Joins two texts by a pattern such as "{{others}} and {{last}}". */
export function joinTwo(key: TextKey, others: string, last: string): string {
  const form = I18n.t(key, { others: '\uE000', last: '\uE001' })
  const fitted = spanish.reduce(
    (text, [word, changed, before]) =>
      I18n.getCurrentLang() === 'es' && before.test(last) ? text.replace(word, changed) : text,
    form,
  )
  return fitted.replace('\uE000', () => others).replace('\uE001', () => last)
}
