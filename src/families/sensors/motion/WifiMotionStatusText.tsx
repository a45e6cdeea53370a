/*
 * Turns the raw readings of a motion sensor into words and dots, both for lists and for the
 * sensor's page. Each reading goes through `readNoticed`, which leaves three cases: noticed, not
 * noticed and not yet reported.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { StatusLine } from '../../../things/cards/parts'
import { readNoticed } from '../../../things/kits/readings/states'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { WIFI_MOTION_PROTOCOL } from './protocol'

/**
 * Either reading gives 'calm'; only a missing one gives `false`.
 */
const getDot = (value: unknown) => readNoticed(value) !== undefined && 'calm'

type Words = readonly [noticed: TextKey, otherwise: TextKey]
const movement: Words = ['WIFI_MOTION', 'WIFI_MOTION_NONE']
const brightness: Words = ['WIFI_MOTION_LIGHT', 'WIFI_MOTION_LIGHT_NONE']
/**
 * With `movement`, true gives the text of 'WIFI_MOTION', false that of 'WIFI_MOTION_NONE' and
 * undefined an empty string.
 */
function getText(value: unknown, [noticed, otherwise]: Words): string {
  const hasNoticed = readNoticed(value)
  return hasNoticed === undefined ? '' : I18n.t(hasNoticed ? noticed : otherwise)
}
/**
 * The empty string is falsy, so `||` puts the words for a missing report in its place.
 */
export const getMotionText = (motion: unknown): string => getText(motion, movement) || I18n.t('SENSOR_NO_REPORT')
/** Empty until the sensor has reported the light. */
export const getLightText = (light: unknown): string => getText(light, brightness)

/** Shows in lists what a motion sensor notices: movement, and whether it is light if the sensor measures that. */
export const WifiMotionStatus = observer(function WifiMotionStatus({ thing }: { thing: Thing }) {
  // The empty object lets a device without a state be drawn: `motion` is then undefined and the
  // line says that there is no report.
  const { motion, light } = stateOf(thing, WIFI_MOTION_PROTOCOL) ?? {}
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', columnGap: HorizontalSize(24) }}>
      <StatusLine text={getMotionText(motion)} dot={getDot(motion)} />
      {DeviceFunctionCreator.isSupportPhotosensitive(thing) && (
        <StatusLine text={getLightText(light)} dot={getDot(light)} />
      )}
    </View>
  )
})
