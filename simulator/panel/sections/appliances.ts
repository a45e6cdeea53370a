import { actions, button, row, type Section } from '../section'

/** The fault codes that the panel can set, by device type; 0 is no fault. */
const faults: Record<number, readonly number[]> = { 55: [0, 3, 8, 10], 176: [0, 26] }

/** Sets faults of robots and washing machines. */
const section: Section = {
  title: 'Appliances',
  order: 8,
  draw: ({ things, currentHome }, run) =>
    things
      .filter(({ home, uiid }) => home === currentHome && uiid in faults)
      .flatMap(({ id, name, uiid }) => [
        row(name),
        actions(
          ...faults[uiid]!.map((code) =>
            button(code ? `Fault ${code}` : 'Works again', () => run('applianceFault', { id, code })),
          ),
        ),
      ]),
}

export default section
