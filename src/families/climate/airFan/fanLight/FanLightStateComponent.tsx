import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { DeviceOfflineLabel, type ThingProps } from '../../../../things/cards/parts'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import { stateOf } from '../../../../things/protocol/stateOf'
import { Fan, Lightbulb } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { FAN_LIGHT_PROTOCOL } from './protocol'

/** How fan and lamp stand, each with its sign. */
export const FanLightStateComponent = observer(function FanLightStateComponent({ thing }: ThingProps) {
  const styles = stateStyles.use()
  const protocol = stateOf(thing, FAN_LIGHT_PROTOCOL)
  if (!protocol || !DeviceHelper.isOnline(thing)) return <DeviceOfflineLabel />
  const parts = [
    { name: 'FAN', icon: Fan, isOn: protocol.fanOn() },
    { name: 'fan_light', icon: Lightbulb, isOn: protocol.lightOn() },
  ] as const
  return (
    <View style={styles.line}>
      {parts.map(({ name, icon: Icon, isOn }) => {
        const word = I18n.t(isOn ? 'ON' : 'OFF')
        return (
          <View key={name} accessible accessibilityLabel={`${I18n.t(name)} ${word}`} style={styles.part}>
            <Icon size={HorizontalSize(28)} color={(isOn ? styles.on : styles.text).color as string} />
            <QXText role="note" numberOfLines={1} style={styles.text}>
              {word}
            </QXText>
          </View>
        )
      })}
    </View>
  )
})

const stateStyles = createStyles((colors) => ({
  line: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(24) },
  part: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(8) },
  text: { color: colors.descColor },
  on: { color: colors.highLightTextColor },
}))
