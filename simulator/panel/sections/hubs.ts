import { actions, button, row, type Section } from '../section'

/** Types of hubs that other devices can join. */
const hubs = [66, 96, 111, 128, 149, 168, 20000]
/** Ids of devices that the cloud leaves out of the home's list. */
const unlisted = new Set<string>()

/** Lets devices join a hub and leave it. */
const section: Section = {
  title: 'Hubs',
  order: 8,
  draw({ things, currentHome }, run) {
    const here = things.filter(({ home }) => home === currentHome)
    return here
      .filter(({ uiid }) => hubs.includes(uiid))
      .flatMap(({ id, name }) => {
        const behind = here.filter(({ params }) => params['parentid'] === id)
        const last = behind.at(-1)
        const hide = (thing: (typeof behind)[number]) => {
          if (!unlisted.delete(thing.id)) unlisted.add(thing.id)
          return run('unlist', { id: thing.id, isUnlisted: unlisted.has(thing.id) })
        }
        return [
          row(name),
          actions(
            button('A door sensor joins', () => run('joinHub', { id })),
            last && button(`${last.name} leaves`, () => run('leaveHub', { id: last.id })),
            last && button(`The home’s list lacks ${last.name}`, () => hide(last), unlisted.has(last.id)),
          ),
        ]
      })
  },
}

export default section
