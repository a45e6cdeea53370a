/*
 * Builds device types that share one way of showing their state. `zigbeeReporter` takes `Line`
 * once and makes the list entries and the detail row from it. The function it returns lays a
 * type's own values over common defaults and passes the result to `deviceType`.
 */
import type { ComponentType } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { QXDeviceCard2 } from '../../../things/cards/cards'
import type { BottomProps } from '../../../things/cards/parts'
import { DescriptionRowListItemComponent } from '../../../things/cards/rows'
import { getCustomMaskDescs } from '../../../things/detail/maskDescs'
import { isWithoutUpdates } from '../../../things/firmware/OTADurationConfig'
import { deviceType, type DeviceType } from '../../../things/kits/deviceType'
import { inHub, listItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import type { TemplateRow } from '../../../things/templates/template'

/** Returns the function that creates types of sensors behind a Zigbee hub. `Line` shows their state in the lists. */
export function zigbeeReporter(Line: ComponentType<BottomProps>) {
  // Called with false for the list and with true for the row given to `inHub`, so both show the
  // same `Line`.
  const renderRow = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
    <DescriptionRowListItemComponent {...{ thing, navigation, isDetailPage }} showOpsTime bottomDesComponent={Line} />
  )
  const list = listItems(
    (thing, navigation) => (
      <QXDeviceCard2 {...{ thing, navigation }} bottomDesComponent={() => <Line thing={thing} />} />
    ),
    renderRow(false),
  )
  // The order of the spreads decides which value wins. `settings` and `more` are merged key by
  // key, but a type's own `features` replace the default list, so it has to repeat "PUSH_NOTIFY"
  // to keep it. `pageProps` follows `...type` and can't be overridden.
  return ({ more, settings, ...type }: Omit<DeviceType, 'list'>): TemplateRow =>
    deviceType({
      list,
      features: ['PUSH_NOTIFY'],
      ...type,
      device: { wave: ['zigbee'], ...type.device },
      pageProps: { getCustomMaskDescs, isCameraBindAble: true },
      settings: { notSupportSwitchFamily: true, hiddenOTAComp: isWithoutUpdates(type.uiid), ...settings },
      more: { vibrate: false, ...inHub(renderRow(true)), ...more },
    })
}
