/*
 * Reads the members of the world objects, runs the start functions of the app, and reads them
 * again under the same names. A function that is still the identical one was not replaced, so its
 * name ends up in the result. That result must equal `later` exactly: a new port that is left
 * unfilled fails the test, and so does an exception that gets filled after all.
 */
import { expect, it } from 'vitest'
import { bluetoothWorld } from '../connectivity/bluetooth/bluetoothWorld'
import { lanWorld } from '../connectivity/lan/lanWorld'
import { matterWorld } from '../connectivity/matter/matterWorld'
import { operatorWorld } from '../connectivity/operator/operatorWorld'
import { accountPorts } from '../features/account/shared/ports'
import { helperWorld } from '../things/model/DeviceHelper'
import { storeWorld } from '../things/model/storeWorld'
import { thingWorld } from '../things/model/thingWorld'
import { world } from '../things/protocol/world'
import { startTimers } from '../things/timers/startTimers'
import { timerPort } from '../things/timers/TimerData'
import { bootstrap } from './bootstrap'
import { connectHomeTransports } from './homeTransports'
import { connectNearTransports } from './nearTransports'

/** Not filled by `bootstrap`: the watch module does it when it starts. */
const later = ['thingWorld.changeByWatch']
/** The functions that folders need from others that they can't import. Until `bootstrap` hands them in, each has a harmless default. */
const worlds: Record<string, Record<string, unknown>> = {
  accountPorts,
  bluetoothWorld,
  helperWorld,
  lanWorld,
  matterWorld,
  operatorWorld,
  storeWorld,
  thingWorld,
  timerPort,
  world: world as unknown as Record<string, unknown>,
}
/**
 * Reads the members anew on each call and names them like `lanWorld.getThings`.
 */
const readWires = () =>
  Object.entries(worlds).flatMap(([name, members]) =>
    Object.entries(members).map(([member, value]) => ({ name: `${name}.${member}`, value })),
  )

it('the start of the app fills every function that a folder needs from one that it can’t import', () => {
  // Must come before `bootstrap`, which changes the world objects in place.
  const declared = readWires()
  bootstrap()
  // The app loads these two behind dynamic imports, so the test connects them itself.
  connectHomeTransports()
  connectNearTransports()
  startTimers()()
  const now = new Map(readWires().map(({ name, value }) => [name, value]))
  // Members that aren't functions are left out, whether they changed or not.
  const isLeft = ({ name, value }: (typeof declared)[number]) => now.get(name) === value && typeof value === 'function'
  expect(declared.filter(isLeft).map(({ name }) => name)).toEqual(later)
})
