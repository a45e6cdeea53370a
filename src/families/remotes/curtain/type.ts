/*
 * Declares the curtain as a device type by joining its protocol, timers and scenes with the shared
 * motor template. The scenes are imported only when they are asked for.
 */
import { getCurtainActionStr } from '../../../things/history/deviceRecords'
import { deviceType } from '../../../things/kits/deviceType'
import { motorItems } from '../../../things/kits/motor/lists'
import { motorTemplate } from '../../../things/kits/motor/motorTemplate'
import { later } from '../../../things/templates/later'
import { CURTAIN_PROTOCOL } from './protocol'
import { curtainTimers } from './timers'

/**
 * `more` is spread first in the type below, so the widget entries there win over entries of the
 * same name from the template.
 */
const { icon, more } = motorTemplate('curtains')

/** Curtain on a Wi-Fi motor. */
export default deviceType({
  uiid: 11,
  name: 'Curtain',
  page: 'Uiid11_Curtain_DetailScreen',
  protocol: CURTAIN_PROTOCOL,
  icon,
  list: motorItems,
  settings: {
    historyAbility: true,
    operateRecordTemplate: { getActionDescStr: getCurtainActionStr },
  },
  features: ['INITIAL_SETUP', 'CURTAIN_PREFERENCE', 'GROUP_CONTROL'],
  timers: curtainTimers,
  scenes: later(async () => (await import('./scenes')).curtainScenes),
  more: { ...more, isSupportRemoteAppWidget: true, widgetType: 'curtain' },
})
