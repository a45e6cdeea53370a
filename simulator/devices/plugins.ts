import type { DeviceFile } from '../createWorld'
import { fanType } from '../plugins/fanModel'

const plugins: DeviceFile = {
  behaviours: [{ uiid: fanType, params: { switch: false, level: 2, mode: 'steady', fwVersion: '3.9.0' } }],
  things: [{ name: 'Desk fan', uiid: fanType, room: 'Study' }],
}

export default plugins
