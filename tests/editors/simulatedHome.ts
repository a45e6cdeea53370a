import { act } from '@testing-library/react'
import { onTestFinished, vi } from 'vitest'
import { runAction } from '../../simulator/devices/timers'
import { World } from '../../simulator/world/World'
import { ThingHttp } from '../../src/connectivity/devices/ThingHttp'
import { WsManager } from '../../src/connectivity/socket/WsManager'
import { readOn } from '../../src/things/cards/state'
import { aHome, type Item } from '../../src/things/kits/aHome'
import type { Thing } from '../../src/things/model/Thing'
import type { Params } from '../../src/things/templates/template'
import { startTimers } from '../../src/things/timers/startTimers'
import { deviceFiles, readKinds } from '../simulatedTypes'
import { rows } from '../typeRows'

const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T

/** The work modes in which a device type is tested, if it can be wired in more than one way. */
const workModes: Record<number, number[]> = { 126: [1, 2, 3], 165: [1, 2, 3], 211: [1, 2] }
/** Lists all types that can have timers, in the state that the simulated home gives them, but without timers. */
export function getTypesWithTimers(): Item[] {
  const kinds = readKinds()
  return rows
    .filter(({ uiid, default: template }) => uiid < 1_000_000 && template.timerTemplate)
    .flatMap(({ uiid }) => {
      const { params, tags } = kinds.get(uiid) ?? {}
      return (workModes[uiid] ?? [undefined]).map((workMode) => ({
        uiid,
        params: { ...params, timers: [], ...(workMode && { workMode, initSetting: 1, calibState: true }) },
        tags: { ...tags, disable_timers: [] },
      }))
    })
}

const isMotor = ({ protocol, template }: Thing) =>
  protocol.work === 'motor' || 'drive' in protocol || Boolean(template.getClosed)
/** Returns a device's state as its own page shows it, as one text. */
export function readState(thing: Thing): string {
  const { protocol, template } = thing
  const places = ['percentageControl', 'currLocation'].map((key) => protocol.getReported(key) as unknown)
  return JSON.stringify([readOn(thing), protocol.indexOnSwitches?.(template.device.size), ...places])
}

/** Creates a home of the app whose devices are simulated: they carry out commands and store their timers. */
export function aSimulatedHome(...items: Item[]) {
  const world = new World()
  for (const behaviour of deviceFiles.flatMap(({ behaviours = [] }) => behaviours)) world.learn(behaviour)
  const account = world.addAccount({ region: 'us', countryCode: '+1', email: 'a@orvane.test' })
  const [home] = world.getHomes(account)
  const find = ({ deviceid }: Pick<Thing, 'deviceid'>) => world.findThing(deviceid)!

  const spies = [
    vi.spyOn(WsManager, 'send').mockImplementation((request, handler) => {
      const { deviceid, params } = copy(request.data) as Params
      void Promise.resolve().then(() => handler.handle(world.command(find({ deviceid }), params) as never))
    }),
    vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async ({ thingList }) => ({
      thingList: thingList.map(({ id }) => ({ itemType: 1, itemData: copy(find({ deviceid: id }).itemData) })),
    })),
    vi.spyOn(ThingHttp, 'saveTags').mockImplementation(async ({ deviceid }, data) => {
      Object.assign(find({ deviceid }).itemData['tags'], copy(data!['tags']))
      return { error: 0 }
    }),
  ]
  const { things } = aHome(rows, ...items)
  for (const [place, { uiid, params = {}, tags = {} }] of items.entries()) {
    const { deviceid, name } = things[place]!
    world.addThing(home!, { deviceid, name, uiid, params, tags: tags as Params })
  }
  world.listen((event, { thing, params }) => {
    const own = event === 'change' && things.find(({ deviceid }) => deviceid === thing.itemData['deviceid'])
    if (own) act(() => own.updateParams(copy(params), 'updateFromDevice'))
  })
  const stop = startTimers()
  onTestFinished(() => {
    stop()
    world.clock.stop()
    for (const spy of spies) spy.mockRestore()
  })
  /** Lets a device carry out the action of a timer. Motors get the time that they need. */
  const runTimerAction = (thing: Thing, action: Params) => {
    runAction(world, find(thing), action)
    if (isMotor(thing)) world.clock.step(20_000)
  }
  return { world, things, obey: runTimerAction }
}
