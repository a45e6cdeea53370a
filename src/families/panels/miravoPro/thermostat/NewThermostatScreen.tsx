/*
 * Collects the details of a new thermostat in five steps, which can be done in any order and
 * repeated. The answer to each step is merged into one partial record, and the values of the rows,
 * the count of finished steps and the state of the button are derived from it. Nothing is created
 * here. The record and the devices touched so far go to the next page as route parameters, and
 * later touches come back through a callback.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { Size } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { writeList } from '../../../../core/util/words'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { Check } from '../../../../ui/icons'
import { chooseInSheet, openSheet } from '../../../../ui/lists/openSheet'
import { MainButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { QXText } from '../../../../ui/text/QXText'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { choosePrecision, chooseSensor, editName, writePrecision } from './choices'
import type { Touched } from './DeviceChoice'
import { type ControlType, isPanelF, TempControlType } from './record'
import type { SourceInfo } from './scenePairs'
import { TargetRow } from './TargetRow'
import { getUnit, type Unit, defaultTargets, writeTarget } from './units'

/**
 * The order here is also that of the choices in the sheet. The names are text keys, translated
 * only when they are shown.
 */
const kinds: readonly { id: ControlType; name: 'THERMOSTAT_HEATS' | 'THERMOSTAT_COOLS' }[] = [
  { id: TempControlType.TempControlTypeHeat, name: 'THERMOSTAT_HEATS' },
  { id: TempControlType.TempControlTypeCool, name: 'THERMOSTAT_COOLS' },
]

interface TargetProps {
  unit: Unit
  start: number
  onChoose(celsius: number): void
}
/**
 * Keeps the slider's value to itself until the button is pressed, so closing the sheet leaves the
 * record as it was. Both start and the result are in °C.
 */
function TargetSheet({ unit, start, onChoose }: TargetProps) {
  const [celsius, set] = useState(start)
  return (
    <>
      <Group>
        <TargetRow {...{ unit, celsius }} onChange={set} />
      </Group>
      <MainButton name={I18n.t('CONFIRM')} onPress={() => onChoose(celsius)} />
    </>
  )
}
/** Lets the user set the target in a sheet; undefined if they close it. */
const chooseTarget = (unit: Unit, start: number): Promise<number | undefined> =>
  new Promise((answer) =>
    openSheet({ title: I18n.t('THERMOSTAT_TARGET'), onClosed: () => answer(undefined) }, (close) => {
      // Answers before it closes. If closing runs onClosed, that answers undefined, and a promise
      // keeps only its first answer, so in the reverse order the chosen target would be lost.
      const chooseTemperature = (celsius: number) => {
        answer(celsius)
        close()
      }
      return <TargetSheet {...{ unit, start }} onChoose={chooseTemperature} />
    }),
  )

function StepMark({ number, isDone }: { number: number; isDone: boolean }) {
  const styles = stepStyles.use()
  return (
    <View style={[styles.mark, isDone && styles.done]}>
      {isDone ? (
        <Check size={Size(28)} color={styles.check.color} />
      ) : (
        <QXText role="small" digits>
          {number}
        </QXText>
      )}
    </View>
  )
}

/** Asks for the sensor, the kind and the target of a new thermostat. Its devices are chosen on the next page. */
export default observer(function NewThermostatScreen({ navigation, route }: ScreenProps<'NewThermostatScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const unit = getUnit(isPanelF(thing))
  const [info, set] = useState<Partial<SourceInfo>>({})
  const touched = useRef<Touched>(new Map()) // on the next page, which may be left and opened again
  const { deviceid, type, targetTemp, precision, name } = info
  // Merges into the latest state, not into the info of this render. Answers arrive after a wait,
  // when that info may be outdated, and spreading it would drop fields set since then.
  const updateInfo = (part: Partial<SourceInfo>) => set((latest) => ({ ...latest, ...part }))
  // An answer of undefined means that nothing was chosen, so the field keeps its old value. The
  // type parameter ties the answer to the key.
  const chooseField = async <K extends keyof SourceInfo>(key: K, choosing: Promise<SourceInfo[K] | undefined>) => {
    const value = await choosing
    if (value !== undefined) updateInfo({ [key]: value })
  }
  const kind = kinds.find(({ id }) => id === type)
  const chooseKind = () =>
    chooseInSheet({
      title: I18n.t('THERMOSTAT_TYPE'),
      choices: kinds.map((one) => ({ id: one.id, name: I18n.t(one.name) })),
      picked: type ?? ('' as ControlType),
    })
  // A step counts as open while its value is falsy, and the marks, the note and the button all
  // follow from that. The sensor's name is looked up on each render, so its step opens again if
  // the device can no longer be found.
  const steps = [
    {
      name: I18n.t('THERMOSTAT_SENSOR'),
      value: deviceid && ThingsStore.findDeviceEntityById(deviceid)?.name,
      onPress: () => chooseField('deviceid', chooseSensor(deviceid)),
    },
    {
      name: I18n.t('THERMOSTAT_TYPE'),
      value: kind && I18n.t(kind.name),
      onPress: () => chooseField('type', chooseKind()),
    },
    {
      name: I18n.t('THERMOSTAT_TARGET'),
      value: targetTemp && writeTarget(targetTemp, unit.isF),
      // Starts from the target chosen before, else from the default of the chosen kind. While no
      // kind is chosen, the default for heating is used.
      onPress: () => chooseField('targetTemp', chooseTarget(unit, targetTemp ?? defaultTargets[type ?? 'heat'])),
    },
    {
      name: I18n.t('CONTROL_TEMPERATURE_PRECISION'),
      value: precision && writePrecision(precision),
      onPress: () => chooseField('precision', choosePrecision(precision)),
    },
    {
      name: I18n.t('NAME'),
      value: name,
      // The name comes back through a callback instead of a promise, so it is merged here and not
      // by chooseField.
      onPress: () =>
        editName(navigation, name ?? '', (next) => {
          updateInfo({ name: next })
          return true
        }),
    },
  ]
  // With only the sensor and the kind chosen, three steps are missing: the note gets 2 of 5, and
  // openDeviceChoice names the three in a toast instead of going on.
  const missing = steps.filter(({ value }) => !value)
  const openDeviceChoice = () => {
    if (missing.length) return toast('THERMOSTAT_STILL', { names: writeList(missing.map((one) => one.name)) })
    // The cast relies on the check above: with no step missing, each of the five fields has a
    // value. The route key lets the last page close this one too, once the thermostat is made.
    navigation.push('TemAndHumOperateScreen', {
      thing,
      sourceInfo: info as SourceInfo,
      routeKey: route.key,
      touched: touched.current,
      // Writes to a ref, as nothing on this page is drawn from the touches. They are handed over
      // again when the next page is reopened.
      onTouched: (latest: Touched) => void (touched.current = latest),
    })
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('THERMOSTAT_NEW')}
      isChanged={missing.length < steps.length}
      bottom={<MainButton name={I18n.t('NEXT')} isIdle={missing.length > 0} onPress={openDeviceChoice} />}
    >
      <Group note={I18n.t('THERMOSTAT_STEPS', { done: steps.length - missing.length, count: steps.length })}>
        {steps.map(({ onPress, ...step }, place) => (
          <Row
            key={step.name}
            face={<StepMark number={place + 1} isDone={Boolean(step.value)} />}
            {...step}
            value={step.value || I18n.t('READING_CHOOSE')}
            onPress={() => void onPress()}
          />
        ))}
      </Group>
    </Page>
  )
})

const stepStyles = createStyles((colors) => ({
  mark: {
    width: Size(48),
    height: Size(48),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.buttonUnselectColor,
  },
  done: { backgroundColor: colors.buttonBackgroundColor },
  check: { color: colors.buttonTitleColor },
}))
