import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'

/** Bytes that it may take. */
export const longestStart = 451_000

/** Those that the page loads by itself; its own script names others for later. */
const scripts = /(?<=(?:href|from|"device-types[\w-]*":) ?=?")\/assets\/[\w-]+\.js\b/g
/** In the page: where the types of each family are, or those that some share. Only those of the home's own families are loaded. */
const familyFiles = /"device-types-([\w-]+)":"([^"]+)"/g

const readPage = (built: string): string => readFileSync(join(built, 'index.html'), 'utf8')
const readFamilies = (page: string) =>
  [...page.matchAll(familyFiles)].map(([, names, file]) => ({ names: names!.split('-'), file: file! }))

/** The family whose homes load the most. */
export function findLargest(built: string): string {
  const families = new Set(readFamilies(readPage(built)).flatMap(({ names }) => names))
  const sizes = [...families].map((family) => ({ family, size: measureStart(built, family) }))
  return sizes.toSorted((one, other) => other.size - one.size)[0]!.family
}

/** Compressed bytes that a built app loads before its first card, texts included, in a home with devices of one family. */
export function measureStart(built: string, family = findLargest(built)): number {
  const page = readPage(built)
  const files = new Set(page.match(scripts))
  const families = readFamilies(page)
  if (!families.some(({ names }) => names.includes(family))) throw new Error(`the page names no types of ${family}`)
  for (const { names, file } of families) if (!names.includes(family)) files.delete(file)
  files.add('translation/locale_en.json')
  return [...files].reduce((sum, file) => sum + gzipSync(readFileSync(join(built, file))).length, 0)
}
