import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ChoiceBar } from '../../../things/kits/pickers/ChoiceBar'
import { getSign, isFahrenheit } from '../../../things/kits/readings/format'
import type { Home } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { HomeDevices } from '../../../things/scenes/HomeDevices'
import { Minus, Plus } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { type Difference, type DifferenceType, findReference } from './difference'
import type { SelectIdInfo } from './SelectOneDeviceScreen'

declare module '../../../core/module' {
  interface Routes {
    TemperatureDifferenceScreen: {
      title: string
      device: Thing
      type: DifferenceType
      difference?: Difference
      onRightComponentPress(navigation: ScreenNavigation, difference: Difference): void
    }
  }
}

/** Halves as they are, all else as whole numbers; Fahrenheit has no halves. */
export const _getShowValue = (value: number, unit: string): number =>
  unit === '℉' || value % 0.5 ? Math.round(value) + 0 : value

const signs = [
  ['>=', 'READING_AT_LEAST'],
  ['<=', 'READING_AT_MOST'],
] as const
const largest = 50
const perDegree = 1.8

interface StepperProps {
  label: string
  value: number
  unit: string
  step: number
  onChange(value: number): void
}
function Stepper({ label, value, unit, step, onChange }: StepperProps) {
  const styles = stepperStyles.use()
  const button = (Icon: typeof Plus, name: string, by: number) => (
    <QXTouchableOpacity
      accessibilityLabel={`${label}, ${name}`}
      timeOutInterval={-1}
      disabled={Math.abs(value + by) > largest * (unit === '℉' ? perDegree : 1)}
      onPress={() => onChange(value + by)}
      style={styles.button}
    >
      <Icon size={HorizontalSize(40)} color={styles.icon.color as string} />
    </QXTouchableOpacity>
  )
  return (
    <View style={styles.stepper}>
      {button(Minus, I18n.t('STEP_LESS'), -step)}
      <View style={styles.amount}>
        <QXText role="display" digits>
          {value}
        </QXText>
        <QXText role="value">{unit}</QXText>
      </View>
      {button(Plus, I18n.t('STEP_MORE'), step)}
    </View>
  )
}

/** How far a reading has to lie from another device's. */
export default observer(function TemperatureDifferenceScreen(props: ScreenProps<'TemperatureDifferenceScreen'>) {
  const styles = stepperStyles.use()
  const { navigation, route } = props
  const { title, device, type, difference, onRightComponentPress } = route.params
  const isTemperature = type === 'temperatureDifference'
  const isF = isTemperature && isFahrenheit(device)
  const unit = getSign(isTemperature ? 'temperature' : 'humidity', isF)
  const [sign, setSign] = useState<Difference['sign']>(difference?.sign ?? '>=')
  const [value, setValue] = useState(() => _getShowValue((difference?.value ?? 2) * (isF ? perDegree : 1), unit))
  const [before] = useState(value)
  const [deviceid, setDeviceid] = useState(difference?.deviceid ?? '')
  const [homes] = useState(() => new HomeDevices())
  const [home, setHome] = useState<Home>()

  const save = () => {
    if (!deviceid) return void ToastUtil.showToast(I18n.t('SELECT_A_DEVICE'))
    const celsius = isF ? Math.round((value / perDegree) * 100) / 100 : value
    onRightComponentPress(navigation, { sign, value: celsius, deviceid })
  }
  const isChanged = value !== before || sign !== (difference?.sign ?? '>=') || deviceid !== (difference?.deviceid ?? '')
  useHeader(navigation, title, I18n.t('Save'), save, isChanged)
  const reference = findReference(deviceid)
  const choose = () =>
    navigation.push('SelectOneDeviceScreen', {
      device,
      type,
      selectIdInfo: { currentDevice: reference ?? (deviceid ? { deviceid } : undefined) },
      selectHome: home,
      allHomeDeviceData: homes,
      onFinishSelect({ currentDevice }: SelectIdInfo, selectHome: Home) {
        setDeviceid(currentDevice?.deviceid ?? '')
        setHome(selectHome)
      },
    })
  return (
    <Page>
      <Group note={I18n.t('DIFF_NOTE', { name: device.name })}>
        <Row
          name={I18n.t('DIFF_REFERENCE')}
          value={reference?.name ?? (deviceid ? I18n.t('DIFF_OTHER_DEVICE') : '')}
          onPress={choose}
        />
      </Group>
      <Group>
        <View style={styles.card}>
          <ChoiceBar<Difference['sign']>
            label={title}
            value={sign}
            choices={signs.map(([value, text]) => ({ value, text: I18n.t(text) }))}
            onPress={setSign}
          />
          <Stepper label={title} {...{ value, unit }} step={isF || !isTemperature ? 1 : 0.5} onChange={setValue} />
        </View>
      </Group>
    </Page>
  )
})

const stepperStyles = createStyles((colors) => ({
  card: { gap: HorizontalSize(28), padding: HorizontalSize(30) },
  stepper: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  icon: { color: colors.highLightTextColor },
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: HorizontalSize(8), direction: 'ltr' },
}))
