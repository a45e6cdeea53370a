import type { DeviceFile } from '../createWorld'
import { type CameraFaults, getCameras } from '../native/cameras/Camera'
import { panelCommands } from '../panel/commands'
import type { Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour, World } from '../world/World'

// Cameras that phones reach directly, and those of partners.

/** Of the cloud's commands: 1 left, 2 right, 3 up, 4 down. */
const directions: Record<number, number> = { 1: 2, 2: 3, 3: 1, 4: 4 }

const act: NonNullable<Behaviour['update']> = (params, thing, world) => {
  const camera = getCameras(world).findByThing(thing)
  const { startRecord, cam_pan_direction: direction, cam_pan_degrees: _, NO_SAVE_DB: __, ...state } = params
  if (startRecord) camera?.recordings.unshift({ event: startRecord.event, time: world.clock.now() })
  if (direction) camera?.move(directions[direction]!)
  return state
}

const link = (did: string, model = 'CAM-1'): Params => ({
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
    params: { ...link('ORVN-300187-FRONT'), batteryinfo: { battery: 83 } },
  },
]
const partnerInfo = { sn: 'MR-62-0001', deviceId: 62_001, uuid: 'a3f0c862', addStatus: 1, isBell: 0 }
export const workbench: ThingPlan[] = [
  {
    name: 'Neighbour’s camera',
    uiid: 87,
    isSupportGroup: false,
    room: 'Cameras',
    sharedBy: { nickname: 'Mia', permit: 15 },
    params: link('ORVN-300287-SHARE'),
  },
  {
    name: 'Gate camera',
    uiid: 224,
    isSupportGroup: false,
    room: 'Cameras',
    params: link('ORVN-300224-GATES', 'CAM-B'),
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

const withCamera =
  (work: (world: World, thing: SimThing, fields: Params) => unknown) => (world: World, fields: Params) => {
    const thing = world.findThing(fields['id'])
    if (thing) work(world, thing, fields)
    world.tell('panel', {})
  }
const cameraOf = (world: World, thing: SimThing) => getCameras(world).findByThing(thing)
Object.assign(panelCommands, {
  /** Somebody walks past the camera. */
  passBy: withCamera((world, thing) => world.report(thing, { moveTrigger: 1 })),
  cameraFaults: withCamera((world, thing, { id: _, ...faults }) =>
    cameraOf(world, thing)?.setFaults(faults as CameraFaults),
  ),
  cutCamera: withCamera((world, thing, { seconds }) => cameraOf(world, thing)?.cut(seconds * 1000)),
  cameraCard: withCamera((world, thing, { state }) => {
    const camera = cameraOf(world, thing)
    if (camera) camera.settings['cardState'] = state
  }),
  fillPhone(world: World, { isFull }: Params) {
    getCameras(world).isPhoneFull = Boolean(isFull)
    world.tell('panel', {})
  },
})

const file: DeviceFile = {
  behaviours: [87, 224].map((uiid) => ({ uiid, update: act })),
  things,
}
export default file
