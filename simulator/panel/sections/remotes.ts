/*
 * Simulates how remotes are learned and used: it sets the outcome of infrared learning and
 * sign-in, and presses radio remotes near the hubs of the current home. The choices are kept in
 * this module and sent to the simulator when they change. The hubs and learning devices come from
 * the simulator's state at each drawing.
 */
import { actions, button, choice, row, type Section, toggle } from '../section'

/** Types of radio hubs. */
const hubs = [28, 98]
/** Types that learn small remotes. */
const learners = [135, 136, 138, 139, 140, 141]
/**
 * These values must start out like the simulator's own behaviour, as they are sent only after a
 * change.
 */
let learning = 'works'
let signIn = 'accepted'
let noRemotePressed = false

/** Presses remotes near a hub, or near a device that learns them. */
const section: Section = {
  title: 'Remotes',
  order: 8,
  draw({ things, currentHome }, run) {
    const here = things.filter(({ home }) => home === currentHome)
    return [
      choice('Infrared learning', { works: 'Works', fails: 'Fails', silent: 'Never answers' }, learning, (next) => {
        learning = next
        // The normal case is sent as undefined, which means no fault: "works" gives undefined,
        // "fails" gives "fails".
        return run('infraredKit', { learn: next === 'works' ? undefined : next })
      }),
      choice('Infrared sign-in', { accepted: 'Accepted', refused: 'Refused', silent: 'Silent' }, signIn, (next) => {
        signIn = next
        return run('infraredKit', { signIn: next === 'accepted' ? undefined : next })
      }),
      row(
        'Nobody presses a remote',
        toggle('Nobody presses a remote', noRemotePressed, () => {
          noRemotePressed = !noRemotePressed
          return run('remoteFaults', { noRemotePressed })
        }),
      ),
      ...here
        .filter(({ uiid }) => hubs.includes(uiid))
        .flatMap(({ id, name, params }) => [
          row(`Press a remote near ${name}, channel`),
          actions(
            ...Array.from({ length: 8 }, (_, rfChl) => {
              // Channels run from 0 to 7, and a hub without a list has learned none. With channels
              // 0 and 2 in the list, the first buttons read "0", "1, new", "2" and "3, new".
              const isLearned = (params['rfList'] ?? []).some((one: { rfChl: number }) => one.rfChl === rfChl)
              return button(isLearned ? `${rfChl}` : `${rfChl}, new`, () => run('pressRadio', { id, rfChl }))
            }),
          ),
        ]),
      row('Another phone teaches a remote to'),
      actions(
        ...here
          .filter(({ uiid }) => learners.includes(uiid))
          .map(({ id, name }) => button(name, () => run('learnRemote', { id }))),
      ),
    ]
  },
}

export default section
