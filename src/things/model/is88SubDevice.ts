import { blasterType } from '../../core/config/infrared'
import type { Thing } from './Thing'

/** Whether the device is an infrared remote, not the blaster that sends for it: both have one type. */
export const is88SubDevice = ({ uiid, parentid }: Pick<Thing, 'uiid' | 'parentid'>): boolean =>
  uiid === blasterType && Boolean(parentid)
