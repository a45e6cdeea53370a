import { moveUntil } from '../../../things/kits/untilStopped'
import type { Thing } from '../../../things/model/Thing'
import type { Direction } from './protocol'

const stop = { direction: 'stop' } as const satisfies { direction: Direction }

/** Sends a robot in a direction; it drives on until it gets "stop". */
export const steer = (thing: Thing, direction: Direction): Promise<boolean> =>
  moveUntil(stop, thing, direction === 'stop' ? stop : { direction })
