import { EventEmitter } from 'node:events'
import { vi } from 'vitest'
import type { WebSocket } from 'ws'
import { listenToSimulator } from '../../../src/native/standIns/simulator'
import { type LanHandler, type NativeFile, serveSim } from '../../http/sim'
import type { World } from '../../world/World'

/** For tests: connects the app's native stand-ins with a world in the same process. Returns a function that disconnects them. */
export function joinPhone(world: World, files: object[]): () => void {
  const { lan, ...modules } = Object.assign({}, ...files) as NativeFile & { lan?: LanHandler }
  const { join } = serveSim(world, modules as NativeFile, lan ? [lan] : [])
  const farEnd = new EventEmitter()

  class Line {
    readonly OPEN = 1
    readyState = 1
    onmessage?: (message: { data: string }) => void
    constructor() {
      const send = (data: string) =>
        void setTimeout(() => farEnd.listenerCount('message') && this.onmessage?.({ data }))
      join(Object.assign(farEnd, { send }) as unknown as WebSocket)
    }
    send(text: string): void {
      farEnd.emit('message', text)
    }
  }
  vi.stubGlobal('location', { origin: 'http://simulator' })
  vi.stubGlobal('WebSocket', Line)
  listenToSimulator()
  return () => {
    farEnd.removeAllListeners()
    vi.unstubAllGlobals()
  }
}
