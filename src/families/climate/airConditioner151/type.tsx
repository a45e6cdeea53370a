/*
 * Registers the air conditioner with uiid 151: its page, protocol, list entries, history and
 * scenes. The card and the row are built from the same props, so both show the room's temperature
 * and use the same error configuration.
 */
import { mideaError } from '../../../core/errors/mideaError'
import type { Scheme } from '../../../core/look/ColorSchemeUtil'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { getMideaAirConditionActionStr } from '../../../things/history/airConditionerRecords'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import type { Thing } from '../../../things/model/Thing'
import { later } from '../../../things/templates/later'
import { AirConditionerPicture } from '../../../things/templates/pictures'
import { customAirStatus } from './customAirStatus'
import { AIR_CONDITIONER_PROTOCOL } from './protocol'

const itemProps = (thing: Thing) => ({
  toggleAble: true,
  customErrorConfig: mideaError,
  // The list supplies only the colour scheme, so the thing is bound here.
  getCustomStatusComp: (scheme: Scheme) => customAirStatus(thing, scheme),
})

/**
 * The scene kinds are imported only when `later` runs the function. Their key 'power' must match
 * the protocol's `switchKey`, or scenes would switch a param that the page doesn't read.
 */
export default deviceType({
  uiid: 151,
  name: 'Air conditioner',
  page: 'Uiid151_AirConditioner_DetailScreen',
  protocol: AIR_CONDITIONER_PROTOCOL,
  icon: AirConditionerPicture,
  list: {
    ...listItems(
      (thing, navigation) => <StatusDeviceCard {...{ thing, navigation }} {...itemProps(thing)} />,
      (thing, navigation) => <SwitchRowListItemComponent {...{ thing, navigation }} {...itemProps(thing)} />,
    ),
  },
  settings: {
    historyAbility: true,
    operateRecordTemplate: { getActionDescStr: getMideaAirConditionActionStr },
  },
  features: ['SUPPORT_SEND_UIACTIVE'],
  scenes: later(async () => (await import('../../../things/kits/sceneKinds')).onOff('power')),
  more: oneSwitch,
})
