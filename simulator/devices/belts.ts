import type { DeviceFile } from '../createWorld'
import type { Params, SimThing, ThingPlan } from '../world/types'
import type { Behaviour } from '../world/World'

/** The state of a new LED strip. */
const stripState: Params = {
  switch: 'on',
  mode: 25,
  bright: 80,
  colorR: 255,
  colorG: 90,
  colorB: 40,
  colorTemp: 30,
  ssid: 'Orvane Home',
  lineSequence: 'RGB',
}

/** A bedside light with a clock. It stores all its timers, also disabled ones, and reports them when it is asked. */
const clockLight: Behaviour = {
  uiid: 201,
  params: {
    switch: 'on',
    bright: 60,
    colorTemp: 35,
    clockSwitch: 'on',
    mosquitoSwitch: 'off',
    enableDelay: 0,
    delayOff: 30,
    ssid: 'Orvane Home',
  },
  update(params, thing, world) {
    const timers: Params[] = thing.itemData['params'].timers ?? []
    const { cmd, delTimer, ...rest } = params
    if (cmd === 'getTimers') {
      setTimeout(() => world.report(thing, { timers: getTimers(thing) }), 20)
      return {}
    }
    if (delTimer) return { timers: timers.filter(({ mId }) => mId !== delTimer) }
    if (!rest['timers']) return rest
    const [written] = rest['timers'] as Params[]
    return { ...rest, timers: [...timers.filter(({ mId }) => mId !== written!['mId']), written!] }
  },
}
const getTimers = ({ itemData }: SimThing): Params[] => itemData['params'].timers ?? []

/** A repeating timer of the clock light; `at` is a cron expression. */
const createTimer = (mId: string, at: string, enabled: number, state: string): Params => ({
  mId,
  type: 'repeat',
  tessaly_timer_type: 'repeat',
  at,
  enabled,
  do: { switch: state },
})

type Color = [r: number, g: number, b: number]
/** A scene that the user has made for a strip. `diyMode`: 0 flashes, 1 breathes, 2 fades, 3 pulses. */
const createScene = (name: string, diyMode: number, ...diyRGB: Color[]): Params => ({
  name,
  diySpeed: 50,
  diyBright: 70,
  diyMode,
  diyRGB,
  id: 1700000000000 + name.length * 1000 + diyMode,
})
const [coral, amber, mint, sky, violet, rose]: Color[] = [
  [255, 94, 72],
  [255, 190, 12],
  [64, 224, 170],
  [60, 140, 255],
  [150, 80, 255],
  [255, 0, 110],
]
/** A scene as an old app has stored it: without mode and id. */
const { diyMode: _, id: __, ...unfinished } = createScene('From an old app', 0, coral!, sky!)
/** The scenes stored in the tags of a strip; the last one lacks fields. */
const diySceneArr = [
  createScene('Sunset', 2, amber!, coral!, violet!),
  createScene('Lagoon', 1, mint!, sky!),
  createScene('Film night', 2, violet!, [30, 30, 120]),
  createScene('Disco', 0, rose!, amber!, sky!, mint!),
  createScene('Heartbeat', 3, rose!, coral!),
  createScene('Northern lights', 2, mint!, violet!, sky!),
  createScene('Candy', 1, rose!, mint!),
  unfinished,
]

const room = 'Light belts'
const pair = ['Shelf, upper', 'Shelf, lower']
const withoutWifi: ThingPlan = {
  name: 'Belt without Wi-Fi',
  uiid: 137,
  room,
  online: false,
  extra: { isLocal: true },
  params: { mode: 1, ssid: '' },
}

const file: DeviceFile = {
  behaviours: [...[137, 159, 173].map((uiid) => ({ uiid, params: stripState })), clockLight],
  things: [{ name: 'Television light', uiid: 173, room: 'Living room' }],
  showroom: {
    things: [
      { name: 'Belt with own scenes', uiid: 137, room, params: { mode: 12 }, tags: { diySceneArr } },
      withoutWifi,
      { name: 'Belt, first series', uiid: 137, room, params: { mode: 1 }, extra: { model: 'SIM-137-1' } },
      { name: 'Belt, two ends', uiid: 159, room, params: { mode: 2 } },
      ...pair.map((name) => ({ name, uiid: 173, room })),
      {
        name: 'Clock light',
        uiid: 201,
        room,
        extra: { reportsFirst: true },
        params: {
          timers: [createTimer('clock-1', '0 19 * * *', 1, 'on'), createTimer('clock-2', '30 22 * * *', 0, 'off')],
        },
      },
    ],
    groups: [{ name: 'Shelf', room, members: pair, params: stripState }],
  },
}
export default file
