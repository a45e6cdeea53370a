import type { Thing } from './Thing'

const infrared = 88

/** An infrared remote, and not the blaster that sends for it: both are of one type. */
export const is88SubDevice = ({ uiid, parentid }: Pick<Thing, 'uiid' | 'parentid'>): boolean =>
  uiid === infrared && Boolean(parentid)
