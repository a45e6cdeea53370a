import type { Server } from 'node:http'
import { type WebSocket, WebSocketServer } from 'ws'
import { ofWorld } from '../../world/ofWorld'
import type { Params, SimThing } from '../../world/types'
import type { Change, World } from '../../world/World'
import type { Look } from './Camera'
import { answerRequest, type Outcome } from './requests'

// Cameras that connect to the phone over WebRTC. The camera's end runs in the browser's page; its state, and the messages
// that it gets, are kept here.

/** A connection between a phone and a camera, for watching or for a call. */
export interface Line {
  token: string
  thing: SimThing
  /** The host of the phone's app. */
  host?: string
  viewer?: WebSocket
  camera?: WebSocket
  /** Messages to the camera, until it has joined. */
  waiting: string[]
  /** The name of its data channel; a call has one of its own. */
  channel?: string
  /** How many WebRTC offers the phone has sent, and how many answers it has got. */
  offers: number
  answers: number
  /** The messages that the phone has sent over the data channel. */
  heard: string[]
  /** Whether a call was answered. */
  isAnswered?: boolean
  isOver: boolean
}

/** What goes wrong with a camera that connects over WebRTC, set on the panel. */
export interface LineFaults {
  isBusy?: boolean
  /** Snapshots never come. */
  hidesPhotos?: boolean
  /** The camera's owner lets others mute it. */
  mayMute?: boolean
}

/** The direction in which the camera looks. It isn't in the device's state. */
interface Pose {
  pan: number
  tilt: number
  turning?: ReturnType<typeof setInterval>
}
/** Keeps a direction within the camera's range. */
const limitSteps = (steps: number) => Math.max(-6, Math.min(6, steps))
/** A camera turns one step every so many ms. */
const stepTime = 300
/** The steps for `cam_pan_direction`: 1 left, 2 right, 3 up, 4 down. */
const steps: Record<number, [pan: number, tilt: number]> = { 1: [-1, 0], 2: [1, 0], 3: [0, 1], 4: [0, -1] }

/** The connections with cameras and tablets, the newest first. */
class LineBook {
  readonly lines: Line[] = []
  private readonly poses = new Map<string, Pose>()
  private readonly faults = new Map<string, LineFaults>()

  constructor(private readonly world: World) {
    world.listen((event, change: Change) => {
      if (event === 'change') this.updateLook(change.thing)
    })
  }
  /** Prepares a connection, which both ends join with its token. */
  open(thing: SimThing, host?: string): Line {
    const line: Line = {
      token: this.world.createId() + this.world.createId(),
      thing,
      host,
      waiting: [],
      offers: 0,
      answers: 0,
      heard: [],
      isOver: false,
    }
    this.lines.unshift(line)
    this.lines.splice(50)
    return line
  }
  /** The newest line of a camera. */
  find = (thing: SimThing): Line | undefined => this.lines.find((line) => line.thing === thing)
  private listOpen = (thing: SimThing): Line[] => this.lines.filter((line) => line.thing === thing && !line.isOver)
  isWatched = (thing: SimThing): boolean => this.listOpen(thing).some(({ camera }) => camera)

  getFaults = ({ itemData }: SimThing): LineFaults => this.faults.get(itemData['deviceid']) ?? {}
  setFaults(thing: SimThing, faults: LineFaults): void {
    this.faults.set(thing.itemData['deviceid'], { ...this.getFaults(thing), ...faults })
  }

  private getPose({ itemData }: SimThing): Pose {
    const id = itemData['deviceid'] as string
    if (!this.poses.has(id)) this.poses.set(id, { pan: 0, tilt: 0 })
    return this.poses.get(id)!
  }
  /** Returns what the camera's picture shows now: its name, the direction in which it looks, and its settings. */
  getLook(thing: SimThing): Look & { isMirrored: boolean } {
    const { name, params } = thing.itemData
    const { pan, tilt } = this.getPose(thing)
    return {
      name,
      isPlaying: true,
      isFrozen: false,
      isFlipped: Boolean(params.rotate),
      isMirrored: Boolean(params.screenFlip) || params.lens_facing === 'back',
      isSharp: params.sharpness === 1,
      isLit: params.torch === 1,
      pan,
      tilt,
    }
  }
  /** Draws the camera's picture again on all phones that watch it. */
  updateLook(thing: SimThing): void {
    for (const line of this.listOpen(thing)) sendTo(line.camera, 'look', this.getLook(thing))
  }
  /** Turns the camera until the next command; 0 stops it. */
  turn(thing: SimThing, direction: number): void {
    const pose = this.getPose(thing)
    clearInterval(pose.turning)
    const [pan, tilt] = steps[direction] ?? [0, 0]
    if (!pan && !tilt) return
    const turnOneStep = () => {
      Object.assign(pose, { pan: limitSteps(pose.pan + pan), tilt: limitSteps(pose.tilt + tilt) })
      this.updateLook(thing)
    }
    turnOneStep()
    pose.turning = setInterval(turnOneStep, stepTime).unref()
  }

  /** Lets the camera send a message over the data channel. */
  send(thing: SimThing, text: string): void {
    for (const line of this.listOpen(thing)) {
      sendTo(line.camera, 'say', text)
      if (text === 'CallAnswered') line.isAnswered = true
      if (text === 'CallRefused' || text === 'CallEnded') line.isOver = true
    }
  }
  /** Handles a message that the phone has sent over the data channel. */
  handleMessage(line: Line, text: string): void {
    line.heard.push(text)
    const { params } = line.thing.itemData
    if (text === 'AppVersionReq') {
      sendTo(line.camera, 'say', 'AppVersionResp:0')
      sendTo(line.camera, 'say', `BatteryValueUpdate:${params.battery ?? 100}`)
    }
    if (text === 'CallEnded' || text === 'OffLine') line.isOver = true
    if (text.startsWith('{')) this.answerRequest(line, JSON.parse(text) as Params)
  }
  private answerRequest(line: Line, request: Params): void {
    if (request['command'] === 'FETCH_SNAP_SHOT' && this.getFaults(line.thing).hidesPhotos) return
    const outcome: Outcome = answerRequest(this.world, line.thing, request)
    sendTo(line.camera, ...outcome)
  }
  /** Ends all connections of the camera. */
  closeAll(thing: SimThing): void {
    for (const line of this.listOpen(thing)) close(line)
  }
}

function sendTo(socket: WebSocket | undefined, type: string, data?: unknown): void {
  if (socket?.readyState === 1) socket.send(JSON.stringify({ type, data }))
}
/** Ends a connection, and tells both ends. */
function close(line: Line): void {
  line.isOver = true
  for (const socket of [line.camera, line.viewer]) {
    sendTo(socket, 'bye')
    socket?.close()
  }
}

/** Returns the WebRTC connections between the phones and the cameras of this world. */
export const getLines = ofWorld((world) => new LineBook(world))

/** What the panel shows of a camera or tablet that connects over WebRTC. */
export interface LineState {
  id: string
  name: string
  uiid: number
  faults: LineFaults
  torch: number
  siren: boolean
  isWatched: boolean
  /** The state of a running call. */
  call?: 'rings' | 'answered'
  /** Whether it gets the sound of the phone, and the phone its sound. */
  hears: boolean
  isHeard: boolean
}
/** Whether the phone's last message of these two is `on`. */
const isTurnedOn = (line: Line | undefined, on: string, off: string): boolean =>
  line?.heard.findLast((text) => text === on || text === off) === on

/** Describes the cameras and tablets of the home that the phone shows, for the panel. */
export const describeLines = (world: World): LineState[] =>
  world.things.flatMap((thing) => {
    const { deviceid: id, name, family, params, extra } = thing.itemData
    if (family?.familyid !== world.visitor?.currentFamilyId || !lineTypes.includes(extra?.uiid)) return []
    const book = getLines(world)
    const found = book.find(thing)
    const line = found?.isOver ? undefined : found
    const isCall = line?.channel === 'call'
    return [
      {
        id,
        name,
        uiid: extra.uiid,
        faults: book.getFaults(thing),
        torch: params.torch ?? 0,
        siren: params.alarm === 1,
        isWatched: Boolean(line?.camera) && !isCall,
        call: isCall ? (line!.isAnswered ? 'answered' : 'rings') : undefined,
        hears: isTurnedOn(line, 'TrackOnReq', 'TrackOffReq'),
        isHeard: isTurnedOn(line, 'AudioOnReq', 'AudioOffReq'),
      } satisfies LineState,
    ]
  })
/** Device types that connect in this way: cameras and tablets. */
const lineTypes = [65, 171, 217, 223]

/** Connects the phone's end. Its messages wait until the camera has joined. */
function joinAsViewer(world: World, line: Line, socket: WebSocket): void {
  line.viewer = socket
  if (getLines(world).getFaults(line.thing).isBusy) return sendTo(socket, 'busy', { code: 4100 })
  socket.on('message', (data) => {
    const text = String(data)
    const { type } = JSON.parse(text)
    if (type === 'offer') line.offers++
    if (type === 'bye') line.isOver = true
    if (line.camera) line.camera.send(text)
    else line.waiting.push(text)
    world.tell('panel', {})
  })
}
/** Connects the camera's end, which runs in the browser's page. */
function joinAsCamera(world: World, line: Line, socket: WebSocket): void {
  const book = getLines(world)
  line.camera = socket
  sendTo(socket, 'look', book.getLook(line.thing))
  for (const text of line.waiting.splice(0)) socket.send(text)
  socket.on('message', (message) => {
    const { type, data } = JSON.parse(String(message)) as Params
    if (type === 'channel') line.channel = data
    else if (type === 'heard') book.handleMessage(line, data)
    else {
      if (type === 'answer') line.answers++
      sendTo(line.viewer, type, data)
    }
    world.tell('panel', {})
  })
  socket.on('close', () => {
    line.isOver = true
    line.camera = undefined
    world.tell('panel', {})
  })
}

/** Serves the WebSocket over which a phone and a camera exchange their WebRTC offers. Returns a function that stops this. */
export function serveLines(http: Server, world: World): () => void {
  const sockets = new WebSocketServer({ noServer: true })
  http.on('upgrade', (request, socket, head) => {
    const url = new URL(request.url ?? '', 'http://simulator')
    if (url.pathname !== '/camera-line') return
    const line = getLines(world).lines.find(({ token }) => token === url.searchParams.get('token'))
    if (!line || world.isOffline(request.headers.host)) return void socket.destroy()
    sockets.handleUpgrade(request, socket, head, (opened) => {
      opened.on('error', () => opened.terminate())
      if (url.searchParams.has('camera')) joinAsCamera(world, line, opened)
      else joinAsViewer(world, line, opened)
    })
  })
  return () => {
    for (const socket of sockets.clients) socket.terminate()
    sockets.close()
  }
}
