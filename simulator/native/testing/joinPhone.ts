import type { ServerResponse } from 'node:http'
import { DeviceEventEmitter } from 'react-native'
import { vi } from 'vitest'
import { type LanHandler, type NativeFile, serveSim } from '../../http/sim'
import type { World } from '../../world/World'

/** For tests: the app's stand-ins reach a world in the same process as they do in the browser. Answers how to part. */
export function joinPhone(world: World, files: object[]): () => void {
  const { lan, ...modules } = Object.assign({}, ...files) as NativeFile & { lan?: LanHandler }
  const serve = serveSim(world, modules as NativeFile, lan ? [lan] : [])
  let isJoined = true

  const ask = (path: string, body: string, signal?: AbortSignal | null) =>
    new Promise<Response>((done, fail) => {
      let end: (text: string) => void
      const whole = new Promise<string>((arrive, lose) => {
        end = arrive
        signal?.addEventListener('abort', () => lose(signal.reason as Error))
      })
      whole.catch(fail)
      const reply = { ok: true, json: async () => JSON.parse(await whole) } as Response
      const response = {
        headersSent: false,
        writeHead() {
          response.headersSent = true
          return response
        },
        flushHeaders: () => done(reply),
        end(text: string) {
          end(text)
          done(reply)
        },
      }
      void serve(new URL(path, 'http://simulator'), response as unknown as ServerResponse, body)
    })
  vi.stubGlobal('location', { origin: 'http://simulator' })
  vi.stubGlobal('fetch', (path: string, { body, signal }: RequestInit) => ask(path, String(body), signal))

  const stream = {
    writeHead: () => stream,
    on: () => stream,
    write(text: string) {
      if (!isJoined || !text.startsWith('data: ')) return
      const { event, payload } = JSON.parse(text.slice(6))
      setTimeout(() => isJoined && DeviceEventEmitter.emit(event, payload))
    },
  }
  void serve(new URL('http://simulator/sim/native/events'), stream as unknown as ServerResponse, '')
  return () => {
    isJoined = false
    vi.unstubAllGlobals()
  }
}
