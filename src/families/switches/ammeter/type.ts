import { deviceType } from '../../../things/kits/deviceType'
import { hubItems, isOnLan } from '../../../things/kits/hub/countLine'
import { MeterPicture } from '../../../things/templates/pictures'
import { AMMETER_PROTOTOL } from './protocol'

/** A meter to which others connect. It has no switch of its own. */
export default deviceType({
  uiid: 128,
  name: 'Meter with sub-devices',
  page: 'Uiid128_Ammeter_DetailScreen',
  pageProps: { isCameraBindAble: true },
  protocol: AMMETER_PROTOTOL,
  icon: MeterPicture,
  list: hubItems({ isNear: isOnLan }),
})
