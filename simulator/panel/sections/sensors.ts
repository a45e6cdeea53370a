/*
 * Draws controls for the sensors, doors and buttons in the current home, picked by device type.
 * Each group filters the same list on its own, so a device shows up in every group that its type
 * fits. A press sends a command with the device's id, and the panel keeps no state of its own.
 */
import { buttons, doors, watched } from '../../devices/sensorTypes'
import { actions, button, row, type Section } from '../section'

/** A type that sleeps until its button is pressed. */
const sleepingType = 7014
/** Kinds of presses, by the number that a button reports. */
const presses = ['once', 'twice', 'long']

/** Triggers sensors, opens doors and presses buttons. */
const section: Section = {
  title: 'Sensors',
  order: 8,
  // Outlets are counted from 0 in commands but from 1 in labels. A device with two outlets gets
  // the rows "name, 1" and "name, 2" for outlets 0 and 1, and each row sends key 0, 1 or 2 for
  // once, twice or long.
  draw({ things, currentHome }, run) {
    const here = things.filter(({ home }) => home === currentHome)
    return [
      actions(
        ...here
          .filter(({ uiid }) => uiid in watched || doors.includes(uiid))
          .map(({ id, name }) => button(name, () => run('sense', { id }))),
      ),
      ...here
        .filter(({ uiid }) => uiid === 233)
        .flatMap(({ id, name }) => [
          row(name),
          actions(
            button('Ring', () => run('ring', { id })),
            button('Raise an alarm', () => run('ring', { id, accessory: 'a3' })),
            button('Another phone deletes the quiet times', () => run('deleteSlots', { id })),
          ),
        ]),
      ...here
        .filter(({ uiid }) => uiid === sleepingType)
        .flatMap(({ id, name }) => [row(name), actions(button('Press its button', () => run('wakeSensor', { id })))]),
      ...here
        .filter(({ uiid }) => uiid in buttons)
        .flatMap(({ id, name, uiid }) =>
          Array.from({ length: buttons[uiid]! }, (_, outlet) => [
            row(`${name}, ${outlet + 1}`),
            actions(...presses.map((press, key) => button(press, () => run('pressButton', { id, outlet, key })))),
          ]).flat(),
        ),
    ]
  },
}

export default section
