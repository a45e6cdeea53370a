/*
 * Deletes a device as if somebody else had done it, and lets the cloud refuse deletions. The list
 * holds the devices of the home that the panel shows.
 */
import { button, row, type Section, select, toggle } from '../section'
import { findShownHome } from './devices'

let isRefused = false
let chosen: string | undefined

const section: Section = {
  title: 'Deleting devices',
  order: 5,
  draw(state, run) {
    const shown = findShownHome(state)?.id
    const here = state.things.filter(({ home }) => home === shown)
    // A choice counts only while its device is in the shown home. Otherwise the first device is
    // taken, or undefined if the home is empty.
    const id = here.some((thing) => thing.id === chosen) ? chosen! : here[0]?.id
    return [
      row(
        'The cloud refuses it',
        toggle('The cloud refuses it', isRefused, () => {
          isRefused = !isRefused
          return run('refuseDeletion', { isRefused })
        }),
      ),
      row(
        'Somebody else deletes',
        select('Device', here, id, (next) => (chosen = next)),
        button('Delete', () => run('deleteElsewhere', { id })),
      ),
    ]
  },
}

export default section
