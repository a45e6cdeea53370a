import { ofWorld } from '../../world/ofWorld'
import type { Params, SimThing } from '../../world/types'
import type { World } from '../../world/World'

/** A camera reports its frame rate every so many ms: `normal`, or `still` if its picture is frozen. */
const frameTime = 1000
const normal = { fps: 15, bps: 90_000 }
const still = { fps: 0, bps: 0 }

/** What the browser needs to draw the camera's picture. */
export interface Look {
  name: string
  isPlaying: boolean
  isFlipped: boolean
  /** In high resolution. */
  isSharp: boolean
  isFrozen: boolean
  /** Its lamp is on. */
  isLit: boolean
  /** Steps to the right and upwards. */
  pan: number
  tilt: number
}

/** What goes wrong with a camera, set on the panel. */
export interface CameraFaults {
  isFrozen?: boolean
  /** Too many phones show its picture, so that it refuses another one. */
  isCrowded?: boolean
  /** The request that it never answers. */
  silent?: 'snapshot' | 'flip'
  /** How it answers requests about settings, card and plans. 'lose': it carries them out, but the answer is lost. */
  answers?: 'refuse' | 'reject' | 'silence' | 'lose'
  /** The `answers` change only for this operation; without it for all. */
  only?: string
  /** The `answers` change only the next time. */
  once?: boolean
  /** Its card stays as it is after a format: never ready. */
  formatsForEver?: boolean
}

/** A recording on a camera's card. */
export interface CardRecord {
  /** The time on the camera's own clock, read as if it were UTC. */
  utcTime: number
  /** Identifies the recording. */
  buffer: string
  /** Why it was made: 0 always, 1 movement, 3 plan, 5 event. */
  event: number
}

/** A camera that phones reach directly, by its number (`did`). Other cameras connect over WebRTC; see `lines.ts`. */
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
  /** How many more times the app gets "formatting" when it asks for the card's state. */
  formatting = 0
  /** Recordings on its card, created with the first request. */
  cardRecords?: CardRecord[]
  faults: CameraFaults = {}
  /** What it has filmed because of a sensor. */
  readonly recordings: { event: string; time: number }[] = []
  private cutUntil = 0
  /** Timers of the phones that show the picture, by the host of their app. */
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

  get isReachable(): boolean {
    return this.thing.itemData['online'] && this.world.clock.now() >= this.cutUntil
  }
  acceptsPassword(password: string): boolean {
    return this.thing.itemData['params'].partnerDevice.p2pPasswd === password
  }

  /** Sends an event of the native camera module, to one phone or to all. */
  emit(event: string, payload: Params, host?: string): void {
    this.world.tell('native', { event, payload, host })
  }
  /** Tells the app how its connection to the camera stands. 2: connected; 3: wrong password; 5: too many viewers. */
  reportStatus(host_status: number, host?: string): void {
    this.emit('SY_CONNECT_STATUS_CHANGED', { host_did: this.did, host_status }, host)
  }
  /** Sends the app an event of the picture, such as "startSuccess". */
  reportVideo(cmd: string, host?: string, more: Params = {}): void {
    this.emit('onVideoStatusChanged', { did: this.did, cmd, ...more }, host)
  }
  /** Changes the picture. */
  change(change: Partial<Look>): void {
    Object.assign(this.look, change)
    this.emit('cameraPicture', { did: this.did, ...this.look })
    this.world.tell('panel', {})
  }

  private readonly reportFrame = (host: string): void => {
    if (!this.isReachable) return
    this.reportVideo('onVideoInfo', host, { ...(this.faults.isFrozen ? still : normal), isOnline: true })
    this.emit('onVideoUpdateTimestamp', { did: this.did, timestamp: this.world.clock.now() }, host)
  }
  /** Sends the picture to the phone whose app has this host. */
  play(host = ''): void {
    if (!this.isReachable || this.faults.isFrozen) return
    this.stop(host)
    this.viewers.set(host, setInterval(() => this.reportFrame(host), frameTime).unref())
    this.change({ isPlaying: true })
    this.reportVideo('startSuccess', host)
  }
  /** Ends the picture on this phone. */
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

  updatePanel(): void {
    this.world.tell('panel', {})
  }

  /** Breaks the camera's connections for a while. */
  cut(milliseconds: number): void {
    this.cutUntil = this.world.clock.now() + milliseconds
    for (const host of this.viewers.keys()) this.reportStatus(4, host)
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

/** The phone's microphone and loudspeaker, as the app uses them. */
export interface Sound {
  microphone: 'closed' | 'silent' | 'open'
  /** Sound comes from the loudspeaker, not from the earpiece. */
  isLoud: boolean
  /** Android's own setting for the loudspeaker, which a page may replace while it is open. */
  speakerOn: boolean
}

/** What goes wrong with the cloud’s recordings, set on the panel. */
export interface VideoFaults {
  /** The picture of the newest recording is missing. */
  losesPicture?: boolean
  /** Whether the clip ends too early, or stops loading half-way. */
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

/** Returns the cameras of this world, which are found by their number. */
export const getCameras = ofWorld((world) => new CameraBook(world))

/** What the panel shows of a camera. */
export interface CameraState {
  id: string
  name: string
  faults: CameraFaults
  cardState: number
  /** Its settings in words. */
  settings: Record<string, string>
  /** The event that makes it film. */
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
/** Describes the cameras of the home that the phone shows, for the panel. */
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
