/*
 * Shows the panel's readings above two sliders that correct them. Each slider starts from the
 * correction that the panel has reported and sends a new value under the same key, so
 * `tempCorrection` and `humiCorrection` name the limit, the state field and the setting alike. The
 * readings above include a correction only while the panel uses its own thermometer.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, writeNumber, writePercent } from '../../../core/texts/I18n'
import { keepOrder } from '../../../things/kits/readings/format'
import { describeSilence } from '../../../things/model/stateAge'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { SliderRow } from '../../../ui/sliders/SliderRow'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'
import { describeSilentSource } from './source'
import { PanelReadings } from './status'

/**
 * The largest correction in either direction: temperature runs from -10 to 10, humidity from -20
 * to 20. The keys are sent to the panel as they stand.
 */
const limits = { tempCorrection: 10, humiCorrection: 20 } as const
/**
 * Adds a plus sign by hand, as numbers only bring their minus: 3 with "°" becomes "+3°", while 0
 * stays without a sign.
 */
const writeOffset = (value: number, unit: string): string => {
  const offset = `${value > 0 ? '+' : ''}${value}`
  return keepOrder(unit === '%' ? writePercent(offset) : `${writeNumber(offset)}${unit}`)
}

/** Corrects the readings of the panel's own sensors. */
export default observer(function TemperatureCalibrateScreen(props: ScreenProps<'TemperatureCalibrateScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // The settings row that leads here needs `isOwnPanel`, which requires this state, hence the `!`.
  const protocol = stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)!
  const slider = (key: keyof typeof limits, name: string, unit: string) => (
    <SliderRow
      name={name}
      min={-limits[key]}
      max={limits[key]}
      value={protocol[key] ?? 0} // never corrected
      write={(value) => writeOffset(value, unit)}
      onChange={(value) => sendSetting(thing, { [key]: value }, { onSuccess: () => undefined })}
    />
  )
  return (
    <Page navigation={navigation} title={I18n.t('TEMPERATURE_CALIBRATE')}>
      <Group note={describeSilence(thing) || describeSilentSource(thing)}>
        <PanelReadings thing={thing} />
      </Group>
      <Group>{slider('tempCorrection', I18n.t('Temperature'), '°')}</Group>
      <Group note={I18n.t('TEMPERATURE_CALIBRATE_NOTE')}>{slider('humiCorrection', I18n.t('Humidity'), '%')}</Group>
    </Page>
  )
})
