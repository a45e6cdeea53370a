/*
 * Adds a row to the device settings that shows the kind of curtain and opens the screen for
 * choosing it.
 */
import { I18n } from '../../../core/texts/I18n'
import { stateOf } from '../../../things/protocol/stateOf'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { getKind } from './kinds'
import { ZIGBEE_CURTAIN_PROTOCOL } from './protocol'

export default [
  {
    section: 'device',
    label: 'CURTAIN_TYPE',
    // Hidden for groups and for things without a Zigbee curtain state.
    when: (thing) => Boolean(stateOf(thing, ZIGBEE_CURTAIN_PROTOCOL)) && !thing.groupThing,
    ...opens('CurtainTypeSettingScreen', { value: (thing) => I18n.t(`CURTAIN_KIND_${getKind(thing)}`) }),
  },
] satisfies SettingItem[]
