/*
 * Runs `files` on a test folder and, for downloads, a local HTTP server. Checks that operations
 * keep their call order, that a failure stays with its own call, that folders are moved and
 * deleted as wholes, and that a download reaches its path only when complete. Each test makes the
 * folder itself, since it is removed after each one.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterEach, expect, test } from 'vitest'
import { files } from './files'

const folder = `${files.documentPath}/test`
afterEach(() => files.remove(folder))

test('writes that aren’t awaited are done in call order', async () => {
  await files.makeFolder(`${folder}/deep`)
  const path = `${folder}/deep/a.log`
  const writes = [files.writeText(path, 'é'), ...Array.from({ length: 20 }, (_, n) => files.appendText(path, `${n},`))]
  // Nothing has been awaited since the writes were called, yet the read comes after all 21, as it
  // joins the same queue.
  expect(await files.readText(path)).toBe(`é${Array.from({ length: 20 }, (_, n) => `${n},`).join('')}`)
  await Promise.all(writes)
  // In UTF-8, é takes 2 bytes, "0," to "9," take 10 × 2 and "10," to "19," take 10 × 3: 52 in all.
  expect((await files.stat(path)).size).toBe(52)
  expect((await files.list(folder)).map(({ name, isFolder }) => [name, isFolder])).toEqual([['deep', true]])
})

test('a failed write doesn’t affect later ones', async () => {
  await expect(files.writeText(`${folder}/missing/a`, 'x')).rejects.toThrow('/missing')
  await files.makeFolder(folder)
  await files.writeBytes(`${folder}/a`, new Uint8Array([0, 255]))
  await files.writeText(`${folder}/b`, 'old')
  await files.move(`${folder}/a`, `${folder}/b`)
  expect([...(await files.readBytes(`${folder}/b`))]).toEqual([0, 255])
  expect(await files.exists(`${folder}/a`)).toBe(false)
  await expect(files.move(`${folder}/a`, `${folder}/b`)).rejects.toThrow('No such file')
  expect(await files.exists(`${folder}/b`)).toBe(true)
})

test('a folder is moved and deleted with its content, but not folders with similar names', async () => {
  await files.makeFolder(`${folder}/one/two`)
  await files.writeText(`${folder}/one/two/a`, 'x')
  // Shares the beginning of its path with the folder `one`, so work by bare path prefix would
  // catch it too.
  await files.writeText(`${folder}/one.txt`, 'y')
  await files.move(`${folder}/one`, `${folder}/moved`)
  expect(await files.readText(`${folder}/moved/two/a`)).toBe('x')
  await files.remove(`${folder}/moved`)
  expect((await files.list(folder)).map((entry) => entry.name)).toEqual(['one.txt'])
})

test('a downloaded file appears only when it is complete', async () => {
  const server = createServer((request, response) => {
    if (request.url === '/good') return response.end('new')
    if (request.url === '/bad') return response.writeHead(404).end('not found')
    response.write('ne') // never ends
  }).listen(0)
  const at = (path: string) => `http://127.0.0.1:${(server.address() as AddressInfo).port}${path}`
  await files.makeFolder(folder)
  const path = `${folder}/a`
  await files.writeText(path, 'old')
  await expect(files.download({ url: at('/bad'), path }).finished).rejects.toThrow('404')
  // Stops itself when progress is reported. `stopped` is set by then, because data can't arrive
  // before `download` has returned.
  const stopped = files.download({ url: at('/slow'), path, onProgress: () => files.stopDownload(stopped.jobId) })
  await expect(stopped.finished).rejects.toThrow()
  // Neither failure leaves its `.part` file behind.
  expect((await files.list(folder)).map((entry) => entry.name)).toEqual(['a'])
  expect(await files.readText(path)).toBe('old')
  await files.download({ url: at('/good'), path }).finished
  expect(await files.readText(path)).toBe('new')
  server.closeAllConnections()
  server.close()
})
