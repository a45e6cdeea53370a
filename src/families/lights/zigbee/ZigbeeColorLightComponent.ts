import { lightPage } from '../shared/lightPage'
import type { ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

/** The page of lights with colours only; their white is a colour without saturation. */
export default lightPage<ZIGBEE_P_7009_LIGHT_PROTOCOL>((lamp) => ({
  hasWheel: true,
  hasSaturation: true,
  white: undefined,
  color: lamp.getTabs().color,
  shownKind: 'color',
}))
