import { actions, button, choice, row, type Section, toggle } from '../section'

const cards = { 0: 'fine', 1: 'none', 2: '2', 3: '3', 4: 'formats' }
const silences = { '': 'nothing', snapshot: 'photo', flip: 'flip' }

/** What goes on before the cameras, and what goes wrong with them. */
const section: Section = {
  title: 'Cameras',
  order: 8,
  draw({ cameras, isPhoneFull }, run) {
    return [
      row(
        'Phone full',
        toggle('Phone full', isPhoneFull, () => run('fillPhone', { isFull: !isPhoneFull })),
      ),
      ...cameras.flatMap(({ id, name, faults, cardState, rule, recordings }) => [
        row(name),
        actions(
          button('Somebody passes by', () => run('passBy', { id })),
          button(
            'Picture frozen',
            () => run('cameraFaults', { id, isFrozen: !faults.isFrozen }),
            Boolean(faults.isFrozen),
          ),
          button(
            'Too many viewers',
            () => run('cameraFaults', { id, isCrowded: !faults.isCrowded }),
            Boolean(faults.isCrowded),
          ),
          button('Cut for 2 s', () => run('cutCamera', { id, seconds: 2 })),
          button('Cut for 20 s', () => run('cutCamera', { id, seconds: 20 })),
        ),
        choice('Leaves open', silences, faults.silent ?? '', (silent) =>
          run('cameraFaults', { id, silent: silent || undefined }),
        ),
        choice('Card', cards, String(cardState), (state) => run('cameraCard', { id, state: Number(state) })),
        ...(rule ? [row(`Films: ${rule}`)] : []),
        ...recordings.slice(0, 3).map(({ event, time }) => row(`${new Date(time).toLocaleTimeString()} ${event}`)),
      ]),
    ]
  },
}

export default section
