/*
 * Edits one difference: the reference device, the direction and the amount. The draft lives in
 * local state in stored units, degrees Celsius or percent, while the stepper works in the unit
 * shown to the user, with conversion at its value and onChange. The device comes from
 * SelectOneDeviceScreen, which reports back through a callback and closes itself. Saving hands the
 * draft and this page's navigation to the opener, which stores it and closes the page.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { getSign, isFahrenheit } from '../../../things/kits/readings/format'
import { isSame } from '../../../things/changes/mergeEdits'
import type { Home } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { HomeDevices } from '../../../things/scenes/HomeDevices'
import { Minus, Plus } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { StepButton } from '../../../things/kits/target/StepButton'
import { _getShowValue, type Difference, type DifferenceType, findReference, perDegree } from './difference'
import type { SelectIdInfo } from './SelectOneDeviceScreen'

/**
 * Merges this route into the app's shared Routes, which gives the route's parameters their types.
 */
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

const signs = [
  ['>=', 'READING_AT_LEAST'],
  ['<=', 'READING_AT_MOST'],
] as const
/**
 * The limit is in stored units and holds in both directions, from -50 to 50.
 */
const maxDifference = 50
/**
 * On a device set to Fahrenheit, this default of 2 is shown as 2 * 1.8 = 3.6, rounded to 4.
 */
const defaultDifference: Difference = { sign: '>=', value: 2, deviceid: '' }

interface StepperProps {
  label: string
  value: number
  unit: string
  step: number
  onChange(value: number): void
}
/**
 * Both value and step are in the shown unit, and onChange reports the new shown number. Converting
 * it back is the caller's task.
 */
function Stepper({ label, value, unit, step, onChange }: StepperProps) {
  const styles = stepperStyles.use()
  const renderButton = (Icon: typeof Plus, name: string, by: number) => {
    // Tests the number that a press would lead to, so at 50 the plus button is disabled while
    // minus still works. In ℉ the limit becomes 50 * 1.8 = 90.
    const disabled = Math.abs(value + by) > maxDifference * (unit === '℉' ? perDegree : 1)
    return (
      <StepButton name={`${label}, ${name}`} icon={Icon} step={{ onPress: () => onChange(value + by), disabled }} />
    )
  }
  return (
    <View style={styles.stepper}>
      {renderButton(Minus, I18n.t('STEP_LESS'), -step)}
      <LtrView style={styles.amount}>
        <QXText role="display" digits>
          {writeNumber(value)}
        </QXText>
        <QXText role="value">{unit}</QXText>
      </LtrView>
      {renderButton(Plus, I18n.t('STEP_MORE'), step)}
    </View>
  )
}

/** Edits how far a reading has to lie from another device's. */
export default observer(function TemperatureDifferenceScreen(props: ScreenProps<'TemperatureDifferenceScreen'>) {
  const styles = stepperStyles.use()
  const { navigation, route } = props
  const { title, device, type, difference, onRightComponentPress } = route.params
  const isTemperature = type === 'temperatureDifference'
  const isF = isTemperature && isFahrenheit(device)
  const unit = getSign(isTemperature ? 'temperature' : 'humidity', isF)
  // the stored number is kept exactly until the user changes it, though it is shown rounded
  const [{ sign, value, deviceid }, setChosen] = useState(difference ?? defaultDifference)
  // Merges into the latest state, so a change of device, sign or amount leaves the other two as
  // they are.
  const change = (part: Partial<Difference>) => setChosen((before) => ({ ...before, ...part }))
  // 5 ℉ is stored as 5 / 1.8 = 2.78, which is shown as 2.78 * 1.8 = 5.004, rounded to 5. Two
  // decimals are enough for a whole Fahrenheit number to come back unchanged.
  const toStored = (shown: number) => (isF ? Math.round((shown / perDegree) * 100) / 100 : shown)
  // Kept for the life of this page and lent to the device page, so a second visit can use the
  // lists that the first one loaded.
  const [homes] = useState(() => new HomeDevices())
  const [home, setHome] = useState<Home>()

  const save = () => {
    // Without a reference device the page stays open and asks for one.
    if (!deviceid) return void toast('SELECT_A_DEVICE')
    onRightComponentPress(navigation, { sign, value, deviceid })
  }
  const isChanged = !isSame({ sign, value, deviceid }, difference ?? defaultDifference)
  // Undefined when the device is neither in this home nor among the remembered ones. The row then
  // shows a general name, and the device page gets just the id.
  const reference = findReference(deviceid)
  const chooseDevice = () =>
    navigation.push('SelectOneDeviceScreen', {
      device,
      type,
      selectIdInfo: { currentDevice: reference ?? (deviceid ? { deviceid } : undefined) },
      selectHome: home,
      allHomeDeviceData: homes,
      onFinishSelect({ currentDevice }: SelectIdInfo, selectHome: Home) {
        change({ deviceid: currentDevice?.deviceid ?? '' })
        // Remembered so that the device page can start in this home again, even if the reference
        // itself doesn't lead to one.
        setHome(selectHome)
      },
    })
  // A new condition may be saved with its default amount and sign, hence canSave without a passed
  // difference. The stepper moves by halves in Celsius and by whole numbers otherwise. It counts
  // from the shown number: a stored 2.78 °C appears as 3, and a press on plus stores 3.5.
  return (
    <Page {...{ navigation, title, draft: { isChanged, canSave: !difference, save } }}>
      <Group note={I18n.t('DIFF_NOTE', { name: device.name })}>
        <Row
          name={I18n.t('DIFF_REFERENCE')}
          value={reference?.name ?? (deviceid ? I18n.t('DIFF_OTHER_DEVICE') : '')}
          onPress={chooseDevice}
        />
      </Group>
      <Group>
        <View style={styles.card}>
          <ChoiceBar<Difference['sign']>
            label={title}
            value={sign}
            choices={signs.map(([value, text]) => ({ value, text: I18n.t(text) }))}
            onPress={(next) => change({ sign: next })}
          />
          <Stepper
            label={title}
            value={_getShowValue(isF ? value * perDegree : value, unit)}
            unit={unit}
            step={isF || !isTemperature ? 1 : 0.5}
            onChange={(shown) => change({ value: toStored(shown) })}
          />
        </View>
      </Group>
    </Page>
  )
})

const stepperStyles = createStyles(() => ({
  card: { gap: HorizontalSize(28), padding: HorizontalSize(30) },
  stepper: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: HorizontalSize(8) },
}))
