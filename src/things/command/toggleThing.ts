import { mdnsPath } from '../../connectivity/lan/mdnsPath'
import { readParams } from '../changes/ofThing'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { commandThing, type CommandOptions } from './commandThing'
import { getChannel, whileBusy } from './onItsWay'

const last = new Map<string, Promise<unknown>>()
/** The cloud hears of a command over another road only a moment later: until then its record is the older one. */
const ended = new Map<string, number>()
const aMoment = 6000

/** Where a command says how several channels shall stand, it is made once the one before has ended. */
export function inTurn(thing: Thing, outlet: number, command: () => Promise<boolean>): Promise<boolean> {
  const { deviceid } = thing
  const before = last.get(deviceid)
  const done = whileBusy(thing, outlet, async () => {
    await before?.catch(() => undefined)
    // A channel that this phone has old news of would be set back.
    if (thing.protocol.sendsAllChannels && Date.now() - (ended.get(deviceid) ?? 0) > aMoment)
      await readParams(thing, ['switches'])
    return command()
  })
  last.set(deviceid, done)
  return done.finally(() => {
    ended.set(deviceid, Date.now())
    if (last.get(deviceid) === done) last.delete(deviceid)
  })
}

/** What the presses still on their way have asked for: the next one turns that over, not what is shown. */
const wishes = new Map<string, { isOn: boolean }>()

async function withWish(name: string, isOn: boolean, send: () => Promise<boolean>): Promise<boolean> {
  const wish = { isOn }
  wishes.set(name, wish)
  try {
    return await send()
  } finally {
    if (wishes.get(name) === wish) wishes.delete(name)
  }
}

/** Turns a thing over, or one channel of it. The state shown changes once the device has accepted. */
export function toggleThing(thing: Thing, outlet?: number, options?: CommandOptions): Promise<boolean> {
  const { protocol, deviceid } = thing
  const name = `${deviceid}/${getChannel(thing, outlet) ?? 'all'}`
  if (outlet === undefined) {
    const path = protocol.getToggleApi?.()
    const isOn: boolean = wishes.get(name)?.isOn ?? protocol.isOn!()
    return withWish(name, !isOn, () => commandThing(thing, protocol.toggle!(isOn), { path, ...options }))
  }
  const path = protocol.getToggleIndexApi?.(outlet) ?? mdnsPath.LAN_CONTROL_SWITCHES
  const isOn: boolean = wishes.get(name)?.isOn ?? protocol.indexOnSwitches!(outlet + 1)[outlet]!
  const toggle = () => commandThing(thing, protocol.toggleIndex!(outlet, isOn), { path, outlet, ...options })
  return withWish(name, !isOn, () =>
    protocol.lockObject?.hasEnableLock || protocol.sendsAllChannels ? inTurn(thing, outlet, toggle) : toggle(),
  )
}

/** Turns all channels of a thing on or off. */
export function turnAll(thing: Thing, on: boolean): Promise<boolean> {
  const size = DeviceHelper.getDeviceChannelNumber(thing)
  return commandThing(thing, thing.protocol.turnAll!(on, size), {
    path: mdnsPath.LAN_CONTROL_SWITCHES,
  })
}
