import { actions, button, choice, row, type Section } from '../section'

/** Types of appliances that can refuse a command, and those of them with a tank of water. */
const appliances = [151, 80, 93, 19, 25, 46, 105, 175, 178]
const tanks = [19, 25]
/** The error codes with which an appliance can refuse. */
const refusals = { 4101: 'out of reach', 4102: 'busy', 4103: 'other mode' }
/** Heaters with a tank report a number, gas heaters a text. */
const heaterFaults: [name: string, code: number | string][] = [
  ['None', 0],
  ['4', 4],
  ['3', 3],
  ['“E3”', 'E3'],
]

/** Fills and empties tanks, and lets heaters fail. */
const section: Section = {
  title: 'Air and water',
  order: 9,
  draw({ things, currentHome }, run) {
    const here = things.filter(({ home, uiid }) => home === currentHome && appliances.includes(uiid))
    if (!here.length) return []
    return [
      ...here
        .filter(({ uiid }) => tanks.includes(uiid))
        .flatMap(({ id, name }) => [
          row(name),
          actions(
            button('Fill the tank', () => run('tank', { id, isFull: true })),
            button('Pour it out', () => run('tank', { id, isFull: false })),
          ),
        ]),
      ...here
        .filter(({ uiid }) => uiid === 175)
        .flatMap(({ id, name, params }) => [
          row(`${name}: fault`),
          actions(
            ...heaterFaults.map(([text, code]) =>
              button(text, () => run('report', { id, params: { error_code: code } }), params['error_code'] === code),
            ),
          ),
        ]),
      choice('Refuse the next command', refusals, undefined, (error) =>
        run('refuseAppliance', { error: Number(error) }),
      ),
    ]
  },
}

export default section
