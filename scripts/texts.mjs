import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { build } from 'esbuild'

/** The source of a module that exports the text tables of all folders. */
const entry = () => {
  const files = readdirSync('src', { recursive: true }).filter((file) => /(^|[\\/])texts\.ts$/.test(file))
  const tables = files.map(
    (file, index) => `export { default as table${index} } from './src/${file.replaceAll('\\', '/')}'`,
  )
  return [
    `export const files = ${JSON.stringify(files)}`,
    "export { shippedLanguages, tableLanguages } from './src/core/config/languages'",
    ...tables,
  ].join('\n')
}

/** All texts of the app, with the file in which each stands, and its languages. */
export async function readTexts() {
  const { outputFiles } = await build({
    stdin: { contents: entry(), resolveDir: '.', loader: 'ts' },
    bundle: true,
    format: 'esm',
    write: false,
  })
  const code = `data:text/javascript;base64,${Buffer.from(outputFiles[0].contents).toString('base64')}`
  const { shippedLanguages, tableLanguages, files, ...tables } = await import(code)
  const rows = files.flatMap((file, index) =>
    Object.entries(tables[`table${index}`]).map(([key, texts]) => ({ key, texts, file })),
  )
  return { rows, shippedLanguages, tableLanguages }
}

const folder = 'src/core/texts/languages'
export const getTranslationFile = (language) => join(folder, `${language}.json`)
/** English text → the same in that language, or each text key's own word where the English one means several things. */
export function readTranslations(language) {
  const file = getTranslationFile(language)
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {}
}
/** The translation of one text; undefined if the language lacks it. */
export function findTranslation(translations, { key, texts: [english] }) {
  const found = Object.hasOwn(translations, english) ? translations[english] : undefined
  return typeof found === 'object' ? found[key] : found
}

/** What a translation has to keep: the places that are filled, and line breaks. */
export const findMarks = (text) =>
  (text.match(/\{\{\w+\}\}|%(string\d?|s\d?|d|num|url|value|@)|\n/g) ?? []).sort().join(' ')

/** Hebrew lines that begin with a foreign name or a place for one: a mark keeps them from being read from the left. */
const foreignStart = /^(?=[^\p{L}\n]*(?:\{\{|\p{Script=Latin}).*\p{Script=Hebrew})/gmu

/** Within "Wi-Fi", in "oder -untergang", and after a Hebrew prefix of a name, no line ends. */
const bound = /(?<=\bWi)-(?=Fi\b)|(?<=\s)-(?=\p{L})|(?<=\p{Script=Hebrew})-(?=\{\{|\p{Script=Latin})/gu
/** Adds the marks that keep words together and in order. */
const typeset = (text) => text?.replace(foreignStart, '\u200f').replace(bound, '-\u2060')

/** The files that the app reads its texts from, gathered from the tables of all folders: name → content. */
export async function getLanguageFiles() {
  const { rows, shippedLanguages, tableLanguages } = await readTexts()
  return Object.fromEntries(
    shippedLanguages.map((language) => {
      const column = tableLanguages.indexOf(language)
      const translations = column < 0 ? readTranslations(language) : {}
      const find = (row) => (column < 0 ? findTranslation(translations, row) : row.texts[column])
      const translate = (row) => (language === 'en' ? find(row) : typeset(find(row)))
      return [
        `locale_${language}.json`,
        JSON.stringify(Object.fromEntries(rows.map((row) => [row.key, translate(row) ?? row.texts[0]]))),
      ]
    }),
  )
}

export async function writeLanguageFiles(folder) {
  mkdirSync(folder, { recursive: true })
  for (const [name, content] of Object.entries(await getLanguageFiles())) writeFileSync(join(folder, name), content)
}
