import { I18n, type TextKey } from '../texts/I18n'

/** "Hall, Kitchen, Porch" */
export const joinList = (parts: readonly string[]): string =>
  parts.length ? parts.reduce((others, last) => I18n.t('LIST_COMMA', { others, last })) : ''

/** Spanish has other words for "and" and "or" before a similar sound: "Lámpara e Interruptor", "Sala u Oficina". */
const spanishWords = [
  { sound: /^(?:[ií]|h[ií](?![aeo]))/i, word: ' y {{last}}', instead: ' e {{last}}' },
  { sound: /^h?[oó]/i, word: ' o {{last}}', instead: ' u {{last}}' },
]

/** Joins two texts by a pattern such as "{{others}} and {{last}}". */
export function joinTwo(key: TextKey, others: string, last: string): string {
  let pattern = I18n.t(key)
  if (I18n.getCurrentLang() === 'es')
    for (const { sound, word, instead } of spanishWords) if (sound.test(last)) pattern = pattern.replace(word, instead)
  return pattern.replace(/\{\{(\w+)\}\}/g, (_, name) => (name === 'last' ? last : others))
}
