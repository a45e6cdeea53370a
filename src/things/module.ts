import type { Module } from '../core/module'
import { pluginRequests } from './plugins/pluginSlots'
import { followPluginTypes } from './plugins/pluginTypes'

const things: Module = { name: 'things', adds: { pluginRequests }, start: followPluginTypes }

export default things
