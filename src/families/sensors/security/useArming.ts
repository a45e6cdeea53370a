import { useAsked } from '../../../things/command/useAsked'
import type { Thing } from '../../../things/model/Thing'
import type { Guard } from './guard'

/** A press that waits for its answer: what it does, and the index of the mode. */
type Wish = `${'arm' | 'disarm'} ${number}`
const placeOf = (wish: Wish): number => Number(wish.split(' ')[1])

/** Arms and disarms a hub. No press waits for the answer to the last, as a siren may be sounding. */
export function useArming(guard: Guard, thing: Thing) {
  const [asked, ask] = useAsked<Wish>()
  const setArmed = (place: number, isOn: boolean) =>
    void ask(`${isOn ? 'arm' : 'disarm'} ${place}`, guard.arm(thing, place, isOn))
  const armed = guard.getArmed(thing)
  /** The mode that is armed, or that the user has just pressed: it can be ended before the hub says that it is on. */
  const last = asked === undefined ? armed : placeOf(asked)
  return {
    /** The index of the armed mode. */
    armed,
    turn: setArmed,
    /** The index of the mode whose press has no answer yet. */
    asked: asked && placeOf(asked),
    /** For the button that disarms; undefined while no mode is armed. */
    disarm: last === undefined ? undefined : { busy: asked === `disarm ${last}`, onPress: () => setArmed(last, false) },
  }
}
