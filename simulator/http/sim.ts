import type { IncomingMessage, ServerResponse } from 'node:http'
import { panelCommands, getPanelState } from '../panel/commands'
import type { Params } from '../world/types'
import type { World } from '../world/World'
import { travel } from './lag'

/** What the phone's radios and native parts do on the other side: `module.operation(args)`. */
export interface NativeCall {
  world: World
  args: any[]
  /** Reaches the page as a native event. */
  emit(event: string, payload: unknown): void
  /** Where the phone that asks has its app from. */
  host?: string
}
export type NativeFile = Record<string, Record<string, (call: NativeCall) => unknown>>

export interface LanRequest {
  address: string
  port: number
  path?: string
  method?: string
  headers?: Record<string, string>
  body?: string
  datagram?: string
}
/** Answers what is sent to a device's own address; nothing at once: nobody lives there. */
export type LanHandler = (
  request: LanRequest,
  world: World,
  host?: string,
) => Promise<{ status: number; body: string } | undefined> | undefined

const streamPath = /^\/sim\/(native|panel)\/events$/
const ownHost = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/

/** No page from elsewhere may steer the simulated home. A GET may not tell where it comes from, so it can only listen. */
export function isOwnPage({ method, url = '', headers: { host = '', origin } }: IncomingMessage): boolean {
  const isOwn = ownHost.test(host) && (origin === undefined || origin === `http://${host}`)
  return isOwn && (method === 'POST' || streamPath.test(url))
}

/** In milliseconds; then the answer comes as an event, and the connection is free for others. */
const longestHold = 3000

/** Much can happen at once; the panel shows what has come of it. */
const panelPause = 50

export function serveSim(world: World, modules: NativeFile, lan: readonly LanHandler[]) {
  /** The phones that listen, and their hosts. */
  const streams = new Map<ServerResponse, string | undefined>()
  const emit = (event: string, payload: unknown, to?: string) => {
    for (const [stream, host] of streams)
      if (!to || to === host) stream.write(`data: ${JSON.stringify({ event, payload })}\n\n`)
  }
  world.listen((event, payload) => {
    if (event === 'native') emit(payload.event, payload.payload, payload.host)
  })

  /** `take` tells the sender that there is somebody, whose answer may be long in coming. */
  const callDevice = async (request: LanRequest, take: () => void, host?: string): Promise<unknown> => {
    await travel()
    const answer = lan.map((handler) => handler(request, world, host)).find(Boolean)
    if (!answer) throw Object.assign(new Error('Nobody lives at this address.'), { code: 'UNREACHED' })
    take()
    const reply = await answer
    await travel()
    if (!reply) throw new Error('The device has left.')
    return reply
  }
  const call = async (path: string[], fields: Params, take: () => void, host?: string): Promise<unknown> => {
    if (path[0] === 'lan') return callDevice(fields as LanRequest, take, host)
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

  /** `late`: the event that the phone expects if the answer is long in coming. */
  const serve = async (url: URL, response: ServerResponse, body: string, host?: string, late?: string) => {
    const path = url.pathname.split('/').slice(2)
    if (path.join('/') === 'native/events' || path.join('/') === 'panel/events') {
      response.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' }).write(':\n\n')
      if (path[0] === 'panel') {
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
      } else {
        streams.set(response, host)
        response.on('close', () => streams.delete(response))
      }
      return
    }
    const head = () => response.headersSent || response.writeHead(200, { 'content-type': 'application/json' })
    const take = () => {
      head()
      response.flushHeaders()
    }
    const getAnswer = async (): Promise<object> => {
      try {
        return { result: (await call(path, JSON.parse(body || '{}'), take, host)) ?? null }
      } catch (error) {
        const { code, message } = error as { code?: string; message: string }
        return { failure: { code, message } }
      }
    }
    const answer = getAnswer()
    const end = (what: object) => {
      head()
      response.end(JSON.stringify(what))
    }
    if (!late) return end(await answer)
    let hasEnded = false
    const timer = setTimeout(() => {
      hasEnded = true
      end({ isLate: true })
    }, longestHold)
    const reply = await answer
    clearTimeout(timer)
    if (hasEnded) emit(late, reply, host)
    else end(reply)
  }
  return serve
}
