import type { DeviceFile } from '../createWorld'
import { type CameraFaults, getCameras } from '../native/cameras/Camera'
import { getLines, type LineFaults } from '../native/cameras/lines'
import { panelCommands } from '../panel/commands'
import type { Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'
import { planSubDevices, toSubDevices } from './hubs'

// Cameras that phones reach directly, and those of partners.

/** The direction for `Camera.move` by that of the cloud: 1 left, 2 right, 3 up, 4 down. */
const directions: Record<number, number> = { 1: 2, 2: 3, 3: 1, 4: 4 }

/** Carries out a command to a camera that phones reach directly, by its number. */
const controlCamera: NonNullable<Behaviour['update']> = (params, thing, world) => {
  const camera = getCameras(world).findByThing(thing)
  const { startRecord, cam_pan_direction: direction, cam_pan_degrees: _, NO_SAVE_DB: __, ...state } = params
  if (startRecord) camera?.recordings.unshift({ event: startRecord.event, time: world.clock.now() })
  if (direction) camera?.move(directions[direction]!)
  return state
}

/** Carries out a command to a camera that connects over WebRTC. */
const controlWebRTCCamera: NonNullable<Behaviour['update']> = (params, thing, world) => {
  const lines = getLines(world)
  const { cam_pan_direction: direction, velocity: _, ...state } = params
  if (direction !== undefined) lines.turn(thing, direction)
  if ('speakOn' in state && !lines.getFaults(thing).mayMute) return { error: 403 }
  return state
}

/** Params of a camera that phones reach directly. */
const createParams = (did: string, model = 'CAM-1'): Params => ({
  partnerDevice: { ezVedioSerial: did, p2pPasswd: `p2p-${did.slice(-5)}`, partnerInfo: { model } },
  infraredSetting: 0,
  romVersion: '1.4.2',
})

const things: ThingPlan[] = [
  {
    name: 'Front door camera',
    uiid: 87,
    isSupportGroup: false,
    room: 'Porch',
    params: { ...createParams('ORVN-300187-FRONT'), batteryinfo: { battery: 83 } },
  },
  ...['Garden gate camera', 'Garage camera', 'Cellar camera'].map((name, place) => ({
    name,
    uiid: 87,
    isSupportGroup: false,
    room: 'Porch',
    online: name !== 'Cellar camera',
    params: createParams(`ORVN-30${place + 1}587-YARDS`),
  })),
  {
    name: 'Old phone',
    uiid: 65,
    isSupportGroup: false,
    room: 'Porch',
    params: { torch: 0, motion_detect: 2, battery: 49, sharpness: 0, speakOn: true, rotate: 0, screenFlip: 0 },
  },
  {
    name: 'Porch tablet',
    uiid: 223,
    isSupportGroup: false,
    room: 'Porch',
    params: { battery: 30, lens_facing: 'front' },
  },
]

/** Ids of the hubs with cameras behind them. */
const ids = { hub: '10009a4204', gateway: '10009a0170' }
const hubCameras = planSubDevices(ids.hub, 'Cameras', [
  'Yard camera',
  217,
  { rtspUserName: 'yard', rtspPassword: 'rtsp-7204', ip: '192.168.1.82', battery: 71, speakOn: true, torch: 0 },
])
const gatewayCameras = planSubDevices(
  ids.gateway,
  'Cameras',
  ['Barn camera', 171, { speakOn: true }],
  ['Stable camera', 171, createParams('ORVN-300171-STABL')],
).map((plan, place) => (place ? { ...plan, denyFeatures: ['WEBRTC_CONNECTION'] } : plan))

/** The partner's record of a camera. */
const partnerInfo = { sn: 'MR-62-0001', deviceId: 62_001, uuid: 'a3f0c862', addStatus: 1, isBell: 0 }
/** Cameras for the demo account's home "Workbench". */
const workbench: ThingPlan[] = [
  {
    name: 'Neighbour’s camera',
    uiid: 87,
    isSupportGroup: false,
    room: 'Cameras',
    sharedBy: { nickname: 'Mia', permit: 15 },
    params: createParams('ORVN-300287-SHARE'),
  },
  {
    name: 'Gate camera',
    uiid: 224,
    isSupportGroup: false,
    room: 'Cameras',
    params: createParams('ORVN-300224-GATES', 'CAM-B'),
    tags: {
      qx_button_config: [
        { id: 0, iconIndex: 2, name: 'Open' },
        { id: 1, iconIndex: 4, name: 'Stop' },
      ],
    },
  },
  {
    name: 'Garden camera',
    uiid: 62,
    isSupportGroup: false,
    room: 'Cameras',
    params: { partnerDevice: { partnerInfo: [{ partnerInfo }] } },
  },
  {
    name: 'Old camera',
    uiid: 35,
    isSupportGroup: false,
    room: 'Cameras',
    params: {
      partnerDevice: {
        ezVedioSerial: 'C12345678',
        partnerInfo: { ezToken: 'token', ezVedioName: 'Old', ezCameraNo: 1 },
      },
    },
  },
]

workbench.push(
  {
    name: 'Cabin doorbell',
    uiid: 62,
    isSupportGroup: false,
    room: 'Cameras',
    params: { partnerDevice: { partnerInfo: [{ partnerInfo: { ...partnerInfo, sn: 'MR-62-0002', isBell: 1 } }] } },
  },
  { name: 'Yard hub', uiid: 204, room: 'Cameras', deviceid: ids.hub, params: { subDevices: toSubDevices(hubCameras) } },
  ...hubCameras,
  {
    name: 'Camera gateway',
    uiid: 170,
    isSupportGroup: false,
    room: 'Cameras',
    deviceid: ids.gateway,
    params: { subDevices: toSubDevices(gatewayCameras), subDevMaxNum: 8 },
  },
  ...gatewayCameras,
  { name: 'Attic tablet', uiid: 223, isSupportGroup: false, room: 'Cameras', online: false },
)

/** Wraps a command of the panel: passes it the device that the panel names. */
const withThing =
  (work: (world: World, thing: SimThing, fields: Params) => unknown) => (world: World, fields: Params) => {
    const thing = world.findThing(fields['id'])
    if (thing) work(world, thing, fields)
    world.tell('panel', {})
  }
const findCamera = (world: World, thing: SimThing) => getCameras(world).findByThing(thing)
Object.assign(panelCommands, {
  /** A person walks past the camera. */
  passBy: withThing((world, thing) => world.report(thing, { moveTrigger: 1 })),
  /** Sets what goes wrong with a camera that phones reach directly. */
  cameraFaults: withThing((world, thing, { id: _, ...faults }) =>
    findCamera(world, thing)?.setFaults(faults as CameraFaults),
  ),
  /** Interrupts the connection of a camera that phones reach directly. */
  cutCamera: withThing((world, thing, { seconds }) => findCamera(world, thing)?.cut(seconds * 1000)),
  /** Changes the state of a camera’s memory card. */
  cameraCard: withThing((world, thing, { state }) => {
    const camera = findCamera(world, thing)
    if (camera) camera.settings['cardState'] = state
  }),
  /** Sets what goes wrong with a camera that connects over WebRTC. */
  lineFaults: withThing((world, thing, { id: _, ...faults }) => getLines(world).setFaults(thing, faults as LineFaults)),
  /** Ends the live connections of a camera. */
  takeLine: withThing((world, thing) => getLines(world).closeAll(thing)),
  /** All live connections of the phones report that they are interrupted. */
  cutLines: (world: World, { seconds }: Params) =>
    world.tell('native', { event: 'cutLines', payload: { milliseconds: seconds * 1000 } }),
  /** Lets a tablet send the phone a message during a call, such as "CallAnswered". */
  sayOnLine: withThing((world, thing, { text }) => getLines(world).send(thing, text)),
  /** Fills the phone’s storage, so that nothing more can be recorded, or frees it. */
  fillPhone(world: World, { isFull }: Params) {
    getCameras(world).isPhoneFull = Boolean(isFull)
    world.tell('panel', {})
  },
})

/** Cameras of all kinds, and how they carry out commands. */
const file: DeviceFile = {
  workbench: { things: workbench },
  behaviours: [
    ...[87, 224].map((uiid) => ({ uiid, update: controlCamera })),
    ...[65, 171, 217].map((uiid) => ({ uiid, update: controlWebRTCCamera })),
  ],
  things,
}
export default file
