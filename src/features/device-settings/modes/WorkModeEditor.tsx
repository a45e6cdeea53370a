/*
 * Edits a relay's work mode together with the settings for its wall switch and motor. Mode and
 * settings are kept in local state; the pages for details hand their results back through
 * callbacks, and `saveWorkMode` gets everything at once. The same editor serves the first setup
 * and later changes, which differ in the mode picked at the start, the texts and the question
 * about leaving motor mode.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import {
  askToLeaveMotor,
  getWorkModes,
  type MotorSettings,
  readSettings,
  saveWorkMode,
  type SwitchReversals,
  type SwitchTypes,
} from './workMode'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  isFirst?: boolean
  onSaved(thing: Thing): void
}

/** What a relay drives, and how the wall switch at its inputs is made. Nothing is sent before "Save". */
export const WorkModeEditor = observer(function WorkModeEditor({ navigation, isFirst, onSaved, ...props }: Props) {
  const thing = useCurrentThing(props.thing, navigation)
  // In the first setup no mode is picked, even if the device reports one, so the user has to
  // choose.
  const [mode, setMode] = useState<number | undefined>(isFirst ? undefined : thing.protocol['WORK_MODE'])
  const [settings, setSettings] = useState(() => readSettings(thing))
  // Keeps the values from the first render, as its setter isn't taken. Settings are compared by
  // reference: each callback below makes a new object, so a result handed back counts as a change
  // even if its values are the same.
  const [found] = useState({ mode, settings })

  const save = () => {
    // Without a mode there is nothing to save, so the user is asked to choose one and the page
    // stays.
    if (!mode) return ToastUtil.showToast(I18n.t('M8_FIRST_USR_ALERT'))
    return saveWorkMode({ thing, mode, settings, isFirst, onSaved: () => onSaved(thing) })
  }
  useHeader(
    navigation,
    I18n.t('WORKING_MODE'),
    I18n.t('SAVE'),
    save,
    mode !== found.mode || settings !== found.settings,
  )

  const choose = async (next: number) => {
    // Looks at the mode the device has, not at the one picked on the page. If the device drives a
    // motor, each tap on another mode asks, while tapping the motor mode doesn't. In the first
    // setup there is no motor to leave.
    const leavesMotor = !isFirst && thing.protocol['WORK_MODE'] === WorkMode.asMotor && next !== WorkMode.asMotor
    if (!leavesMotor || (await askToLeaveMotor())) setMode(next)
  }
  const openSwitches = () =>
    navigation.push('PowerStatisticsChannelSelectScreen', {
      thing,
      title: I18n.t('EXTERNAL_MODE'),
      swMode: settings.swMode,
      swReverse: settings.swReverse,
      intentPage: 'SwitchModeSettingScreen',
      // Merges into the latest settings, so motor settings changed meanwhile are kept.
      switchModeCallBack: (swMode: SwitchTypes, swReverse: SwitchReversals) =>
        setSettings((now) => ({ ...now, swMode, swReverse })),
    })
  const openMotor = () =>
    navigation.push('MotorModeSettingScreen', {
      thing,
      motorSwMode: settings.motor.motorSwMode,
      MOTOR_SW_REVERSE: settings.motor.motorSwReverse,
      OUTPUT_REVERSE: settings.motor.outputReverse,
      // Replaces the motor's settings as a whole and leaves those of the wall switch. Both sets
      // survive a change of the picked mode, though only the matching row is shown.
      motorModeCallBack: (motor: MotorSettings) => setSettings((now) => ({ ...now, motor })),
    })
  return (
    <Page>
      <Group title={isFirst ? I18n.t('M8_FIRST_USR_ALERT') : undefined} note={!isFirst && I18n.t('WORKING_MODE_NOTE')}>
        {getWorkModes(thing).map(({ id, name, description }) => (
          <Row
            key={id}
            name={I18n.t(name)}
            description={I18n.t(description)}
            picked={id === mode}
            onPress={() => void choose(id)}
          />
        ))}
      </Group>
      <Group>
        {mode === WorkMode.asSwitch && <Row name={I18n.t('EXTERNAL_MODE')} onPress={openSwitches} />}
        {mode === WorkMode.asMotor && (
          <Row
            name={I18n.t('MOTOR_SETTINGS')}
            description={I18n.t('WORK_MODLE_MOTOR_SETTING_TITLE_DESC')}
            onPress={openMotor}
          />
        )}
      </Group>
    </Page>
  )
})
