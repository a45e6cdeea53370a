/*
 * Draws the watch that belongs to the current iPhone, with switches for pairing, installing and
 * reach. All it shows comes from the companion state that the simulator holds for the phone's
 * host, and each touch goes back as a command for that host. More rows appear as the state allows:
 * the companion's switches need a paired watch, and the watch's face needs an installed companion.
 * Tokens of the watch and the widget can be ended one by one.
 */
import type { CompanionState } from '../../native/companions/Companions'
import { drawIcon } from '../home/icons'
import { button, make, row, type Run, type Section, toggle } from '../section'

/** Draws the watch with the devices and scenes that the app has sent to it. */
const drawWatch = ({ watch }: CompanionState, send: (command: string, fields?: object) => unknown): HTMLElement => {
  const { user, things, scenes } = watch
  // A device that is offline only looks pale: it can still be touched, and the command is sent all
  // the same.
  const thing = ({ id, name, isOn, isOffline }: (typeof things)[number]) =>
    make(
      'button',
      {
        pressed: isOn,
        className: isOffline ? 'pale' : '',
        onclick: () => send('touchCompanion', { client: 'watch', id }),
      },
      drawIcon('power'),
      make('span', {}, name),
    )
  const scene = ({ id, name }: (typeof scenes)[number]) =>
    make('button', { onclick: () => send('runOnWatch', { id }) }, drawIcon('play'), make('span', {}, name))
  // Without a user the title asks for a sign-in. Devices and scenes are drawn below it in either
  // case, if there are any.
  const title = make('b', {}, user ?? 'Sign in on your phone')
  const face = make('div', { className: 'face' }, title, ...things.map(thing), ...scenes.map(scene))
  return make('article', { className: 'watch', label: 'Watch' }, face)
}

/** Shows the watch of an iPhone's owner with Orvane's app on it, and pairs it or takes it out of reach. */
const section: Section = {
  title: 'Watch',
  order: 6.5,
  draw({ companions }, run: Run, { current }) {
    if (current.os !== 'ios') return []
    const { host } = current
    // There is no entry for a host that the simulator has no companions for, hence the defaults on
    // the next line.
    const state: CompanionState | undefined = companions[host]
    // Without a state, a watch counts as neither paired nor installed, but as in reach.
    const { isPaired = false, isInstalled = false, isInReach = true, answer, failure, spoken = 0 } = state ?? {}
    // Adds the host to each command, so that it reaches the companions of this phone and not of
    // another.
    const send = (command: string, fields?: object) => run(command, { host, ...fields })
    // Sends the opposite of what is shown under the given field. For a watch in reach, the switch
    // sends "reachWatch" with isInReach false.
    const turn = (name: string, isOn: boolean, command: string, field: string) =>
      row(
        name,
        toggle(name, isOn, () => send(command, { [field]: !isOn })),
      )
    return [
      turn('A watch is paired', isPaired, 'pairWatch', 'isPaired'),
      ...(isPaired
        ? [
            turn('The companion is installed', isInstalled, 'installCompanion', 'isInstalled'),
            turn('The watch is in reach', isInReach, 'reachWatch', 'isInReach'),
          ]
        : []),
      ...(state && isInstalled
        ? [
            drawWatch(state, send),
            row(
              state.watch.seq ? `seq ${state.watch.seq}` : 'Nothing received yet',
              button('Refresh', () => send('refreshWatch')),
            ),
          ]
        : []),
      ...(answer ? [row(`The app has answered ${answer}`)] : []),
      ...(failure ? [row(failure)] : []),
      ...(state?.watch.token
        ? [
            row(
              `Watch’s token ${state.watch.token}`,
              button('End', () => send('endClient', { client: 'watch' })),
            ),
          ]
        : []),
      ...(state?.todayWidget.token
        ? [
            row(
              `Widget’s token ${state.todayWidget.token}`,
              button('End', () => send('endClient', { client: 'todayWidget' })),
            ),
          ]
        : []),
      ...(spoken ? [row(`Scenes with words for the assistant: ${spoken}`)] : []),
    ]
  },
}

export default section
