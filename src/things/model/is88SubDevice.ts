import { blasterType } from '../../core/config/infrared'
import type { Thing } from './Thing'

/** An infrared remote, and not the blaster that sends for it: both are of one type. */
export const is88SubDevice = ({ uiid, parentid }: Pick<Thing, 'uiid' | 'parentid'>): boolean =>
  uiid === blasterType && Boolean(parentid)
