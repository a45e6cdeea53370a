import { readFile, stat } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join, normalize } from 'node:path'
import { promisify } from 'node:util'
import { gzip } from 'node:zlib'

/** The content type of a file, by its extension. */
const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
}

const compress = promisify(gzip)
/** Extensions of files that are sent compressed. */
const textExtensions = ['.html', '.js', '.css', '.json', '.svg']
/** Compressed texts, by path. */
const contents = new Map<string, Promise<Buffer>>()
/** Reads a file, compressed if it is to be. */
function readContent(file: string, isCompressed: boolean): Promise<Buffer> {
  if (!isCompressed) return readFile(file)
  if (!contents.has(file))
    contents.set(
      file,
      readFile(file).then((content) => compress(content)),
    )
  return contents.get(file)!
}

/** Serves a finished build: the panel at `/`, files at their paths, and the app everywhere else. */
export const serveFiles =
  (folder: string) =>
  async ({ url, headers }: IncomingMessage, response: ServerResponse): Promise<void> => {
    const path = normalize(decodeURIComponent(new URL(url!, 'http://simulator').pathname))
    const wanted = join(folder, path === '/' ? 'simulator/panel/index.html' : path)
    const found = await stat(wanted).catch(() => undefined)
    const file = found?.isFile() ? wanted : join(folder, 'index.html')
    // the name of an asset changes with its content, so browsers may keep it; but not the page that is sent for a missing one
    const isLasting = file === wanted && path.startsWith('/assets/')
    const isCompressed = textExtensions.includes(extname(file)) && String(headers['accept-encoding']).includes('gzip')
    const content = await readContent(file, isCompressed)
    response
      .writeHead(200, {
        'content-type': types[extname(file)] ?? 'application/octet-stream',
        ...(isCompressed && { 'content-encoding': 'gzip' }),
        ...(isLasting && { 'cache-control': 'max-age=31536000, immutable' }),
      })
      .end(content)
  }
