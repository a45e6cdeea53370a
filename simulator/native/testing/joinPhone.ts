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
  const simulatorEnd = new EventEmitter()

  /** The app's end of the connection, in place of a real WebSocket. */
  class Line {
    readonly OPEN = 1
    readyState = 1
    onmessage?: (message: { data: string }) => void
    constructor() {
      const send = (data: string) =>
        void setTimeout(() => simulatorEnd.listenerCount('message') && this.onmessage?.({ data }))
      join(Object.assign(simulatorEnd, { send }) as unknown as WebSocket)
    }
    send(text: string): void {
      simulatorEnd.emit('message', text)
    }
  }
  vi.stubGlobal('location', { origin: 'http://simulator' })
  vi.stubGlobal('WebSocket', Line)
  listenToSimulator()
  return () => {
    simulatorEnd.removeAllListeners()
    vi.unstubAllGlobals()
  }
}
