import { ofWorld } from '../../world/ofWorld'
import type { Params, SimThing } from '../../world/types'
import type { World } from '../../world/World'

const frameTime = 1000
const normal = { fps: 15, bps: 90_000 }
const still = { fps: 0, bps: 0 }

/** What the picture is like; the browser draws it. */
export interface Look {
  name: string
  isPlaying: boolean
  isFlipped: boolean
  isSharp: boolean
  isFrozen: boolean
  isLit: boolean
  /** Steps to the right and upwards. */
  pan: number
  tilt: number
}

/** What goes wrong with a camera, set on the panel. */
export interface CameraFaults {
  isFrozen?: boolean
  isCrowded?: boolean
  /** Questions that it doesn't answer. */
  silent?: 'snapshot' | 'flip'
  /** How it answers questions on settings, card and plans. 'lose': it does what it is told, but the answer is lost. */
  answers?: 'refuse' | 'reject' | 'silence' | 'lose'
  /** Only this operation; without it all. */
  only?: string
  /** Only the next time. */
  once?: boolean
  /** Its card stays as it is after a format: never ready. */
  formatsForEver?: boolean
}

export interface CardRecord {
  /** The time on the camera's own clock, read as if it were UTC. */
  utcTime: number
  buffer: string
  event: number
}

/** A camera that phones reach directly. */
export class Camera {
  readonly look: Look
  /** Settings that the camera keeps: plans, volumes, the state of its card. */
  readonly settings: Params = {
    cardState: 0,
    isTalking: false,
    motion: { motionStatus: 50, warningStatus: 1 },
    volumes: { speakerVolume: 60, micVolume: 50 },
    frequency: 0,
    zone: { timeZoneHour: 0, timeZoneMinu: 0 },
    isRecording: '0',
    rtsp: { ipAddress: '192.168.1.77', dhcpFlag: 1, rtspEnable: 0 },
    rtspPassword: 'orvane',
    plans: [],
    motionPlans: [],
  }
  /** So many questions are still answered with "formatting". */
  formatting = 0
  /** Recordings on its card, created with the first request. */
  cardRecords?: CardRecord[]
  faults: CameraFaults = {}
  /** What it has filmed because of a sensor. */
  readonly recordings: { event: string; time: number }[] = []
  private cutUntil = 0
  private readonly viewers = new Map<string, ReturnType<typeof setInterval>>()

  constructor(
    private readonly world: World,
    readonly did: string,
    readonly thing: SimThing,
  ) {
    const { name } = thing.itemData
    const moved = { pan: 0, tilt: 0 }
    this.look = { name, isPlaying: false, isFlipped: false, isSharp: false, isFrozen: false, isLit: false, ...moved }
  }

  get isReached(): boolean {
    return this.thing.itemData['online'] && this.world.clock.now() >= this.cutUntil
  }
  opensWith(password: string): boolean {
    return this.thing.itemData['params'].partnerDevice.p2pPasswd === password
  }

  emit(event: string, payload: Params, host?: string): void {
    this.world.tell('native', { event, payload, host })
  }
  tellStatus(host_status: number, host?: string): void {
    this.emit('SY_CONNECT_STATUS_CHANGED', { host_did: this.did, host_status }, host)
  }
  tellVideo(cmd: string, host?: string, more: Params = {}): void {
    this.emit('onVideoStatusChanged', { did: this.did, cmd, ...more }, host)
  }
  /** Changes the picture. */
  change(change: Partial<Look>): void {
    Object.assign(this.look, change)
    this.emit('cameraPicture', { did: this.did, ...this.look })
    this.world.tell('panel', {})
  }

  private readonly send = (host: string): void => {
    if (!this.isReached) return
    this.tellVideo('onVideoInfo', host, { ...(this.faults.isFrozen ? still : normal), isOnline: true })
    this.emit('onVideoUpdateTimestamp', { did: this.did, timestamp: this.world.clock.now() }, host)
  }
  play(host = ''): void {
    if (!this.isReached || this.faults.isFrozen) return
    this.stop(host)
    this.viewers.set(host, setInterval(() => this.send(host), frameTime).unref())
    this.change({ isPlaying: true })
    this.tellVideo('startSuccess', host)
  }
  stop(host = ''): void {
    clearInterval(this.viewers.get(host))
    if (this.viewers.delete(host)) this.change({ isPlaying: this.viewers.size > 0 })
  }
  get isWatched(): boolean {
    return this.viewers.size > 0
  }
  isWatchedBy(host = ''): boolean {
    return this.viewers.has(host)
  }

  showSettings(): void {
    this.world.tell('panel', {})
  }

  /** Breaks the camera's connections for a while. */
  cut(milliseconds: number): void {
    this.cutUntil = this.world.clock.now() + milliseconds
    for (const host of this.viewers.keys()) this.tellStatus(4, host)
    this.change({ isFrozen: true })
    this.world.clock.after(milliseconds, () => this.setFaults({}))
  }
  setFaults(faults: CameraFaults): void {
    this.faults = { ...this.faults, ...faults }
    this.change({ isFrozen: Boolean(this.faults.isFrozen) })
  }
  /** Turns the camera: 1 up, 2 left, 3 right, 4 down. */
  move(direction: number): void {
    const { pan, tilt } = this.look
    const within = (steps: number) => Math.max(-6, Math.min(6, steps))
    this.change({
      pan: within(pan + (direction === 3 ? 1 : direction === 2 ? -1 : 0)),
      tilt: within(tilt + (direction === 1 ? 1 : direction === 4 ? -1 : 0)),
    })
  }
}

/** A photo or clip that an app has saved on its phone. */
export interface Saved {
  kind: 'photo' | 'clip'
  name: string
  /** The length of a clip. */
  seconds?: number
  size: number
  /** A small picture of it, as an address. */
  picture: string
}

/** What a phone hears, and how it sounds. */
export interface Sound {
  microphone: 'closed' | 'silent' | 'open'
  isLoud: boolean
  speakerOn: boolean
}

/** What goes wrong with the cloud’s recordings, set on the panel. */
export interface VideoFaults {
  /** The picture of the newest recording is missing. */
  losesPicture?: boolean
  /** The clip ends too early, or nothing more comes of it. */
  clip?: 'cut' | 'stands'
}

/** All cameras that phones reach directly, with the sound and the gallery of the phone. */
class CameraBook {
  readonly sound: Sound = { microphone: 'closed', isLoud: false, speakerOn: true }
  private readonly cameras = new Map<string, Camera>()
  readonly gallery: Saved[] = []
  isPhoneFull = false
  readonly videoFaults: VideoFaults = {}

  constructor(private readonly world: World) {}

  find(did: string): Camera | undefined {
    const known = this.cameras.get(did)
    if (known && this.world.things.includes(known.thing)) return known
    const thing = this.world.things.find(
      ({ itemData }) =>
        did && itemData['params']?.partnerDevice?.ezVedioSerial === did && itemData['params'].partnerDevice.p2pPasswd,
    )
    if (!thing) return undefined
    const camera = new Camera(this.world, did, thing)
    this.cameras.set(did, camera)
    return camera
  }
  findByThing({ itemData }: SimThing): Camera | undefined {
    return this.find(itemData['params']?.partnerDevice?.ezVedioSerial)
  }
  /** The camera that this phone shows. */
  findWatched(host?: string): Camera | undefined {
    return [...this.cameras.values()].find((camera) => camera.isWatchedBy(host))
  }
}

/** The cameras of this world, found by their number. */
export const getCameras = ofWorld((world) => new CameraBook(world))

/** What the panel shows of a camera. */
export interface CameraState {
  id: string
  name: string
  faults: CameraFaults
  cardState: number
  /** What it was set to, in words. */
  settings: Record<string, string>
  /** The event on which it films. */
  rule?: string
  recordings: Camera['recordings']
}
/** The settings as the panel shows them, without the password. */
function describeSettings({ volumes, zone, plans, rtsp, motion, motionPlans }: Params): Record<string, string> {
  const writeClock = (hour: number, minute: number) => `${hour}:${String(minute).padStart(2, '0')}`
  const [plan] = plans
  return {
    'Loudspeaker, microphone': `${volumes.speakerVolume}, ${volumes.micVolume}`,
    'Time zone': `${zone.timeZoneHour}:${zone.timeZoneMinu}`,
    Stream: `${Number(rtsp.rtspEnable) ? 'on' : 'off'}, ${rtsp.ipAddress}`,
    Films: plan
      ? `${writeClock(plan.starthour, plan.startminute)} to ${writeClock(plan.endhour, plan.endminute)}`
      : 'always',
    Watches: `level ${motion.motionStatus / 25}, ${motionPlans.filter((day: Params) => day['weekPlan'].includes('1')).length} days`,
  }
}
export const describeCameras = (world: World): CameraState[] =>
  world.things.flatMap((thing) => {
    const { deviceid: id, name, family, params } = thing.itemData
    const did = family?.familyid === world.visitor?.currentFamilyId && params?.partnerDevice?.ezVedioSerial
    const camera = did ? getCameras(world).find(did) : undefined
    if (!camera) return []
    const { faults, settings, recordings } = camera
    const [scene] = thing.itemData['deviceFeature'] ?? []
    const rule = scene?.trigger.disable ? undefined : scene?.operation.deviceInfo?.params.startRecord?.event
    return [
      { id, name, faults, cardState: settings['cardState'], settings: describeSettings(settings), rule, recordings },
    ]
  })
