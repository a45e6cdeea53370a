import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { ActiveTimeRow } from '../autoControl/ActiveTimeRow'
import type { AutoMode } from '../autoControl/AutoMode'
import { passInching } from '../autoControl/inching'
import { getSensorErrors, ThresholdRows } from '../autoControl/ThresholdRows'
import { explainLastEntry, getProtocol, switchInchingOff } from './commands'
import { judgeEffTime, toAutoMode } from './entries'
import { getItemText } from './FinalStateOfRelayScreen'
import type { NEW_TEMP_HUMIDITY_PROTOCOL } from './protocol'

type Thing = ScreenProps<'ConfigAutoControlScreen'>['route']['params']['thing']

/** Why an entry can't be saved; the first reason counts. */
function findFault(mode: AutoMode, thing: Thing, { autoControl }: NEW_TEMP_HUMIDITY_PROTOCOL): TextKey | undefined {
  const { highValue: high, lowValue: low, controlType } = mode
  const { temperatureSensorError, humiditySensorError } = getSensorErrors(thing)
  if (high === '' && low === '') return 'enter_condition'
  if (high === '' || low === '') return 'CONTENT_CANT_EMPTY'
  if (Number(high) === Number(low)) return 'UNALLOW_EQUAL'
  if (Number(high) < Number(low)) return 'first_larger_second'
  if (controlType === 'humidity' ? humiditySensorError : temperatureSensorError) return 'NO_SENSOR_CONNECTED'
  return judgeEffTime(autoControl, mode) ? 'UJM8_REPEAT_EFF_TIME' : undefined
}

/** A time that ends when it begins is none. */
function accepts({ type, startTime, stopTime }: SceneEffectiveDateTime): boolean {
  const isEmpty = type !== 'any' && startTime.startHour === stopTime.endHour && startTime.startMin === stopTime.endMin
  if (isEmpty) ToastUtil.showToast(I18n.t('UNALLOW_EQUAL'))
  return !isEmpty
}

/** One entry of automatic control. Its opener saves it. */
export default observer(function ConfigAutoControlScreen(props: ScreenProps<'ConfigAutoControlScreen'>) {
  const { navigation, route } = props
  const { index = 0, edit = false, actions, onSubmitAutoControl, onPressDelete } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const protocol = getProtocol(thing)
  const { isFahrenheit } = protocol
  const entry = edit ? actions : undefined
  const [autoMode, replace] = useState(() => toAutoMode(thing, isFahrenheit, index, entry))
  const [before] = useState(() => autoMode.describe())

  const save = async () => {
    const fault = findFault(autoMode, thing, protocol)
    if (fault) return void ToastUtil.showToast(I18n.t(fault))
    const isInching = protocol.pulseConfig['pulse'] === 'on'
    if (await passInching(isInching, () => switchInchingOff(thing))) await onSubmitAutoControl(autoMode, navigation)
  }
  useHeader(navigation, I18n.t('AUTO_CONTROL'), I18n.t('Save'), save, autoMode.describe() !== before)

  const _onPressDelete = () => {
    const { autoControl, autoControlEnabled } = protocol
    const isNeeded =
      DeviceFunctionCreator.isSupportAutoControlEnable(thing) &&
      autoControlEnabled === 1 &&
      autoControl.length > 1 &&
      protocol.isLastOpenAutoControlItem({ item: entry!, index })
    if (isNeeded) return void explainLastEntry()
    DialogUtil.createWarnDialog({
      title: I18n.t('SURE_DELETE'),
      isDanger: true,
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('CONFIRM'),
      confirmCallBack: () => void onPressDelete?.(autoMode, navigation),
    })
  }
  return (
    <Page>
      <ThresholdRows {...{ autoMode, thing, navigation, replace }} unit={isFahrenheit ? 'f' : 'c'} />
      <ActiveTimeRow {...{ autoMode, thing, navigation, accepts }} />
      {autoMode.finalStateOfRelay && (
        <Group>
          <Row
            name={I18n.t('FINAL_STATE_OF_RELAY')}
            value={getItemText(autoMode.finalStateOfRelay)}
            onPress={() => navigation.push('FinalStateOfRelayScreen', { AutoMode: autoMode, thing })}
          />
        </Group>
      )}
      {edit && <DangerButton name={I18n.t('delete')} onPress={_onPressDelete} />}
    </Page>
  )
})
