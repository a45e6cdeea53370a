/*
 * Draws one row for each room of the current home that has a climate device, with buttons that
 * shift its readings, and below them switches for the windows and the history. The readings come
 * from the panel state, but the two switches live in module variables, which last between draws
 * and start afresh when the page is loaded.
 */
import { isClimateType, readRoom } from '../climateState'
import { actions, button, row, type Section, toggle } from '../section'

/** What the user has chosen on the panel: whether the cloud has a history, and whether windows are open. */
let hasHistory = true
let hasOpenWindow = false

/** Changes the temperature and humidity of the current home's rooms, and what thermostats depend on. */
const section: Section = {
  title: 'Temperature',
  order: 7,
  draw({ things, currentHome }, run) {
    const here = things.filter(({ home, uiid }) => home === currentHome && isClimateType(uiid))
    const rooms = [...new Set(here.map(({ room }) => room))]
    // Sends only the reading that a button changes, as an absolute value based on the last draw.
    // Humidity stays within 0 and 100, so “−5 %” at 3 % sends 0; temperature has no limit here.
    const set = (room: string, readings: object) => run('roomClimate', { home: currentHome, room, ...readings })
    return [
      ...rooms.flatMap((room) => {
        const { temperature, humidity } = readRoom(here.filter((thing) => thing.room === room))
        return [
          row(`${room || 'No room'}: ${temperature} ℃, ${humidity} %`),
          actions(
            button('−1 ℃', () => set(room, { temperature: temperature - 1 })),
            button('+1 ℃', () => set(room, { temperature: temperature + 1 })),
            button('−5 %', () => set(room, { humidity: Math.max(0, humidity - 5) })),
            button('+5 %', () => set(room, { humidity: Math.min(100, humidity + 5) })),
          ),
        ]
      }),
      row(
        'The windows are open',
        toggle('The windows are open', hasOpenWindow, () => {
          // Flipped before the command goes out, so that the command carries the new value.
          hasOpenWindow = !hasOpenWindow
          return run('window', { home: currentHome, isOpen: hasOpenWindow })
        }),
      ),
      row(
        'The cloud has a history',
        toggle('The cloud has a history', hasHistory, () => {
          hasHistory = !hasHistory
          return run('climateHistory', { isKept: hasHistory })
        }),
      ),
      actions(
        button('Refuse what follows inching off', () => run('refuseAfterInching')),
        button('Another phone changes the rules', () => run('changeRules')),
      ),
    ]
  },
}

export default section
