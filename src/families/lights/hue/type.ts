import { bareLightType } from '../shared/lightType'
import { PHILIPS_HUE_RGB_LIGHT_PROTOCOL } from './PHILIPS_HUE_RGB_LIGHT_PROTOCOL'

/** Lamps behind a partner's bridge. Only the phone can reach them, so they have no timers. */
export default bareLightType({
  uiid: 145,
  name: 'Philips Hue lamp',
  page: 'Uiid145_Light_DetailScreen',
  pageProps: { hiddenDeviceMask: () => true },
  protocol: PHILIPS_HUE_RGB_LIGHT_PROTOCOL,
  device: { wave: ['mdns'], mdnsSupport: true },
  settings: {
    shortCutSettingForbidden: false,
    sharedForbidden: true,
    hiddenOTAComp: true,
    historyAbility: false,
  },
  features: ['LOCAL_CTL'],
  more: {
    isHue: true,
    /** A reloaded group keeps its state object. */
    groupTemplate: {
      creator(item, group) {
        group.parseServerData(item)
        return group
      },
    },
  },
})
