/*
 * Puts what the app needs for a bath heater into one `deviceType` object: protocol, picture, card,
 * list row and timers. The list row combines `StateWord` for the word with `Running` for the
 * icons. `Running` is an observer that filters the functions through the protocol, so the protocol
 * alone decides what counts as running.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { QXDeviceCard } from '../../../things/cards/cards'
import { getListItemHeightStyle } from '../../../things/cards/metrics'
import { QXDeviceInfoCard, type RowProps, StateWord } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { BathHeaterPicture } from '../appliance/pictures'
import { bathFunctions, looks } from './functions'
import { BATH_HEATER_PROTOCOL } from './protocol'
import { bathTimers } from './timers'

/** Small icons for the functions that run now. */
const Running = observer(function Running({ thing }: { thing: Thing }) {
  // The colour scheme is read before the early return below, because React needs the same hooks in
  // the same order in each render, also while the thing is offline.
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const protocol = stateOf(thing, BATH_HEATER_PROTOCOL)
  if (!protocol || !DeviceHelper.isOnline(thing)) return null
  // With `light` 1, `wind` 0 and `warm1` 1, two looks remain, in the order of `bathFunctions`.
  // With nothing on, the row has no icons and the label is empty.
  const running = bathFunctions.filter((name) => protocol.isFunctionOn(name)).map((name) => looks[name])
  return (
    <View
      accessible
      accessibilityLabel={running.map(({ name }) => I18n.t(name)).join(', ')}
      style={{ flexDirection: 'row', gap: HorizontalSize(14), pointerEvents: 'none' }}
    >
      {running.map(({ name, icon: Icon }) => (
        <Icon key={name} size={HorizontalSize(34)} color={highLightTextColor} />
      ))}
    </View>
  )
})
/** The heater's row in device lists: "On" or "Off", and icons for what runs. */
const BathHeaterRowListItemComponent = (props: RowProps) => (
  <QXDeviceInfoCard
    {...props}
    heightStyle={getListItemHeightStyle({ thing: props.thing, listType: 'oneLine' })}
    control={<Running thing={props.thing} />}
  >
    <StateWord thing={props.thing} hasControl={false} />
  </QXDeviceInfoCard>
)

export default deviceType({
  uiid: 105,
  name: '浴霸开关-default',
  page: 'Uiid105_BathHeater_DetailScreen',
  protocol: BATH_HEATER_PROTOCOL,
  icon: BathHeaterPicture,
  list: listItems(
    (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} />,
    (thing, navigation) => <BathHeaterRowListItemComponent {...{ thing, navigation }} />,
  ),
  features: ['S_LED'],
  timers: bathTimers,
  more: oneSwitch,
})
