import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { sendSetting } from '../../../things/settings/sendSetting'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { AutoMode, readTargets } from '../autoControl/AutoMode'
import { isComplete, withBothLimits } from '../autoControl/check'
import { passInching } from '../autoControl/inching'
import { getSensorErrors, ThresholdRows } from '../autoControl/ThresholdRows'
import { getTargets } from './periods'
import type { TEMPERATURE_HUMIDITY_PROTOCOL } from './protocol'

/** What the device has, or a first proposal for the reading that its probe gives. */
function begin(thing: Thing, { DEVICE_TYPE, TARGETS, unit }: TEMPERATURE_HUMIDITY_PROTOCOL): AutoMode {
  const { temperatureSensorError, humiditySensorError } = getSensorErrors(thing)
  const edit = TARGETS.length > 0
  const followed = edit && DEVICE_TYPE === 'humidity' ? 'humidity' : 'temperature'
  const isMissing = followed === 'humidity' ? humiditySensorError : temperatureSensorError
  const other = followed === 'humidity' ? 'temperature' : 'humidity'
  const mode = new AutoMode({
    edit,
    enable: DEVICE_TYPE !== 'normal' || !edit,
    controlType: isMissing ? other : followed,
  })
  readTargets(mode, TARGETS, unit === 'f')
  return mode
}

function toParams(mode: AutoMode, isFahrenheit: boolean): Params {
  if (!mode.enable) return { deviceType: 'normal', mainSwitch: 'off' }
  const targets = getTargets(withBothLimits(mode), isFahrenheit)
  return { mainSwitch: 'on', deviceType: mode.controlType, targets }
}

/** Lets the switch follow a reading by itself, at all times. */
export default observer(function AutoModeScreen({ navigation, route }: ScreenProps<'AutoModeScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const protocol = thing.protocol as TEMPERATURE_HUMIDITY_PROTOCOL
  const [autoMode, replace] = useState(() => begin(thing, protocol))
  const [before] = useState(() => autoMode.describe())
  const { unit } = protocol

  const save = async () => {
    if (!isComplete(autoMode)) return
    const isInching = autoMode.enable && protocol.pulse === 'on'
    if (!(await passInching(isInching, () => OperatorUtils.handle(thing, { pulse: 'off' })))) return
    await sendSetting(thing, toParams(autoMode, unit === 'f'), {
      lan: protocol.getToggleApi(),
      onSuccess: () => navigation.pop(),
    })
  }
  useHeader(navigation, I18n.t('AUTO_CONTROL'), I18n.t('Save'), save, autoMode.describe() !== before)
  return (
    <Page>
      <ThresholdRows {...{ autoMode, thing, navigation, unit, replace }} />
      <Group>
        <Row name={I18n.t('Enabled')} on={autoMode.enable} onToggle={(enable) => autoMode.take({ enable })} />
      </Group>
      {protocol.TARGETS.length > 0 && (
        <Group note={I18n.t('AUTO_CTL_EFFECTIVE_NOTE')}>
          <Row
            name={I18n.t('AUTO_CTL_EFFECTIVE_PERIODS')}
            onPress={() => navigation.push('EffectivePeriodListScreen', { thing })}
          />
        </Group>
      )}
    </Page>
  )
})
