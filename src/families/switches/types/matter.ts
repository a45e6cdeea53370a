import { PlugPicture } from '../../../things/templates/pictures'
import { MATTER_PLUGIN_PROTOCOL } from '../matter/MATTER_PLUGIN_PROTOCOL'
import { switchType } from '../switchType'

/** Plugs and other on/off devices of any maker that speak Matter. */
export const matter = switchType({
  uiid: 30000,
  name: 'Matter plug',
  size: 2,
  look: 'socket',
  protocol: MATTER_PLUGIN_PROTOCOL,
  device: { wave: ['matter', 'wifi'], requestPriority: { matter: 19, wifi: 29 }, matterSupport: true },
  features: [],
  parts: { icon: PlugPicture, timerTemplate: undefined },
})
