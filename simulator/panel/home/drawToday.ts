/*
 * Builds the today widget from the state it is given: either one note, or a tile with a power key
 * for each device, which passes its id to `touch`.
 */
import type { CompanionState } from '../../native/companions/Companions'
import { make } from '../section'
import { drawIcon } from './icons'
import type { Say } from './words'

export type TodayWidget = CompanionState['todayWidget']

/** Draws the app's today widget on an iPhone's home page. */
export function drawToday(widget: TodayWidget | undefined, say: Say, touch: (id: string) => unknown): HTMLElement {
  // Signing in comes first: a missing widget counts as signed out, and only a signed-in one
  // without devices asks to choose some.
  const note = !widget?.isSignedIn ? say('signIn') : widget.things.length ? undefined : say('choose')
  // An offline device is pale and never looks pressed, even if `isOn` is still true.
  const keys = (widget?.isSignedIn ? widget.things : []).map(({ id, name, isOn, isOffline }) =>
    make(
      'div',
      { className: isOffline ? 'item small pale' : 'item small' },
      make(
        'button',
        { className: 'key', label: name, pressed: Boolean(isOn && !isOffline), onclick: () => touch(id) },
        drawIcon('power'),
      ),
      make('b', {}, name),
    ),
  )
  const content = note ? make('div', { className: 'note' }, note) : make('div', { className: 'tiles' }, ...keys)
  return make(
    'article',
    { className: 'widget is-today', label: say('today') },
    make('div', { className: 'content' }, make('small', { className: 'brand' }, 'Orvane'), content),
  )
}
