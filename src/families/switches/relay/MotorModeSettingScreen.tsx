/*
 * Edits a draft of the motor's settings and hands it back through `motorModeCallBack`, without
 * sending anything to the relay itself. The draft starts from the route's params, which hold the
 * opener's unsaved choices, and not from the device. The device's state is read just to decide
 * whether calibration is offered.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { HBKN_M8_PROTOCOL, WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { motorSwitches } from './workMode'

/** Settings of the motor's wall switch and direction. Returned to the page of the work mode, which sends them. */
export default observer(function MotorModeSettingScreen({ navigation, route }: ScreenProps<'MotorModeSettingScreen'>) {
  // The callback is set apart, so `params` holds just the thing and the values that the page was
  // opened with.
  const { motorModeCallBack, ...params } = route.params
  const thing = useCurrentThing(params.thing, navigation)
  const [motorSwMode, setSwitch] = useState(params.motorSwMode)
  // The page works with booleans, the settings with 0 and 1. Any value other than 1 counts as not
  // reversed.
  const [isOutputReversed, setOutputReversed] = useState(params.OUTPUT_REVERSE === 1)
  const [isSwitchReversed, setSwitchReversed] = useState(params.MOTOR_SW_REVERSE === 1)
  const save = () => {
    // A missing or zero kind of switch shows a toast and returns nothing, so the callback isn't
    // called and `save` doesn't report success.
    if (!motorSwMode) return void toast('M8_MOTOR_MODE_UNSELECT_EXTERNAL_SWITCH')
    const [outputReverse, motorSwReverse] = [Number(isOutputReversed), Number(isSwitchReversed)]
    motorModeCallBack({ motorSwMode, outputReverse, motorSwReverse })
    return true
  }
  // Compares with the opening values, so switching something on and off again leaves no change.
  const isChanged =
    motorSwMode !== params.motorSwMode ||
    isOutputReversed !== (params.OUTPUT_REVERSE === 1) ||
    isSwitchReversed !== (params.MOTOR_SW_REVERSE === 1)
  const draft = { isChanged, canSave: !motorSwMode, save } // "Save" asks for the kind of switch if there is none yet
  const relay = stateOf(thing, HBKN_M8_PROTOCOL)
  // Calibration depends on what the relay reports, not on the choice in the editor: a motor mode
  // that is picked but not yet saved doesn't show the row.
  const isMotor = relay?.WORK_MODE === WorkMode.asMotor && relay.INIT_SETTING === 1
  return (
    <Page navigation={navigation} title={I18n.t('MOTOR_SETTINGS')} draft={draft}>
      <Group title={I18n.t('OUTER_SWITCH_TYPE')}>
        {motorSwitches.map(({ id, name, description }) => (
          <Row
            key={id}
            name={I18n.t(name)}
            description={I18n.t(description)}
            picked={id === motorSwMode}
            onPress={() => setSwitch(id)}
          />
        ))}
      </Group>
      <Group note={I18n.t('MOTOR_REVERSE_NOTE')}>
        <Row name={I18n.t('MOTOR_OUTPUT_REVERSE')} on={isOutputReversed} onToggle={setOutputReversed} />
        <Row name={I18n.t('MOTOR_SWITCH_REVERSE')} on={isSwitchReversed} onToggle={setSwitchReversed} />
      </Group>
      {isMotor && (
        <Group note={I18n.t('STROKE_CALIBRATION_NOTE')}>
          <Row
            name={I18n.t('STROKE_CALIBRATION')}
            onPress={() => navigation.push('StrokeCalibrationScreen', { thing })}
          />
        </Group>
      )}
    </Page>
  )
})
