// node scripts/translations.mjs [de …]: what these languages, or all, lack: English, Chinese, Arabic, text key and file in tabs
import { findMarks, findTranslation, readTexts, readTranslations } from './texts.mjs'

/**
 * For each further language: missing texts, texts that the app no longer has, and those with other placeholders. With
 * `isWanted` only what concerns the texts of these files.
 */
export async function checkTranslations(wanted = [], isWanted) {
  const { rows: all, shippedLanguages, tableLanguages } = await readTexts()
  const rows = isWanted ? all.filter(({ file }) => isWanted(`src/${file.replaceAll('\\', '/')}`)) : all
  const english = new Set(rows.map(({ texts }) => texts[0]))
  const languages = wanted.length ? wanted : shippedLanguages.filter((one) => !tableLanguages.includes(one))
  return languages.map((language) => {
    const translations = readTranslations(language)
    const missing = rows.filter((row) => !findTranslation(translations, row)?.trim())
    const unused = isWanted ? [] : Object.keys(translations).filter((text) => !english.has(text))
    const differing = rows.filter((row) => {
      const translation = findTranslation(translations, row)
      return translation && findMarks(translation) !== findMarks(row.texts[0])
    })
    return { language, missing, unused, differing }
  })
}

if (process.argv[1]?.endsWith('translations.mjs'))
  for (const { language, missing } of await checkTranslations(process.argv.slice(2)))
    for (const { key, texts, file } of missing)
      console.log([language, ...texts.map((text) => text.replaceAll('\n', '\\n')), key, file].join('\t'))
