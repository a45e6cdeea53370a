import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'

/** Bytes that it may take. */
export const longestStart = 440_000

/** Bytes of compressed script that a built app loads before its first card, in a home with devices of every family. */
export function measureStart(built: string): number {
  const page = readFileSync(join(built, 'index.html'), 'utf8')
  const files = new Set(page.match(/\/assets\/[\w-]+\.js\b/g))
  return [...files].reduce((sum, file) => sum + gzipSync(readFileSync(join(built, file))).length, 0)
}
