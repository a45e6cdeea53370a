/*
 * Checks the text tables of all folders against each other and against the translated JSON files.
 * The tables are flattened into rows of key, texts and origin, which the tests filter down to the
 * offending ones. Expecting an empty list makes a failure print the names to look for.
 */
import { expect, test } from 'vitest'
import { tableLanguages } from '../config/languages'
import type { TextTable } from '../module'

const tables = import.meta.glob<TextTable>('../../**/texts.ts', { eager: true, import: 'default' })
const rows = Object.entries(tables).flatMap(([file, table]) =>
  Object.entries(table).map(([key, texts]) => ({ name: `${key} in ${file.slice(6)}`, key, texts })),
)
/**
 * Sorted, so that a translation may change the order but not the number of placeholders: "%s of
 * %d" and "%d: %s" both give "%d %s".
 */
const placeholders = (text: string) =>
  (text.match(/\{\{\w+\}\}|%(string\d?|s\d?|d|num|url|value)/g) ?? []).sort().join(' ')

test('a key has the same text in every table', () => {
  // A later row replaces an earlier one in the Map, so where tables disagree, the names reported
  // are those that differ from the last.
  const first = new Map(rows.map(({ key, texts }) => [key, texts.join()]))
  expect(rows.filter(({ key, texts }) => first.get(key) !== texts.join()).map(({ name }) => name)).toEqual([])
})

test('every text is there in every language, with all its placeholders', () => {
  const lacking = rows.filter(
    ({ texts }) =>
      texts.length !== tableLanguages.length ||
      texts.some((text) => !text.trim() || placeholders(text) !== placeholders(texts[0])),
  )
  expect(lacking.map(({ name }) => name)).toEqual([])
})

test('texts have one kind of apostrophe', () => {
  expect(rows.filter(({ texts }) => /\w'\w/.test(texts[0])).map(({ name }) => name)).toEqual([])
})

type Translated = Record<string, string | Record<string, string>>
const languages = import.meta.glob<Translated>(
  ['./languages/*.json', '!./languages/(countries.*|ja|ko|th|zh-Hant).json'],
  {
    eager: true,
    import: 'default',
  },
)

/** Texts on narrow tiles, and how many letters fit on a line there. */
const tiles = [
  [/^SCENE_BLE_RHY\d+$/, 12],
  [/^CATEGORY_(SOCKETS|SWITCHES|LAMPS|BLASTER|MATTER|RECEIVERS|(PARTNER_)?CAMERAS|DOORBELLS)$/, 14],
] as const

test('words that are too long for their tile have a soft hyphen', () => {
  const tooLong = Object.entries(languages).flatMap(([file, table]) =>
    rows.flatMap(({ key, texts: [english] }) => {
      // Keys without a tile get no limit.
      const most = tiles.find(([keys]) => keys.test(key))?.[1] ?? Infinity
      // Translations are found by the English text. Where keys share one, as HOUR and HOUR_TEXT
      // share "h", the entry can be an object with a text for each key.
      const found = table[english!]
      const text = typeof found === 'object' ? found[key] : found
      // Only unbroken pieces are measured: with a limit of 12, a word of 16 letters passes once a
      // soft hyphen cuts it into 8 and 8. A lacking translation counts as empty and passes.
      return (text ?? '').split(/[\s\u00ad-]+/).flatMap((word) => (word.length > most ? `${word} in ${file}` : []))
    }),
  )
  expect(tooLong).toEqual([])
})
