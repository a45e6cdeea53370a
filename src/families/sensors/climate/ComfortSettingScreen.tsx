/*
 * Edits a sensor's four limits in one draft: a press on a preset replaces all four, a field
 * replaces just its own. The draft holds hundredths of a degree Celsius and of a percent, so a
 * limit passes through `toField` on its way to the screen and through `fromField` on its way back.
 * Fahrenheit therefore exists only in what is shown and typed. `comfortOf` supplies the stored
 * limits, the check and the sending.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, writeNumber, writePercent } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { isFahrenheit, keepOrder, temperatureSign } from '../../../things/kits/readings/format'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { useWaking } from '../../../things/settings/useWaking'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { type Comfort, type ComfortKey, comfortOf, fromField, isSameComfort, presets, toField } from './comfort'

/**
 * The order counts: the page takes the first two entries as the temperature group and the rest as
 * the humidity group.
 */
const fields = [
  ['tempComfortLower', 'COMFORT_FROM'],
  ['tempComfortUpper', 'COMFORT_TO'],
  ['humiComfortLower', 'COMFORT_FROM'],
  ['humiComfortUpper', 'COMFORT_TO'],
] as const

/** The temperatures and humidities at which a sensor's display shows a smiling face. */
export default observer(function ComfortSettingScreen(props: ScreenProps<'ComfortSettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const askForPress = useWaking(thing)
  // `saveAgain` is declared below, so it may be read only inside this inner function, which runs
  // once the sensor has failed to answer. Reading it while the draft is being created could throw,
  // as a `const` can't be used before its declaration has run.
  const draft = useDraft(() => comfortOf(thing, () => askForPress(saveAgain)))
  const saveAgain = async () => {
    if (await draft.save()) closePage(navigation)
  }

  const isF = isFahrenheit(thing)
  const sign = temperatureSign(isF)
  const describePreset = (comfort: Comfort) => {
    const writeLimit = (key: ComfortKey, inF = false) => writeNumber(toField(comfort[key], inF) ?? '--')
    const [lowest, highest] = [writeLimit('tempComfortLower', isF), writeLimit('tempComfortUpper', isF)]
    const [driest, dampest] = [writeLimit('humiComfortLower'), writeLimit('humiComfortUpper')]
    return [keepOrder(`${lowest}–${highest} ${sign}`), keepOrder(writePercent(`${driest}–${dampest}`))] as const
  }
  const renderField = ([key, name]: (typeof fields)[number]) => {
    const isTemperature = key.startsWith('temp')
    const title = I18n.t(isTemperature ? 'Temperature' : 'RELATIVE_HUMIDITY')
    // Humidity must stay out of the conversion: with `inF` set, a stored 4000 would show as 104
    // instead of 40.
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
          // The temperature text is also the row's key, so presets need different temperatures,
          // even if their humidities differ.
          const [temperature, humidity] = describePreset(preset)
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
      <Group title={I18n.t('Temperature')}>{fields.slice(0, 2).map(renderField)}</Group>
      <Group title={I18n.t('RELATIVE_HUMIDITY')} note={I18n.t('COMFORT_NOTE')}>
        {fields.slice(2).map(renderField)}
      </Group>
    </Page>
  )
})
