import { deviceType } from '../../../things/kits/deviceType'
import { hubItems, onLan } from '../../../things/kits/hub/countLine'
import { MeterPicture } from '../../../things/templates/pictures'
import { AMMETER_PROTOTOL } from './protocol'

/** Gathers others, and has nothing to switch itself. */
export default deviceType({
  uiid: 128,
  name: 'Meter with sub-devices',
  page: 'Uiid128_Ammeter_DetailScreen',
  pageProps: { isCameraBindAble: true },
  protocol: AMMETER_PROTOTOL,
  icon: MeterPicture,
  list: hubItems({ isNear: onLan }),
})
