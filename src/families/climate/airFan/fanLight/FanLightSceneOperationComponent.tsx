/*
 * Shows what a scene's condition or task says about the lamp and the fan, one row for each. A
 * press opens `FanLightOptionScreen` with the present word, and the saved choice comes back
 * through `onChoose`, which has to update the operation before the redraw reads it again.
 */
import type { ScreenNavigation } from '../../../../core/module'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { pickerStyles } from '../../../../things/kits/pickers/PickerCard'
import { useRedraw } from '../../../../things/kits/useRedraw'
import { View } from 'react-native'
import { Fan, Lightbulb } from '../../../../ui/icons'
import { Row } from '../../../../ui/page/Row'
import { gearNames } from './gears'
import type { FanLightSceneOperation, Part } from './scenes'

interface Props {
  operation: FanLightSceneOperation
  isCondition: boolean
  navigation: ScreenNavigation
  /** Undefined leaves this part unchanged. */
  onChoose(part: Part, word: string | undefined): void
}

const onOff: Record<string, TextKey> = { on: 'ON', off: 'OFF' }
const parts = [
  { part: 'light', name: 'fan_light', icon: Lightbulb },
  { part: 'fan', name: 'FAN', icon: Fan },
] as const

/** The lamp and the fan, each with a page of its own choices. */
export function FanLightSceneOperationComponent({ operation, isCondition, navigation, onChoose }: Props) {
  const styles = pickerStyles.use()
  const redraw = useRedraw()
  const openOptions = (part: Part, title: string) => {
    // Gears are offered only for the fan in a task; a condition knows the fan just as on or off.
    const words = part === 'light' || isCondition ? onOff : { off: 'OFF', ...gearNames }
    // Undefined if the scene doesn't mention this part; the options page then opens with the part
    // turned off.
    const chosen = operation.read(part)
    navigation.push('FanLightOptionScreen', {
      title,
      value: chosen,
      disable: !chosen,
      option: Object.entries(words).map(([index, name]) => ({
        index,
        name: I18n.t(name as TextKey),
        isSelect: index === chosen,
      })),
      defaultKey: part,
      onChangeSensorInfo(value: string | undefined, disable: boolean) {
        // `disable` decides, not the value: the options page keeps the last value when the part is
        // turned off, and that must not reach the scene.
        onChoose(part, disable ? undefined : value)
        redraw()
      },
    })
  }
  return (
    <View style={styles.frame}>
      {parts.map(({ part, name, icon }) => (
        <Row
          key={part}
          name={I18n.t(name)}
          icon={icon}
          value={operation.describe(part) ?? I18n.t(isCondition ? 'FAN_LIGHT_ANY' : 'KEEP')}
          onPress={() => openOptions(part, I18n.t(name))}
        />
      ))}
    </View>
  )
}
