import { button, row, type Section, select } from '../section'
import { findShownHome } from './devices'

let chosenDeviceId: string | undefined

/** Lets another phone of the user delete or share a device, to see how the app here takes that. */
const section: Section = {
  title: 'Changes from another phone',
  order: 5,
  draw(state, run) {
    const shown = findShownHome(state)?.id
    const here = state.things.filter(({ home }) => home === shown)
    const id = here.some((thing) => thing.id === chosenDeviceId) ? chosenDeviceId! : here[0]?.id
    return [
      row(
        'Device',
        select('Device', here, id, (next) => {
          chosenDeviceId = next
          run('state') // draws the section again with the new choice
        }),
        button('Delete it', () => run('deleteElsewhere', { id })),
        button('Share it with Ann', () => run('lendElsewhere', { id, email: 'ann@orvane.test' })),
      ),
    ]
  },
}

export default section
