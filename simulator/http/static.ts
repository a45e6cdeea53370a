import { createReadStream } from 'node:fs'
import { stat } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join, normalize } from 'node:path'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
}

/** A finished build. The desk stands at `/`; every path without a file is the app's. */
export const serveFiles =
  (folder: string) =>
  async ({ url }: IncomingMessage, response: ServerResponse): Promise<void> => {
    const path = normalize(decodeURIComponent(new URL(url!, 'http://simulator').pathname))
    const wanted = join(folder, path === '/' ? 'simulator/panel/index.html' : path)
    const found = await stat(wanted).catch(() => undefined)
    const file = found?.isFile() ? wanted : join(folder, 'index.html')
    response.writeHead(200, { 'content-type': types[extname(file)] ?? 'application/octet-stream' })
    createReadStream(file).pipe(response)
  }
