import { actions, button, row, type Section } from '../section'
import { findShownHome } from './devices'

/** Types of motors that something can block. */
export const motors = new Set([11, 67, 89, 91, 216, 1514, 7006, 7015])

/** Buttons that put something in the way of a door or a curtain, or take it away. */
const section: Section = {
  title: 'Doors and curtains',
  order: 9,
  draw: (state, run) =>
    state.things
      .filter(({ home, uiid }) => home === findShownHome(state)?.id && motors.has(uiid))
      .flatMap(({ id, name }) => [
        row(name),
        actions(
          button('Block', () => run('blockMotor', { id, isBlocked: true })),
          button('Clear the way', () => run('blockMotor', { id, isBlocked: false })),
        ),
      ]),
}

export default section
