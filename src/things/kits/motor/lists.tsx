/*
 * Shows a motor's position in lists and gives its row the buttons that move it. Both the tile and
 * the row take their words from getPlaceText, so they can't disagree. The row is a MobX observer
 * and is drawn anew when observable state that it reads during rendering changes.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import type { ScreenNavigation } from '../../../core/module'
import { StatusDeviceCard } from '../../cards/cards'
import { getListItemHeightStyle, listItemStyleConfig } from '../../cards/metrics'
import { DeviceOfflineLabel, StatusLine } from '../../cards/parts'
import { QXDeviceInfoCard, type RowProps } from '../../cards/rows'
import { isStateCurrent } from '../../model/stateAge'
import type { Thing } from '../../model/Thing'
import type { ListItemTemplate } from '../../templates/template'
import { inHub, listItems } from '../lists'
import { MotorButtons } from './MotorButtons'
import { motorOf } from './drive'
import { describePlace } from './place'

/** The motor's position in words, such as "40% open"; empty while it is unknown. */
export function getPlaceText(thing: Thing): string {
  const motor = motorOf(thing)
  // The check comes first because describePlace has its own words for an unknown position, while
  // here the line stays empty. A place of 30 reads as 30 percent open, or as 70 when isForward()
  // is true.
  return motor?.place === undefined || !motor.canPercentControl() ? '' : describePlace(motor.place, motor.isForward())
}

/** The row of a device with a motor: its position, and the buttons that move it. */
const MotorRow = observer(function MotorRow(props: RowProps) {
  const { thing } = props
  // Undefined for a type whose state has another class; the row then has no buttons. Outdated
  // state only dims them.
  const motor = motorOf(thing)
  return (
    <QXDeviceInfoCard
      {...props}
      heightStyle={getListItemHeightStyle({ thing, listType: 'twoLine' })}
      below={
        motor && (
          <View style={!isStateCurrent(thing) && { opacity: listItemStyleConfig.opacityConfig }}>
            <MotorButtons thing={thing} drive={motor.drive} />
          </View>
        )
      }
    >
      {isStateCurrent(thing) ? <StatusLine text={getPlaceText(thing)} /> : <DeviceOfflineLabel thing={thing} />}
    </QXDeviceInfoCard>
  )
})

/**
 * The outer call fixes isDetailPage, so lists and hubs share one row.
 */
const createRow = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
  <MotorRow {...{ thing, navigation, isDetailPage }} />
)

/** Rows and tiles of devices with a motor. */
export const motorItems: ListItemTemplate = listItems(
  (thing, navigation) => <StatusDeviceCard {...{ thing, navigation }} getStatusText={() => getPlaceText(thing)} />,
  createRow(false),
)
export const motorInHub = inHub(createRow(true))
