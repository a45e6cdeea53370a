import type { PanelState } from '../commands'
import { make, row, type Run, type Section, select, toggle } from '../section'

type Thing = PanelState['things'][number]
interface Channel {
  outlet: number
  switch: string
}

/** Params that turn devices on and off. Of each device the first one that it has is used. */
const keys = ['switch', 'state', 'power', 'mainSwitch', 'fan', 'motion', 'human', 'lock', 'water', 'smoke']
/** What a toggle changes each value to. */
const opposites = new Map<unknown, unknown>([
  ['on', 'off'],
  ['off', 'on'],
  [true, false],
  [false, true],
  [1, 0],
  [0, 1],
])
const isOn = (value: unknown): boolean => value === 'on' || value === true || value === 1

/** Creates the panel’s toggles for a device: one for each channel, or a single one. */
function drawSwitches({ id, name, online, params }: Thing, run: Run): HTMLElement[] {
  const createToggle = (label: string, value: unknown, turn: (next: unknown) => object) =>
    toggle(label, isOn(value), () => run('report', { id, params: turn(opposites.get(value)) }), !online)
  const channels = params['switches'] as Channel[] | undefined
  if (channels)
    return channels
      .slice(0, 4)
      .map(({ outlet, switch: state }) =>
        createToggle(`${name}, channel ${outlet + 1}`, state, (next) => ({ switches: [{ outlet, switch: next }] })),
      )
  const key = keys.find((one) => opposites.has(params[one]))
  return key ? [createToggle(name, params[key], (next) => ({ [key]: next }))] : []
}

/** Creates a device’s line on the panel: its name, its toggles, and the button that takes it offline. */
function drawThing(thing: Thing, run: Run): HTMLElement {
  const { id, name, online } = thing
  const connect = make('button', {
    className: 'online',
    textContent: online ? 'Online' : 'Offline',
    title: online ? 'Take it offline' : 'Bring it online',
    onclick: () => run('online', { id, online: !online }),
  })
  const line = row(name, ...drawSwitches(thing, run), connect)
  if (!online) line.classList.add('offline')
  return line
}

/** The home chosen on the panel, until the phone shows another one. */
let chosenHomeId: string | undefined
/** The home that the phone showed last. */
let lastPhoneHomeId: string | undefined
/** Lists the homes with devices, and the one that the phone shows. */
const findFilled = ({ homes, things, currentHome }: PanelState) =>
  homes.filter(({ id }) => id === currentHome || things.some(({ home }) => home === id))
/** Finds the home that "Devices" shows. Before a user has signed in it is the first one. */
export function findShownHome(state: PanelState): PanelState['homes'][number] | undefined {
  const filled = findFilled(state)
  if (state.currentHome !== lastPhoneHomeId) {
    chosenHomeId = undefined
    lastPhoneHomeId = state.currentHome
  }
  return filled.find(({ id }) => id === (chosenHomeId ?? state.currentHome)) ?? filled[0]
}

/** The panel’s part that switches the devices of a home as if by hand, and takes them offline. */
const section: Section = {
  title: 'Devices',
  order: 1,
  draw(state, run) {
    const { things } = state
    const shown = findShownHome(state)
    const choice = select('Home', findFilled(state), shown?.id, (id) => {
      chosenHomeId = id
      return run('state')
    })
    const groups = [...(shown?.rooms ?? []), ''].flatMap((room) => {
      const own = things.filter((thing) => thing.home === shown?.id && thing.room === room)
      return own.length ? [make('h3', {}, room || 'No room'), ...own.map((thing) => drawThing(thing, run))] : []
    })
    return [choice, make('div', { className: 'things' }, ...groups)]
  },
}

export default section
