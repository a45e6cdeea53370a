/*
 * Compares the app's sensor templates with the simulator's devices. One thing is made of each
 * template, the sensors and buttons among them are kept, and the types without a proper
 * counterpart in the simulator are listed.
 */
import { expect, test } from 'vitest'
import file from '../simulator/devices/watch'
import { buttons, watched } from '../simulator/devices/sensorTypes'
import sensors from '../src/families/sensors/templates'
import { ZIGBEE_SCENE_SWITCH_PROTOCAL } from '../src/families/sensors/zigbee/protocol'
import { aHome } from '../src/things/kits/aHome'
import type { Thing } from '../src/things/model/Thing'
import { stateOf } from '../src/things/protocol/stateOf'

test('each type of sensor and button behind a hub is in a simulated home, and reports what the app reads', () => {
  const standing = new Set([...file.things!, ...file.showroom!.things].map(({ uiid }) => uiid))
  const { things } = aHome(sensors, ...sensors.map(({ uiid }) => ({ uiid })))
  const isButton = (thing: Thing) => Boolean(stateOf(thing, ZIGBEE_SCENE_SWITCH_PROTOCAL))
  const known = things.filter((thing) => thing.template.sensor || isButton(thing))
  // Having a device of the type isn't enough: a sensor must also be watched as the same kind, and
  // a button must have as many keys as the template's size.
  const isSimulated = ({ uiid, template: { sensor, device } }: Thing) =>
    standing.has(uiid) && (sensor ? watched[uiid] === sensor : buttons[uiid] === device.size)
  // Without this, a filter that found nothing would let the next expectation pass.
  expect(known.length).toBeGreaterThan(10)
  expect(known.filter((thing) => !isSimulated(thing)).map(({ uiid }) => uiid)).toEqual([])
})
