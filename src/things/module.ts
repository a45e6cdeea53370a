import type { Module } from '../core/module'
import { detailScreens } from './detail/screens'
import { pluginRequests } from './plugins/pluginSlots'
import { followPluginTypes } from './plugins/pluginTypes'

const things: Module = {
  name: 'things',
  screens: detailScreens,
  adds: { pluginRequests },
  start: followPluginTypes,
}

export default things
