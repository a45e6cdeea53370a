import { button, row, type Section, select } from '../section'
import { findShownHome } from './devices'

let chosen: string | undefined

/** Changes that the user makes on another phone. */
const section: Section = {
  title: 'Another phone',
  order: 5,
  draw(state, run) {
    const shown = findShownHome(state)?.id
    const here = state.things.filter(({ home }) => home === shown)
    const id = here.some((thing) => thing.id === chosen) ? chosen! : here[0]?.id
    return [
      row(
        'Takes',
        select('Device', here, id, (next) => (chosen = next)),
        button('Deletes it', () => run('deleteElsewhere', { id })),
        button('Lends it to Ann', () => run('lendElsewhere', { id, email: 'ann@orvane.test' })),
      ),
    ]
  },
}

export default section
