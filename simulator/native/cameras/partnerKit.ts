import type { NativeCall, NativeFile } from '../../http/sim'
import type { Params } from '../../world/types'
import type { World } from '../../world/World'

// The kit of a partner's cameras, with an account and a cloud of its own.

const hour = 3_600_000
const verifyCode = '1234'

interface Alarm {
  id: string
  sn: string
  time: number
  seconds: number
  picture: string
}
interface PartnerCamera {
  /** Phones that have given the camera's code. */
  opened: Set<string>
  settings: Params
  alarms: Alarm[]
  isTalking: boolean
}

/** Somebody before the door. */
const picture = (tone: string, place: number): string =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 90"><rect width="160" height="90" fill="${tone}"/><rect x="62" y="18" width="36" height="62" rx="2" fill="#7a4b34"/><circle cx="${place}" cy="40" r="7" fill="#e9c7a5"/><rect x="${place - 8}" y="47" width="16" height="33" rx="7" fill="#2f5d8a"/></svg>`,
  )}`

const kits = new WeakMap<World, Map<string, PartnerCamera>>()
export function getPartnerCamera(world: World, sn: string): PartnerCamera {
  if (!kits.has(world)) kits.set(world, new Map())
  const cameras = kits.get(world)!
  if (!cameras.has(sn)) {
    const now = world.clock.now()
    const alarms = [1, 2, 24, 25, 26].map((hours, place) => ({
      id: `${sn}-${place + 1}`,
      sn,
      time: now - hours * hour,
      seconds: 20,
      picture: picture(place < 2 ? '#c9d8e2' : '#9fb0bd', 30 + place * 22),
    }))
    const settings = { mirrorEnable: 0, pirEnable: 1, pirLevel: 2, battery: 76, isEncrypt: 1 }
    cameras.set(sn, { opened: new Set(), settings, alarms, isTalking: false })
  }
  return cameras.get(sn)!
}

const withCamera =
  (work: (camera: PartnerCamera, call: NativeCall) => unknown) =>
  (call: NativeCall): unknown =>
    work(getPartnerCamera(call.world, call.args[0]?.sn ?? call.args[0]), call)

export const partnerKit: NativeFile = {
  RNMeariKit: {
    initMeariSDK: () => undefined,
    loginWithUID: () => undefined,
    setLoginMsg: () => undefined,
    logout: () => undefined,
    loadAllDeviveByUser: () => [],
    getDeviceSettingParams: withCamera(({ settings }) => settings),
    deleteMeariDevice: () => undefined,
    changedMeariName: () => undefined,
    closeBatteryLock: () => undefined,
    setCameraPirStatus: withCamera(({ settings }, { args: [, pirEnable, pirLevel] }) =>
      Object.assign(settings, { pirEnable, pirLevel }),
    ),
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

/** What the kit's views ask of their camera. */
export const partnerViews: NativeFile[string] = {
  /** Whether it shows its picture to this phone. */
  open: withCamera(({ opened }, { host = '' }) => opened.has(host)),
  inputVerifyCode: withCamera(({ opened }, { host = '', args: [, code] }) => {
    if (code === verifyCode) opened.add(host)
    return opened.has(host)
  }),
  talk: withCamera((camera, { args: [, isTalking] }) => void (camera.isTalking = isTalking)),
}
