/*
 * Translates between a timer's stored `switch` word and the motions open and close. `motorTimers`
 * gets all the parts, and a new timer starts with `on`.
 */
import { describeMotion } from '../../../things/kits/motor/describeMotor'
import { motorTimers } from '../../../things/kits/motor/motorTimers'
import type { Params } from '../../../things/templates/template'

interface DoorTimer {
  switch?: string
}
/**
 * Changes the given timer in place and returns nothing.
 */
const turn = (word: 'on' | 'off') => (timer: DoorTimer) => void (timer.switch = word)

/** Creates the operation of a timer from its stored action. */
export const DoorControlTimerParse = {
  parse: (action: Params) => ({
    switch: action['switch'] as string | undefined,
    // Accepts an action by the presence of the key, whatever its value.
    filter: (params: Params) => 'switch' in params,
    turnOn: turn('on'),
    turnOff: turn('off'),
    toTimerDo: (timer: DoorTimer): Params => ({ switch: timer.switch }),
  }),
}

export const doorTimers = motorTimers({
  first: { switch: 'on' },
  parse: DoorControlTimerParse.parse,
  describe({ switch: word }: DoorTimer) {
    if (word === 'on') return describeMotion('open')
    // Words other than `on` and `off`, such as `pause`, get an empty description.
    return word === 'off' ? describeMotion('close') : ''
  },
  read: (timer) => ({ motion: timer.switch === 'on' ? 'open' : 'close' }),
  write: (timer, { motion }) => turn(motion === 'open' ? 'on' : 'off')(timer),
})
