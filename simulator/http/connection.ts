import type { Server } from 'node:http'
import { type WebSocket, WebSocketServer } from 'ws'
import type { Account, Params, SimThing } from '../world/types'
import type { Change, World } from '../world/World'
import { whenArrived } from './lag'

/** An app's lasting connection to the cloud. */
interface Client {
  socket: WebSocket
  /** The host of the phone's app, by which the panel tells phones apart. */
  host?: string
  account?: Account
  /** The access token with which the phone has signed in. */
  at?: string
  /** Nothing gets through any more, though both sides take the connection for open. */
  isDead?: boolean
}
/** What a command has led to; `error` is 0 if it was carried out. */
interface Outcome {
  error: number
  params?: Params
}
/** The app sends a sign of life after so many seconds. */
const heartbeatSeconds = 20

/** Serves the app's WebSocket to the cloud: takes its commands, and pushes all changes. */
export function serveConnections(http: Server, world: World): () => void {
  const sockets = new WebSocketServer({ noServer: true })
  const clients = new Set<Client>()
  http.on('upgrade', (request, socket, head) => {
    if (!request.url?.startsWith('/api/ws')) return // the development server has a socket of its own
    const { host } = request.headers
    if (world.isCut || world.isOffline(host)) return void socket.destroy()
    sockets.handleUpgrade(request, socket, head, (opened) => {
      const client: Client = { socket: opened, host }
      clients.add(client)
      opened.on('close', () => clients.delete(client))
      opened.on('error', () => opened.terminate())
      opened.on('message', (data) => whenArrived(() => client.isDead || takeMessage(client, String(data))))
    })
  })
  const send = (client: Client, text: string) => whenArrived(() => client.isDead || client.socket.send(text))

  function takeMessage(client: Client, text: string): void {
    try {
      answerMessage(client, text)
    } catch (error) {
      console.error(error)
      client.socket.terminate() // the cloud closes a connection that sends nonsense
    }
  }

  function answerMessage(client: Client, text: string): void {
    if (text === 'ping') return send(client, 'pong')
    const message = JSON.parse(text) as Params
    const { sequence } = message
    const reply = (answer: Params) => send(client, JSON.stringify({ sequence, ...answer }))
    if (message['action'] === 'userOnline') {
      const account = world.tokens.find('at', message['at'])
      if (account?.apikey !== message['apikey']) return reply({ error: 406 })
      client.account = world.visitor = account
      client.at = message['at']
      world.tell('panel', {})
      return reply({ error: 0, config: { hb: 1, hbInterval: heartbeatSeconds } })
    }
    if (!client.account) return reply({ error: 406 })
    handleCommand(client, message, reply)
  }

  /** What the cloud does for each action that the app asks of a device. */
  const actions: Record<string, (thing: SimThing, params: Params, client: Client) => Outcome> = {
    /** Sends a command to the device. */
    update: (thing, params, client) => world.command(thing, params, client),
    /** Takes over a state that the app reports in the device's name. */
    notify(thing, params, client) {
      world.change({ thing, params, userAgent: 'device', source: client })
      return { error: 0 }
    },
    /** Installs new firmware. */
    upgrade(thing, params) {
      if (world.upgradeOutcome === 'fails') return { error: 500 }
      world.tell('upgrade', { thing, params })
      return { error: 0 }
    },
  }

  function handleCommand(client: Client, message: Params, reply: (answer: Params) => void): void {
    const { action, deviceid, params } = message
    const thing = world.findThing(deviceid)
    if (!thing || !world.mayUse(client.account!, thing)) return reply({ error: 405, deviceid })
    if (thing.closed.has('wifi')) return reply({ error: 503, deviceid })
    if (thing.fault === 'silent') return
    const execute = () => {
      // only the cloud's record of the device changes
      if (params?.NO_SEND_TO_DEVICE) {
        thing.itemData['params'] = { ...thing.itemData['params'], ...params, NO_SEND_TO_DEVICE: undefined }
        return reply({ error: 0, deviceid })
      }
      const answer = actions[action]?.(thing, params, client) ?? { error: 400 }
      reply({ error: answer.error, deviceid, ...(answer.params?.['config'] && { config: answer.params['config'] }) })
    }
    if (thing.held) void thing.held.then(execute)
    else if (thing.delay) setTimeout(execute, thing.delay).unref()
    else execute()
  }

  /** Sends a message to all signed-in phones for which `to` is true. */
  const push = (to: (client: Client) => boolean, message: Params) => {
    const text = JSON.stringify(message)
    for (const client of clients) if (client.account && to(client)) send(client, text)
  }
  const stop = world.listen((event, payload) => {
    if (event === 'change') {
      const { thing, params, userAgent, source } = payload as Change
      const { deviceid, apikey } = thing.itemData
      if (!deviceid) return
      const listeners = new Set([...clients].map((client) => client.at))
      world.noteNews((at) => listeners.has(at), thing.itemData['family']?.familyid)
      const origin = userAgent === 'device' ? {} : { seq: thing.seq }
      push((client) => client !== source && world.mayUse(client.account!, thing), {
        action: 'online' in params ? 'sysmsg' : 'update',
        deviceid,
        apikey,
        userAgent,
        ...origin,
        params,
      })
    }
    if (event === 'push') push(({ account }) => !payload.apikey || account!.apikey === payload.apikey, payload.message)
    if (event === 'numb') for (const client of clients) client.isDead = true
    if (event === 'cut')
      for (const { socket, host } of clients) if (!payload.host || payload.host === host) socket.terminate()
  })
  return () => {
    stop()
    for (const { socket } of clients) socket.terminate()
    sockets.close()
  }
}
