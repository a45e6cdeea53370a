import { oneChannelInHub } from '../../../things/kits/lists'
import { matterDevice, matterPage } from '../../../things/kits/matter/matterParts'
import { onOffRecords } from '../../../things/kits/settings'
import { later } from '../../../things/templates/later'
import { bareLightType } from '../shared/lightType'
import { MATTER_EXTENDED_LIGHT_PROTOCOL } from './MATTER_EXTENDED_LIGHT_PROTOCOL'

/** Matter lights of any maker. */
export default bareLightType({
  uiid: 30001,
  name: 'Matter light',
  page: 'Uiid30001_MatterLight_DetailScreen',
  pageProps: { isCameraBindAble: true, ...matterPage },
  protocol: MATTER_EXTENDED_LIGHT_PROTOCOL,
  device: matterDevice,
  settings: { operateRecordTemplate: onOffRecords, showHubCenter: true },
  features: ['MATTER_PAIR_MODE'],
  scenes: later(async () => (await import('./MatterLightTask')).matterLightScenes),
  more: oneChannelInHub,
})
