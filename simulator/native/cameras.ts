import type { NativeCall, NativeFile } from '../http/sim'
import { storesSetting, times, withCamera } from './cameras/ask'
import { getCameras, type Saved } from './cameras/Camera'
import { partnerKit, partnerViews } from './cameras/partnerKit'
import { getAir } from './wifi/Air'
import type { NewDevice } from './wifi/newDevices'

// Cameras that phones reach directly: new ones that are being added, and those of the home.

/** A phone needs so many ms to connect with a camera. */
const linkTime = 600

// New cameras

/** Wraps an operation of the app: passes it the new camera that the first argument names. */
const withNewCamera =
  (work: (camera: NewDevice, call: NativeCall) => unknown) =>
  async (call: NativeCall): Promise<unknown> => {
    const camera = getAir(call.world).devices.find(({ did }) => did === call.args[0])
    if (!camera) throw new Error('no such camera')
    await call.world.clock.pause(times.answer)
    return camera.fault === 'silent' ? undefined : work(camera, call)
  }

/** Connects a phone with a new camera, and reports whether the password was right. */
async function linkNewCamera({ world, host, args: [link] }: NativeCall): Promise<void> {
  const camera = getAir(world).devices.find(({ did }) => did === link.did)
  if (!camera) return
  await world.clock.pause(linkTime)
  const host_status = camera.password === link.passwd ? 2 : 3
  const report = () =>
    world.tell('native', { event: 'SY_CONNECT_STATUS_CHANGED', payload: { host_did: link.did, host_status }, host })
  report()
  world.clock.after(times.answer, report) // cameras report it twice
}

/** A camera joins the Wi-Fi so many ms after the sound has begun, and is found by cable after `findTime`. */
const soundTime = 2500
const findTime = 500
/** Functions that stop the sounds with which phones tell a camera the home Wi-Fi. */
const sounds = new Map<string, () => void>()
const endSound = ({ host = '' }: NativeCall) => {
  sounds.get(host)?.()
  sounds.delete(host)
}
/** Plays the home Wi-Fi as sound, and returns the id of the camera that has joined it. */
async function playWifi(call: NativeCall): Promise<string | undefined> {
  const { world, host = '', args } = call
  endSound(call)
  const stopped = new Promise<true>((done) => sounds.set(host, () => done(true)))
  const isStopped = await Promise.race([stopped, world.clock.pause(soundTime).then(() => false)])
  const air = getAir(world)
  const camera = air.devices.find(({ learnsBy, isSetUp }) => learnsBy === 'sound' && !isSetUp)
  if (isStopped || !camera || camera.fault === 'silent') return undefined
  return air.canJoinHome({ ssid: args[0], password: args[1] }) ? camera.did : undefined
}

/** Operations that add a new camera. */
const pairing = {
  /** Tells a new camera the home Wi-Fi by sound. `voiceSearchStop` ends the sound. */
  voiceSearch: playWifi,
  voiceSearchStop: endSound,
  /** Finds the new cameras that are in the home's network by cable. */
  startSearchLan({ world, host }: NativeCall) {
    const wired = getAir(world).devices.filter(({ did, cable }) => did && cable)
    for (const [place, { did, cable: ip }] of wired.entries())
      world.clock.after(findTime * (place + 1), () =>
        world.tell('native', { event: 'onSearchLanResult', payload: { did, ip }, host }),
      )
  },
  /** Reads the chip, model and maker of a new camera. */
  requestCameraInfo: withNewCamera(() => ({ chipid: 'c0ffee', model: 'CAM-1', vendor: 'Orvane' })),
  /** Tells a new camera the home Wi-Fi. "0": it has joined. */
  setWifi: withNewCamera((camera, { world, args: [, wifi] }) => {
    const air = getAir(world)
    if (camera.fault === 'refuse' || !air.canJoinHome(wifi)) return '1'
    air.finishSetup(camera)
    return '0'
  }),
  /** Takes the camera's new id and the address of its cloud. */
  sendCameraParams: withNewCamera((camera) => (camera.fault === 'refuse' ? undefined : '0')),
  /** Changes the password of a new camera. */
  updateCameraPwd: withNewCamera((camera, { args: [, old, next] }) => {
    if (camera.password !== old) return undefined
    camera.password = next
    return '0'
  }),
}

// The home's cameras

/** Connects a phone with a camera, and reports whether the password was right. */
async function startConnect(call: NativeCall): Promise<void> {
  const { world, host, args } = call
  const [link] = args
  const isNew = getAir(world).devices.some(({ did, password }) => did === link.did && password === link.passwd)
  const camera = getCameras(world).find(link.did)
  if (!camera || (isNew && !camera.acceptsPassword(link.passwd))) return linkNewCamera(call)
  await world.clock.pause(linkTime)
  if (!camera.isReachable) return
  camera.change({ isSharp: link.sharpness === '1' })
  if (!camera.acceptsPassword(link.passwd)) camera.reportStatus(3, host)
  else camera.reportStatus(camera.faults.isCrowded ? 5 : 2, host)
}

/** Operations that show a camera's picture and turn the camera. */
const live = {
  startConnect,
  /** How the phone reaches the camera. */
  getConnectType: () => 'LAN',
  /** Whether the phone is connected with the camera: 2 if so. */
  checkIsP2PConnect: ({ world, args: [did] }: NativeCall) => (getCameras(world).find(did)?.isReachable ? 2 : 0),
  /** Ends the phone's connection to a camera. */
  removeAllDevice: ({ world, host, args: [did] }: NativeCall) => {
    getCameras(world).find(did)?.stop(host)
    return '0'
  },
  /** Tells the camera the app's version. The answer "0" means that the camera can pan and tilt. */
  sendAppVersionCMD: withCamera(() => '0'),
  /** Prepares the live picture, which `startPlay` then shows. */
  preparePlay: withCamera((camera, { host }) => camera.reportVideo('preparePlaySuccess', host)),
  startPlay: withCamera((camera, { host }) => camera.play(host)),
  stopPlay: ({ world, host, args: [did] }: NativeCall) => getCameras(world).find(did)?.stop(host),
  /** Starts the live picture again, maybe in another quality. */
  rePlay: withCamera((camera, { host, args: [link] }) => {
    if (!camera.faults.isFrozen) camera.change({ isSharp: link.sharpness === '1' })
    camera.play(host)
  }),
  /** Plays the phone's microphone on the camera; `stopTalk` ends that. */
  startTalk: storesSetting('isTalking', () => true),
  stopTalk: ({ world, args: [did] }: NativeCall) => {
    const camera = getCameras(world).find(did)
    if (camera) camera.settings['isTalking'] = false
  },
  /** Plays the camera's sound on the phone; `stopListen` ends that. The browser makes the sound itself. */
  startListen: withCamera(() => '0'),
  stopListen: () => '0',
  /** Turns the camera that the phone shows by one step. */
  devStartMove: ({ world, host, args: [direction] }: NativeCall) =>
    getCameras(world).findWatched(host)?.move(Number(direction)),
  /** Takes a photo of the live picture. */
  async snapshot({ world, host }: NativeCall) {
    if (getCameras(world).findWatched(host)?.faults.silent === 'snapshot') await world.clock.pause(times.silence)
    return '0'
  },
  /** Whether the picture is upside down. `isOverTurn` sets that. */
  getOverTurnStatus: withCamera(({ look }) => String(Number(look.isFlipped))),
  isOverTurn: withCamera(async (camera, { world, args: [, flipped] }) => {
    if (camera.faults.silent === 'flip') await world.clock.pause(times.silence)
    camera.change({ isFlipped: Boolean(flipped) })
    return '0'
  }),
  /** Takes the user's report about a problem. */
  sendFeedBackCMD: withCamera(() => '0'),
}

/** Fails if the phone has no room for another photo or clip. */
function checkSpace({ world }: NativeCall): void {
  if (getCameras(world).isPhoneFull) throw Object.assign(new Error('The phone is full.'), { code: '0' })
}

/** The phone's modules for cameras, sound and photos. */
const file: NativeFile = {
  CustomCameraModule: { ...pairing, ...live },
  ...partnerKit,
  PartnerView: partnerViews,
  /** Shows on the panel how the phone uses its microphone and loudspeaker. */
  Sound: {
    tell({ world, args }) {
      Object.assign(getCameras(world).sound, args[0])
      world.tell('panel', {})
    },
  },
  /** The phone's photos and clips. */
  Gallery: {
    findRoom: checkSpace,
    save(call) {
      const { world, args } = call
      checkSpace(call)
      getCameras(world).gallery.unshift(args[0] as Saved)
      world.tell('panel', {})
    },
  },
}
export default file
