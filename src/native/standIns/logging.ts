/*
 * Packs files, signs messages and sends requests with libraries that run in a browser. The three
 * share no state.
 */
import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { utf8ToBytes } from '@noble/hashes/utils.js'
import { base64 } from '@scure/base'
import type { CompressModule, OKHttpSSLRequestModule, VossaAuth } from '../logging'
import { files } from '../files'

export async function compressFiles(paths: string[], zipPath: string): Promise<void> {
  const { zip } = await import('fflate')
  const contents: Record<string, Uint8Array> = {}
  // The entry's name is what follows the last slash: `/x/a.log` gives `a.log`, and without a slash
  // the whole path stays (-1 + 1 = 0). Of two equal names the later file wins.
  for (const path of paths) contents[path.slice(path.lastIndexOf('/') + 1)] = await files.readBytes(path)
  const archive = await new Promise<Uint8Array>((done, fail) =>
    zip(contents, (error, data) => (error ? fail(error) : done(data))),
  )
  await files.writeBytes(zipPath, archive)
}

/** Signs requests by HMAC-SHA256 with the given secret. */
const signer: VossaAuth = {
  getKey: async (message, _isTest, segmentSecret) =>
    base64.encode(hmac(sha256, utf8ToBytes(segmentSecret), utf8ToBytes(message))),
}

/** Sends requests without checking the server's key, which a browser doesn't show to a page. */
const pinned: OKHttpSSLRequestModule = {
  // The callback also runs on a network failure, then with undefined. A 404 is no failure: it
  // arrives with status and body.
  fetch: (url, { method, headers, body }, callback) =>
    void fetch(url, { method, headers, body })
      .then(async (response) => ({ status: response.status, body: await response.text() }))
      .catch(() => undefined)
      .then(callback),
}

export const loggingStandIns = {
  CompressModule: { compressFiles } satisfies CompressModule,
  VossaAuth: signer,
  OKHttpSSLRequestModule: pinned,
}
