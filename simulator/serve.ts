import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { createServer as createVite } from 'vite'
import { WebSocketServer } from 'ws'
import { serveRecording } from './cloud/cameraVideos'
import { createWorld } from './createWorld'
import { type Answer, Api, type CloudFile } from './http/Api'
import { serveConnections } from './http/connection'
import { serveContent } from './http/content'
import { waitForNetwork } from './http/lag'
import { isOwnPage, type LanHandler, linePath, type NativeFile, serveSim } from './http/sim'
import { serveFiles } from './http/static'
import { load } from './load'
import { serveLines } from './native/cameras/lines'
import { servePlugin } from './plugins/servePlugin'
import type { Region } from './world/types'
import type { World } from './world/World'

interface Options {
  port: number
  /** The folder of a finished build. Without it the development server compiles each file when it is asked for. */
  built?: string
}
type NativeModule = NativeFile & { lan?: LanHandler }

async function readBody(request: IncomingMessage): Promise<string> {
  let text = ''
  const isForm = request.headers['content-type']?.startsWith('multipart/')
  request.setEncoding(isForm ? 'latin1' : 'utf8') // a letter may come in two pieces, and a form may bring files
  for await (const piece of request) text += piece
  return text
}

/**
 * Loads the simulated cloud and the phone's simulated native modules. Returns `answer` for their HTTP requests, and `join`
 * for the WebSocket of a phone.
 */
async function createHandlers(world: World) {
  const api = new Api(world)
  for (const register of await load<CloudFile>('cloud')) register(api)
  const native = await load<NativeModule>('native')
  const lan = native.flatMap(({ lan: handler }) => (handler ? [handler] : []))
  const modules: NativeFile = {}
  for (const [name, operations] of native.flatMap(Object.entries)) modules[name] = { ...modules[name], ...operations }
  const sim = serveSim(world, modules, lan)

  /**
   * Answers requests to the cloud, the phone's modules and the panel. Returns false for pages and files
   * of the app.
   */
  const answer = async (request: IncomingMessage, response: ServerResponse): Promise<boolean> => {
    const url = new URL(request.url!, 'http://simulator')
    const [, first, region] = url.pathname.split('/')
    if (first === 'app-share') {
      const link = encodeURIComponent(`http://${request.headers.host}${request.url}`)
      response.writeHead(302, { location: `/app?link=${link}` }).end() // on a phone, the card's web page opens the app in this way
      return true
    }
    const isCloud = ['content', 'plugins', 'region'].includes(first!)
    if (!isCloud && first !== 'sim') return false
    const body = await readBody(request)
    if (isCloud) await waitForNetwork()
    if (isCloud && world.isOffline(request.headers.host)) {
      request.socket.destroy()
      return true
    }
    if (first === 'content' && region === 'recording') {
      await serveRecording(world, url, response)
      return true
    }
    if (first === 'content') {
      serveContent(url, request, response)
      return true
    }
    if (first === 'plugins') {
      servePlugin(world, response, region)
      return true
    }
    if (first === 'sim') {
      if (isOwnPage(request)) await sim.serve(url, response, body, request.headers.host)
      else response.writeHead(403).end()
      return true
    }
    url.pathname = url.pathname.slice(`/region/${region}`.length)
    const answer: Answer = await api.answer(region as Region, url, request, body)
    await waitForNetwork()
    const { httpStatus = 200, file, headers, ...reply } = answer
    if (file) {
      response.writeHead(200, { 'content-type': file.type }).end(file.content)
      return true
    }
    const head = { 'content-type': 'application/json', date: new Date(world.clock.now()).toUTCString(), ...headers }
    response.writeHead(httpStatus, head).end(JSON.stringify(reply))
    return true
  }
  return { answer, join: sim.join }
}

/** Accepts the WebSocket on which each phone's app calls its native modules. Returns a function that stops this. */
function servePhones(http: Server, join: ReturnType<typeof serveSim>['join']): () => void {
  const sockets = new WebSocketServer({ noServer: true })
  http.on('upgrade', (request, socket, head) => {
    if (request.url !== linePath) return
    if (!isOwnPage(request)) return void socket.destroy()
    sockets.handleUpgrade(request, socket, head, (line) => join(line, request.headers.host))
  })
  return () => {
    for (const line of sockets.clients) line.terminate()
    sockets.close()
  }
}

const getPort = (server: Server): number => (server.address() as AddressInfo).port
/** Opens a second port with the same answers, for the second phone. */
async function openSecondPort(http: Server): Promise<Server> {
  const second = createServer((request, response) => void http.emit('request', request, response))
  second.on('upgrade', (...request) => void http.emit('upgrade', ...request))
  await listen(second, getPort(http) + 1).catch(() => listen(second, 0)) // the same each time, if it is free
  return second
}

const listen = (http: Server, port: number): Promise<void> =>
  new Promise((done, fail) => {
    http.once('error', fail)
    http.listen(port, '127.0.0.1', () => {
      http.off('error', fail)
      done()
    })
  })

/** Starts the simulator with the app, on one port for the first phone and a second port for the second phone. */
export async function serve({ port, built }: Options) {
  const world = await createWorld()
  const { answer, join } = await createHandlers(world)
  const http = createServer()
  http.keepAliveTimeout = 0 // on a busy machine a client may ask just as its quiet connection is closed
  const vite = built
    ? undefined
    : await createVite({ appType: 'spa', server: { middlewareMode: true, hmr: { server: http } } })
  const pages = built ? serveFiles(built) : vite!.middlewares
  http.on('request', (request, response) => {
    answer(request, response)
      .then((done) => done || pages(request, response))
      .catch((error: Error) => {
        console.error(error)
        if (!response.headersSent) response.writeHead(500)
        response.end()
      })
  })
  try {
    await listen(http, port)
  } catch (error) {
    world.clock.stop()
    await vite?.close()
    throw error
  }
  const stops = [serveConnections(http, world), serveLines(http, world), servePhones(http, join)]
  const second = await openSecondPort(http)
  world.secondPort = getPort(second)
  return {
    url: `http://localhost:${getPort(http)}`,
    world,
    async close() {
      for (const stop of stops) stop()
      world.clock.stop()
      await vite?.close()
      for (const server of [second, http]) {
        server.closeAllConnections()
        await new Promise((done) => server.close(done))
      }
    },
  }
}
