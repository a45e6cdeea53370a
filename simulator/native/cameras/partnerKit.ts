import { create } from 'qrcode'
import type { NativeCall, NativeFile } from '../../http/sim'
import { ofWorld } from '../../world/ofWorld'
import type { Params } from '../../world/types'
import type { World } from '../../world/World'
import { getAir } from '../wifi/Air'

// The simulated software of a partner's cameras (its kit), with accounts and a cloud of its own.

const hour = 3_600_000
/** The code that opens a camera's picture. */
const verifyCode = '1234'

/** A recording that a camera has made because of a movement. */
interface Alarm {
  id: string
  sn: string
  time: number
  seconds: number
  picture: string
}
/** What the partner's cloud stores for a camera. */
interface PartnerCamera {
  /** Phones that have entered the camera's code. */
  opened: Set<string>
  settings: Params
  alarms: Alarm[]
  isTalking: boolean
}

/** Draws a person at the door. */
const drawPerson = (tone: string, place: number): string =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 90"><rect width="160" height="90" fill="${tone}"/><rect x="62" y="18" width="36" height="62" rx="2" fill="#7a4b34"/><circle cx="${place}" cy="40" r="7" fill="#e9c7a5"/><rect x="${place - 8}" y="47" width="16" height="33" rx="7" fill="#2f5d8a"/></svg>`,
  )}`

const getCameras = ofWorld(() => new Map<string, PartnerCamera>())
/** What the partner's cloud stores for the camera with this serial number; at first some alarms and default settings. */
export function getPartnerCamera(world: World, sn: string): PartnerCamera {
  const cameras = getCameras(world)
  if (!cameras.has(sn)) {
    const now = world.clock.now()
    const alarms = [1, 2, 24, 25, 26].map((hours, place) => ({
      id: `${sn}-${place + 1}`,
      sn,
      time: now - hours * hour,
      seconds: 20,
      picture: drawPerson(place < 2 ? '#c9d8e2' : '#9fb0bd', 30 + place * 22),
    }))
    // "pir" is the motion sensor
    const settings = { mirrorEnable: 0, pirEnable: 1, pirLevel: 2, battery: 76, isEncrypt: 1 }
    cameras.set(sn, { opened: new Set(), settings, alarms, isTalking: false })
  }
  return cameras.get(sn)!
}

/** Wraps an operation of the kit: passes it the camera that the app names. */
const withCamera =
  (work: (camera: PartnerCamera, call: NativeCall) => unknown) =>
  (call: NativeCall): unknown =>
    work(getPartnerCamera(call.world, call.args[0]?.sn ?? call.args[0]), call)

/** Two cameras that report themselves as not added yet. */
export const newPartnerCameras = [
  { sn: 'MR-62-2001', deviceName: 'Carport camera', deviceId: 62_201, uuid: 'b2001', addStatus: 1, isBell: 0 },
  { sn: 'MR-62-2002', deviceName: 'Pond camera', deviceId: 62_202, uuid: 'b2002', addStatus: 1, isBell: 0 },
]
const answerTime = 1500
/** Functions that stop each phone's search. */
const searches = new Map<string, () => void>()
const endSearch = ({ host = '', world }: NativeCall) => {
  searches.get(host)?.()
  if (searches.delete(host)) world.tell('panel', {})
}
/** Whether a phone is still sending out the home Wi-Fi. */
export const isKitSearching = (): boolean => searches.size > 0

/** Reports the two new cameras one after the other, if the phone sends the right Wi-Fi password. */
function search(call: NativeCall): void {
  const { world, host = '', args } = call
  endSearch(call)
  if (getAir(world).faults.get('kit')) throw new Error('the kit refuses')
  const isRight = getAir(world).canJoinHome({ ssid: args[0], password: args[1] })
  const cancels = (isRight ? newPartnerCameras : []).map((camera, place) =>
    world.clock.after(answerTime * (place + 1), () =>
      world.tell('native', { event: 'onMeariSearchResult', payload: camera, host }),
    ),
  )
  searches.set(host, () => cancels.forEach((cancel) => cancel()))
}
/** How often each phone's code was read by a new camera. */
const readCounts = new Map<string, number>()
/** Returns the next new camera, as if it had read the code on the phone. */
async function findByCode({ world, host = '' }: NativeCall): Promise<unknown> {
  await world.clock.pause(answerTime)
  const place = readCounts.get(host) ?? 0
  readCounts.set(host, place + 1)
  return newPartnerCameras[place % newPartnerCameras.length]
}
/** Draws a QR code. */
function drawCode(text: string): string {
  const { data, size } = create(text).modules
  const cells = Array.from(data).flatMap((isDark, place) =>
    isDark ? `M${(place % size) + 2} ${Math.floor(place / size) + 2}h1v1h-1z` : [],
  )
  const side = size + 4
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${side} ${side}"><rect width="${side}" height="${side}" fill="#fff"/><path d="${cells.join('')}"/></svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}

/** The kit's operations, as the app calls them. */
export const partnerKit: NativeFile = {
  RNMeariKit: {
    /** Sends out the home Wi-Fi, and reports the new cameras that join it. */
    startSearchCamera: search,
    stopSearchCamera: endSearch,
    /** The picture of the code from which a new camera reads the home Wi-Fi. */
    getQrCodeImage: ({ args: [ssid, password] }) => drawCode(JSON.stringify({ s: ssid, p: password })),
    /** Waits for a new camera that has read the code on the phone. */
    startSearchQrDevice: findByCode,
    // operations on the partner's account, which isn't simulated
    initMeariSDK: () => undefined,
    loginWithUID: () => undefined,
    setLoginMsg: () => undefined,
    logout: () => undefined,
    loadAllDeviveByUser: () => [],
    /** The settings that the partner's cloud stores for a camera. */
    getDeviceSettingParams: withCamera(({ settings }) => settings),
    deleteMeariDevice: () => undefined,
    changedMeariName: () => undefined,
    /** Despite its name: opens the lock that holds a doorbell's battery. */
    closeBatteryLock: () => undefined,
    /** Sets the motion sensor of a camera; `setBellPirStatus` that of a doorbell. */
    setCameraPirStatus: withCamera(({ settings }, { args: [, pirEnable, pirLevel] }) =>
      Object.assign(settings, { pirEnable, pirLevel }),
    ),
    setBellPirStatus: withCamera(({ settings }, { args: [, pirEnable, pirLevel] }) =>
      Object.assign(settings, { pirEnable, pirLevel }),
    ),
    /** Mirrors the picture, or ends that. */
    setMirrorStatus: withCamera(({ settings }, { args: [, mirrorEnable] }) =>
      Object.assign(settings, { mirrorEnable }),
    ),
    getAlarmList: withCamera(({ alarms }, { args: [{ from, to }] }) =>
      alarms.filter(({ time }) => time >= from && time < to),
    ),
    deleteAlarmMsg: ({ world, args: [alarms] }) => {
      for (const { id, sn } of alarms as Alarm[]) {
        const camera = getPartnerCamera(world, sn)
        camera.alarms = camera.alarms.filter((alarm) => alarm.id !== id)
      }
    },
  },
}

/** Operations that the kit's own views use. */
export const partnerViews: NativeFile[string] = {
  /** Whether the camera shows its picture to this phone, and whether the picture is mirrored. */
  open: withCamera(({ opened, settings }, { host = '' }) => ({
    isOpen: opened.has(host),
    isMirrored: settings['mirrorEnable'] === 1,
  })),
  /** Opens the camera's picture for this phone if its code is right. */
  inputVerifyCode: withCamera(({ opened }, { host = '', args: [, code] }) => {
    if (code === verifyCode) opened.add(host)
    return opened.has(host)
  }),
  talk: withCamera((camera, { args: [, isTalking] }) => void (camera.isTalking = isTalking)),
}
