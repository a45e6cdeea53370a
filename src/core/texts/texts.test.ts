import { expect, test } from 'vitest'
import { tableLanguages } from '../config/languages'
import type { TextTable } from '../module'

const tables = import.meta.glob<TextTable>('../../**/texts.ts', { eager: true, import: 'default' })
const rows = Object.entries(tables).flatMap(([file, table]) =>
  Object.entries(table).map(([key, texts]) => ({ name: `${key} in ${file.slice(6)}`, key, texts })),
)
const placeholders = (text: string) =>
  (text.match(/\{\{\w+\}\}|%(string\d?|s\d?|d|num|url|value)/g) ?? []).sort().join(' ')

test('every key says the same everywhere', () => {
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
