import { matterDevice, matterPage } from '../../../things/kits/matter/matterParts'
import { later } from '../../../things/templates/later'
import { lightType } from '../shared/lightType'
import { MATTER_EXTENDED_LIGHT_PROTOCOL } from './MATTER_EXTENDED_LIGHT_PROTOCOL'

/** Lights of any maker that speak Matter. */
export default lightType({
  uiid: 30001,
  name: 'Matter light',
  page: 'Uiid30001_MatterLight_DetailScreen',
  pageProps: { isCameraBindAble: true, ...matterPage },
  protocol: MATTER_EXTENDED_LIGHT_PROTOCOL,
  device: matterDevice,
  settings: { inchingScreen: undefined, powerOnOffScreen: undefined },
  features: ['MATTER_PAIR_MODE'],
  timers: undefined,
  scenes: later(async () => (await import('./MatterLightTask')).matterLightScenes),
  more: { isSingle: true, isSupportRemoteAppWidget: true },
})
