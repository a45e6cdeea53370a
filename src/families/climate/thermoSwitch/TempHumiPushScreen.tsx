import { toJS } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { Result } from '../../../core/result'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import {
  fromShown,
  getSign,
  isFahrenheit,
  type Quantity,
  toShown,
  toTenths,
} from '../../../things/kits/readings/format'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

/** Beyond these the cloud sends a notice. In degrees Celsius, or percent. */
interface Limits {
  enable?: boolean
  high?: number
  low?: number
}
export type TempHumiNotify = Partial<Record<Quantity, Limits>>

const quantities = [
  { quantity: 'temperature', name: 'Temperature' },
  { quantity: 'humidity', name: 'Humidity' },
] as const
const key = 'tempHumiNotify'

function findFault(struct: TempHumiNotify) {
  for (const { enable, high, low } of Object.values(struct)) {
    if (!enable) continue
    if (high === undefined && low === undefined) return 'enter_condition' as const
    if (high !== undefined && low !== undefined && high <= low) return 'first_larger_second' as const
  }
  return undefined
}

/** When a reading is worth a notice. */
export default observer(function TempHumiPushScreen({ navigation, route }: ScreenProps<'TempHumiPushScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const isF = isFahrenheit(thing)
  const [before] = useState<TempHumiNotify>(() => toJS(thing.userSetting[key]) ?? {})
  const [struct, setStruct] = useState(before)
  const change = (quantity: Quantity, limits: Limits) =>
    setStruct({ ...struct, [quantity]: { ...struct[quantity], ...limits } })

  const save = async () => {
    const fault = findFault(struct)
    if (fault) return void ToastUtil.showToast(I18n.t(fault))
    void LoadingUtil.loading()
    const { deviceid } = thing
    const result = await ThingHttp.updateThingSetting({ deviceidList: [deviceid], settings: { [key]: struct } })
      .catch((error: unknown) => error as Result)
      .finally(() => LoadingUtil.hiddenLoading())
    if (result?.error !== 0) return HttpErrorCodes.interceptorWithV2(result)
    ;(findCurrent(thing) ?? thing).updateUserSettings({ [key]: struct })
    navigation.pop()
  }
  const isChanged = JSON.stringify(struct) !== JSON.stringify(before)
  useHeader(navigation, route.params.name, I18n.t('Save'), save, isChanged)

  const renderLimit = (quantity: Quantity, end: 'high' | 'low') => {
    const inF = isF && quantity === 'temperature'
    const limit = struct[quantity]?.[end]
    const name = I18n.t(end === 'high' ? 'TEMP_HUMI_PUSH_ABOVE' : 'TEMP_HUMI_PUSH_BELOW')
    return (
      <NumberRow
        title={name}
        label={`${I18n.t(quantity === 'humidity' ? 'Humidity' : 'Temperature')}, ${name}`}
        unit={getSign(quantity, inF)}
        isSigned={quantity === 'temperature'}
        value={limit === undefined ? undefined : toTenths(toShown(limit, inF))}
        onChange={(next) => change(quantity, { [end]: next === undefined ? undefined : fromShown(next, inF) })}
      />
    )
  }
  return (
    <Page>
      <Group note={I18n.t('TEMP_HUMI_PUSH_NOTE')}>
        {quantities.map(({ quantity, name }) => (
          <Row
            key={quantity}
            name={I18n.t(name)}
            on={struct[quantity]?.enable ?? false}
            onToggle={(enable) => change(quantity, { enable })}
          />
        ))}
      </Group>
      {quantities.map(
        ({ quantity, name }) =>
          struct[quantity]?.enable && (
            <Group key={quantity} title={I18n.t(name)}>
              {renderLimit(quantity, 'high')}
              {renderLimit(quantity, 'low')}
            </Group>
          ),
      )}
    </Page>
  )
})
