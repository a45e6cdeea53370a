import type { IncomingMessage, ServerResponse } from 'node:http'
import type { WebSocket } from 'ws'
import { panelCommands, getPanelState } from '../panel/commands'
import type { Params } from '../world/types'
import type { World } from '../world/World'
import { waitForNetwork } from './lag'

/** A call of the app to a native module: `module.operation(args)`. */
export interface NativeCall {
  world: World
  args: any[]
  /** Sends a native event to the app. */
  emit(event: string, payload: unknown): void
  /** The host of the phone's app, which tells phones apart. */
  host?: string
}
/** Simulated native modules: their operations, by the names of the module and the operation. */
export type NativeFile = Record<string, Record<string, (call: NativeCall) => unknown>>

/** What the app sends to a device's own address, over HTTP or as a datagram. */
export interface LanRequest {
  address: string
  port: number
  path?: string
  method?: string
  headers?: Record<string, string>
  body?: string
  datagram?: string
}
/** Answers a request to a device's own address. Returns undefined at once if no device has this address. */
export type LanHandler = (
  request: LanRequest,
  world: World,
  host?: string,
) => Promise<{ status: number; body: string } | undefined> | undefined

/** The path of the WebSocket on which an app calls native modules. */
export const linePath = '/sim/native/line'
/** Paths that a GET may ask for. */
const listeningPaths = ['/sim/panel/events', linePath]
/** The addresses under which a browser on this machine opens the simulator. */
const ownHost = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/

/**
 * Whether a request may control the home: only the simulator's own pages may. A GET may lack its origin, so it may only
 * listen.
 */
export function isOwnPage({ method, url = '', headers: { host = '', origin } }: IncomingMessage): boolean {
  const isOwn = ownHost.test(host) && (origin === undefined || origin === `http://${host}`)
  return isOwn && (method === 'POST' || listeningPaths.includes(url))
}

/** The panel is redrawn at most so often, in ms. */
const panelPause = 50

/** Serves the requests under `/sim`: calls of native modules, messages to devices nearby, and commands of the panel. */
export function serveSim(world: World, modules: NativeFile, lan: readonly LanHandler[]) {
  /** The lines of the phones, and their hosts. */
  const lines = new Map<WebSocket, string | undefined>()
  const waiting = new Map<WebSocket, object[]>()
  /** Collects events, as a thousand devices may report at once, and sends them together. */
  const send = (line: WebSocket, news: object) => {
    const others = waiting.get(line)
    if (others) return void others.push(news)
    const all = [news]
    waiting.set(line, all)
    setImmediate(() => {
      waiting.delete(line)
      line.send(JSON.stringify(all))
    })
  }
  const emit = (event: string, payload: unknown, to?: string) => {
    for (const [line, host] of lines) if (!to || to === host) send(line, { event, payload })
  }
  world.listen((event, payload) => {
    if (event === 'native') emit(payload.event, payload.payload, payload.host)
  })

  /**
   * Sends a request to a device. `onTaken` tells the sender that a device has this address, as its answer may take
   * long.
   */
  const callDevice = async (request: LanRequest, onTaken: () => void, host?: string): Promise<unknown> => {
    await waitForNetwork()
    const answer = lan.map((handler) => handler(request, world, host)).find(Boolean)
    if (!answer) throw Object.assign(new Error('Nobody lives at this address.'), { code: 'UNREACHED' })
    onTaken()
    const reply = await answer
    await waitForNetwork()
    if (!reply) throw new Error('The device has left.')
    return reply
  }
  /**
   * Carries out what a request under `/sim` asks for: a message to a device, a command of the panel, or a native call.
   */
  const call = async (path: string[], fields: Params, onTaken: () => void, host?: string): Promise<unknown> => {
    if (path[0] === 'lan') return callDevice(fields as LanRequest, onTaken, host)
    if (path[0] === 'panel') {
      const command = panelCommands[path[1]!]
      if (!command) throw new Error(`The panel has no ${path[1]}`)
      await command(world, fields)
      return getPanelState(world)
    }
    const [, module, operation] = path
    const work = modules[module!]?.[operation!]
    if (!work) throw new Error(`${module}.${operation} isn't simulated`)
    return work({ world, args: fields['args'] ?? [], emit, host })
  }

  const answer = async (path: string, fields: Params, host?: string, onTaken = () => {}): Promise<object> => {
    try {
      return { result: (await call(path.split('/').slice(2), fields, onTaken, host)) ?? null }
    } catch (error) {
      const { code, message } = error as { code?: string; message: string }
      return { failure: { code, message } }
    }
  }

  const streamPanelState = (response: ServerResponse) => {
    response.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' }).write(':\n\n')
    let isDue = false
    const tell = () => {
      isDue = false
      response.write(`data: ${JSON.stringify(getPanelState(world))}\n\n`)
    }
    tell()
    const stop = world.listen(() => {
      if (!isDue) setTimeout(tell, panelPause).unref()
      isDue = true
    })
    response.on('close', stop)
  }

  return {
    async serve({ pathname }: URL, response: ServerResponse, body: string, host?: string) {
      if (pathname === '/sim/panel/events') return streamPanelState(response)
      const reply = await answer(pathname, JSON.parse(body || '{}'), host)
      response.writeHead(200, { 'content-type': 'application/json' }).end(JSON.stringify(reply))
    },
    /** Connects a phone. Its WebSocket carries its calls, their answers and all events. */
    join(line: WebSocket, host?: string) {
      lines.set(line, host)
      line.on('close', () => {
        lines.delete(line)
        // when an app is closed, the phone ends its searches
        for (const end of Object.values(modules['GoneApp'] ?? {})) end({ world, args: [], emit, host })
      })
      const handleCall = async (text: string) => {
        const { sequence, path, body } = JSON.parse(text) as Params
        const confirm = () => send(line, { taken: sequence })
        send(line, { sequence, ...(await answer(path, body, host, confirm)) })
      }
      line.on('message', (data) => void handleCall(String(data)).catch(() => line.terminate()))
    },
  }
}
