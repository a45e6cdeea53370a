import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getSign, toShown, toTenths } from '../../../things/kits/readings/format'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { AutoMode } from './AutoMode'

type Ranges = Record<string, Record<string, readonly [number, number]>>
/** What the device's probe can measure, in the unit that is shown. */
function getRange({ protocol }: Thing, { controlType }: AutoMode, isFahrenheit: boolean) {
  const { dataSource } = protocol.constructor as unknown as { dataSource?: Ranges }
  const key = controlType === 'humidity' ? 'currentHumidity' : 'currentTemperature'
  const range = dataSource?.[key]?.[protocol['sensorType']]
  return range?.map((end) => (controlType === 'temperature' ? toTenths(toShown(end, isFahrenheit)) : end))
}

const states = [
  ['on', 'POWER_ON_STATE_ITEM_ON'],
  ['off', 'POWER_ON_STATE_ITEM_OFF'],
] as const

/** One limit of automatic control, and what the relay does beyond it. */
export default observer(function TemperatureAndHumiditySwitchScreen(
  props: ScreenProps<'TemperatureAndHumiditySwitchScreen'>,
) {
  const { navigation, route } = props
  const { name = '', AutoMode, operateMoreType, callBack, thing, unit } = route.params
  const [edited] = useState(() => AutoMode.copy())
  const [before] = useState(() => edited.describe())
  const [valueKey, stateKey] = operateMoreType
    ? (['highValue', 'highOperate'] as const)
    : (['lowValue', 'lowOperate'] as const)
  const value = edited[valueKey]
  const sign = getSign(edited.controlType, unit === 'f')

  const save = () => {
    const [lowest, highest] = getRange(thing, edited, unit === 'f') ?? [-Infinity, Infinity]
    if (value !== '' && (value < lowest! || value > highest!))
      return void ToastUtil.showToast(I18n.t('READING_RANGE', { from: lowest!, to: `${highest}${sign}` }))
    callBack(edited)
    navigation.pop()
  }
  useHeader(navigation, name, I18n.t('Save'), save, edited.describe() !== before)
  return (
    <Page>
      <Group>
        <NumberRow
          title={I18n.t('AUTO_CTL_LIMIT')}
          label={name}
          unit={sign}
          isSigned={edited.controlType === 'temperature'}
          value={value === '' ? undefined : value}
          onChange={(next) => edited.take({ [valueKey]: next ?? '' })}
        />
      </Group>
      <Group title={I18n.t('AUTO_CTL_THEN')}>
        {states.map(([state, text]) => (
          <Row
            key={state}
            name={I18n.t(text)}
            picked={edited[stateKey] === state}
            onPress={() => edited.take({ [stateKey]: state })}
          />
        ))}
      </Group>
    </Page>
  )
})
