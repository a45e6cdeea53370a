/*
 * Two settings pages for the motor: a switch for its direction and a choice of its running mode.
 * Both show what the thing has reported, build the command with the motor's protocol and send it
 * as a setting.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { choiceScreen } from '../../../things/settings/choiceScreen'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { isReversed, runningModes } from './motorWords'
import { CURTAIN_MOTOR_PROTOCOL } from './protocol'

/** Sets which way the motor turns. */
export const CurtainDirectionScreen = observer(function CurtainDirectionScreen(
  props: ScreenProps<'CurtainDirectionScreen'>,
) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const setReversed = (isOn: boolean) => {
    // The protocol builds the command, so the page must be opened for a thing that has this
    // motor's state: the assertion leaves no fallback.
    const params = stateOf(thing, CURTAIN_MOTOR_PROTOCOL)!.setMotorDir(isOn ? 'reverse' : 'forward')
    return sendSetting(thing, params, quietOptions)
  }
  return (
    <Page navigation={navigation} title={I18n.t('CURTAIN_DIRECTION')}>
      <Group note={I18n.t('CURTAIN_DIRECTION_NOTE')}>
        <Row name={I18n.t('DIRECTION_REVERSE')} on={isReversed(thing)} onToggle={setReversed} />
      </Group>
    </Page>
  )
})

/** Chooses whether the motor moves only while a button is held, or by itself to a position. */
export const RunningModeSettingScreen = choiceScreen({
  title: 'MOVE_MODE',
  choices: runningModes,
  // Converted so that a mode reported as "2" matches the id 2. Without a reported mode this is
  // NaN, which equals no id, so neither choice is picked.
  picked: ({ protocol }) => Number(protocol.getReported('runningMode')),
  toParams: (id, thing) => stateOf(thing, CURTAIN_MOTOR_PROTOCOL)!.setRunningMode(id),
  vibrates: true,
})
