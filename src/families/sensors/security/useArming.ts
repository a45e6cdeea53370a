import { useAsked } from '../../../things/command/useAsked'
import type { Thing } from '../../../things/model/Thing'
import type { Guard } from './guard'

/** Who has heard nothing for so many ms may ask again for the same. */
const patience = 3000
const wait = () => new Promise((done) => setTimeout(done, patience))

type Wish = `${'arm' | 'disarm'} ${number}`
const placeOf = (wish: Wish): number => Number(wish.split(' ')[1])

/** Arms and disarms. The opposite of what is on its way always goes out at once: a siren may be sounding meanwhile. */
export function useArming(guard: Guard, thing: Thing) {
  const [asked, ask] = useAsked<Wish>()
  const [recent, note] = useAsked<Wish>()
  const turn = (place: number, isOn: boolean) => {
    const wish: Wish = `${isOn ? 'arm' : 'disarm'} ${place}`
    if (recent === wish) return
    const answer = guard.arm(thing, place, isOn)
    void ask(wish, answer)
    void note(wish, Promise.race([answer, wait()]))
  }
  const armed = guard.getArmed(thing)
  /** Of the mode that was asked for, or is armed: it can be ended before anybody has heard that it is on. */
  const last = asked === undefined ? armed : placeOf(asked)
  return {
    armed,
    turn,
    asked: asked && placeOf(asked),
    disarm: last === undefined ? undefined : { busy: recent === `disarm ${last}`, onPress: () => turn(last, false) },
  }
}
