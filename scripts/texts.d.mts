/**
 * Declares the functions that gather the app's text tables, look up translations and build one
 * JSON file per shipped language.
 */
interface TextRow {
  key: string
  texts: readonly [string, ...string[]]
  /** Of the table, below `src`. */
  file: string
}
type Translations = Record<string, string | Record<string, string>>

export function readTexts(): Promise<{ rows: TextRow[]; shippedLanguages: string[]; tableLanguages: string[] }>
export function getTranslationFile(language: string): string
export function readTranslations(language: string): Translations
export function findTranslation(translations: Translations, row: TextRow): string | undefined
/**
 * Sorted and joined with spaces, so a translation may reorder its placeholders and still compare
 * equal.
 */
export function findMarks(text: string): string
export function getLanguageFiles(): Promise<Record<string, string>>
export function writeLanguageFiles(folder: string): Promise<void>
