/*
 * Tells the shared motor timers how a curtain's timer is read, described, edited and sent. A timer
 * holds either a motion in `switch` or a place in `setclose`, and a place wins wherever both are
 * present.
 */
import { toPlace } from '../../../things/kits/motor/drive'
import { describeMotion } from '../../../things/kits/motor/describeMotor'
import { motorTimers } from '../../../things/kits/motor/motorTimers'
import { describePlace } from '../../../things/kits/motor/place'
import type { Params } from '../../../things/templates/template'

/** What a timer does: `switch` opens or closes the curtain, `setclose` moves it to a place. */
interface CurtainTimer {
  switch?: string
  setclose?: number
}

export const curtainTimers = motorTimers({
  first: { switch: 'on' },
  parse: ({ switch: motion, setclose }: Params) => ({
    switch: motion as string | undefined,
    setclose: toPlace(setclose),
    filter: (params: Params) => 'switch' in params || 'setclose' in params,
    // Sends one of the two, never both: { switch: 'on', setclose: 40 } becomes { setclose: 40 }.
    toTimerDo: (timer: CurtainTimer): Params =>
      timer.setclose === undefined ? { switch: timer.switch } : { setclose: timer.setclose },
  }),
  describe: (timer: CurtainTimer) =>
    toPlace(timer.setclose) === undefined
      ? describeMotion(timer.switch === 'on' ? 'open' : 'close')
      : describePlace(toPlace(timer.setclose), true),
  read: (timer) =>
    timer.setclose === undefined ? { motion: timer.switch === 'on' ? 'open' : 'close' } : { place: timer.setclose },
  // Writes `setclose` even when `place` is undefined. Changing a timer from place 40 to "open"
  // thus clears the 40, which would otherwise still win over the switch.
  write: (timer, { motion, place }) =>
    void Object.assign(timer, { setclose: place, ...(motion && { switch: motion === 'open' ? 'on' : 'off' }) }),
  getPlace: () => ({ isForward: true }),
})
