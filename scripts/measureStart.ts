import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'

/** Bytes that it may take. */
export const longestStart = 440_000

const scripts = /\/assets\/[\w-]+\.js\b/g
/** In the page: where the types of each family are. Only those of the home's own families are loaded. */
const familyFiles = /"device-types-(\w+)":"([^"]+)"/g

/** Compressed bytes that a built app loads before its first card, texts included, in a home with devices of one family. */
export function measureStart(built: string, family = 'switches'): number {
  const page = readFileSync(join(built, 'index.html'), 'utf8')
  const files = new Set(page.match(scripts))
  const families = [...page.matchAll(familyFiles)]
  if (!families.some(([, name]) => name === family)) throw new Error(`the page names no types of ${family}`)
  for (const [, name, file] of families) if (name !== family) files.delete(file!)
  files.add('translation/locale_en.json')
  return [...files].reduce((sum, file) => sum + gzipSync(readFileSync(join(built, file))).length, 0)
}
