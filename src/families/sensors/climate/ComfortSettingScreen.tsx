import { reaction, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { isFahrenheit, keepOrder, temperatureSign } from '../../../things/kits/readings/format'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Group } from '../../../ui/page/Group'
import { leave } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { type Comfort, type ComfortKey, comfortOf, fromField, isSameComfort, presets, toField } from './comfort'
import { ZIGBEE_TEMP_HUMIDITY_PROTOCOL } from './protocol'

const fields = [
  ['tempComfortLower', 'COMFORT_FROM'],
  ['tempComfortUpper', 'COMFORT_TO'],
  ['humiComfortLower', 'COMFORT_FROM'],
  ['humiComfortUpper', 'COMFORT_TO'],
] as const
const noKey = -1

/** When a sensor finds the air pleasant. */
export default observer(function ComfortSettingScreen(props: ScreenProps<'ComfortSettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const sensor = stateOf(thing, ZIGBEE_TEMP_HUMIDITY_PROTOCOL)
  /** Asks for a press on the sensor, which wakes it. */
  const question = useRef<ReturnType<typeof DialogUtil.createNormalDialog>>(undefined)
  const askForPress = () => {
    question.current?.close()
    const dialog = DialogUtil.createNormalDialog({
      title: I18n.t('COMFORT_ASLEEP', { name: thing.name }),
      desc: I18n.t('COMFORT_PRESS'),
      operations: [{ text: I18n.t('CANCEL') }],
      onClosed: () => void (question.current === dialog && (question.current = undefined)),
    })
    question.current = dialog
  }
  const draft = useDraft(() => comfortOf(thing, askForPress))

  useEffect(() => {
    if (!sensor) return undefined
    const forget = () => runInAction(() => (sensor.key = noKey)) // the same press twice is two presses
    forget()
    const stop = reaction(
      () => sensor.key,
      (key) => {
        if (key === noKey) return
        forget()
        if (!question.current) return
        question.current.close()
        void draft.save().then((isDone) => isDone && leave(navigation))
      },
    )
    return () => {
      stop()
      question.current?.close()
    }
  }, [sensor, draft, navigation])

  const isF = isFahrenheit(thing)
  const sign = temperatureSign(isF)
  const write = (comfort: Comfort) => {
    const [lowest, highest] = [toField(comfort.tempComfortLower, isF), toField(comfort.tempComfortUpper, isF)]
    const [driest, dampest] = [toField(comfort.humiComfortLower, false), toField(comfort.humiComfortUpper, false)]
    return [keepOrder(`${lowest}–${highest} ${sign}`), keepOrder(`${driest}–${dampest}%`)] as const
  }
  const drawField = ([key, name]: (typeof fields)[number]) => {
    const isTemperature = key.startsWith('temp')
    const title = I18n.t(isTemperature ? 'Temperature' : 'RELATIVE_HUMIDITY')
    const inF = isTemperature && isF
    return (
      <NumberRow
        key={key}
        label={`${title}, ${I18n.t(name)}`}
        title={I18n.t(name)}
        unit={isTemperature ? sign : '%'}
        isSigned={isTemperature}
        value={toField(draft.value[key], inF)}
        onChange={(value) => draft.edit({ [key satisfies ComfortKey]: fromField(value, inF) })}
      />
    )
  }
  return (
    <Page navigation={navigation} title={I18n.t('COMFORT_RANGE')} draft={draft}>
      <Group title={I18n.t('COMFORT_PRESETS')}>
        {presets.map((preset) => {
          const [temperature, humidity] = write(preset)
          return (
            <Row
              key={temperature}
              name={temperature}
              description={humidity}
              picked={isSameComfort(preset, draft.value)}
              onPress={() => draft.edit(preset)}
            />
          )
        })}
      </Group>
      <Group title={I18n.t('Temperature')}>{fields.slice(0, 2).map(drawField)}</Group>
      <Group title={I18n.t('RELATIVE_HUMIDITY')} note={I18n.t('COMFORT_NOTE')}>
        {fields.slice(2).map(drawField)}
      </Group>
    </Page>
  )
})
