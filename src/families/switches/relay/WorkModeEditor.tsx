/*
 * Edits a relay's mode and the settings that go with it as one draft, and sends them together
 * through `saveWorkMode`. The pages for wall switches and the motor get the draft's values and
 * return theirs through callbacks, which end in `changeSettings`. On each render the draft is
 * merged with what the device reports. Leaving motor mode needs the user's confirmation, either
 * when choosing or at the latest when saving.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isSame, mergeEdits } from '../../../things/changes/mergeEdits'
import { DeviceMaskComponent, isMasked } from '../../../things/detail/DeviceMaskComponent'
import { HBKN_M8_PROTOCOL, WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import {
  askToLeaveMotor,
  getWorkModes,
  lacksPower,
  type MotorSettings,
  pickSettings,
  readSettings,
  saveWorkMode,
  type SwitchReversals,
  type SwitchTypes,
  type WorkSettings,
} from './workMode'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  /** The first setup of a new relay. */
  isFirst?: boolean
  /**
   * Handed on to `saveWorkMode`; this component doesn't call it itself.
   */
  onSaved?(): void
}

/** Chooses what is connected to a relay, and its kind of wall switch. Sent with "Save". */
export const WorkModeEditor = observer(function WorkModeEditor({ navigation, isFirst, onSaved, ...props }: Props) {
  const thing = useCurrentThing(props.thing, navigation)
  const found = readSettings(thing)
  // In the first setup no mode is taken from the device, so no row is picked and the owner has to
  // choose.
  const foundMode = isFirst ? undefined : stateOf(thing, HBKN_M8_PROTOCOL)?.WORK_MODE
  // Settings that the user hasn't changed follow the device, as another phone may change them.
  const [mode = foundMode, setMode] = useState<number>()
  // `opened` is what the device reported when the edit was made, `mine` is that with the user's
  // changes. `mergeEdits` needs both to tell an edit from an old value.
  const [edits, setEdits] = useState({ opened: found, mine: found })
  const settings = mergeEdits(edits.opened, edits.mine, found, ['swMode', 'swReverse', 'motor'])
  // Remembers a confirmed warning until "Save", so the user isn't asked twice.
  const isWarned = useRef(false)
  // Builds on the merged settings and renews `opened` along with `mine`. Building on the old
  // `mine` would bring back values that the device has replaced since.
  const changeSettings = (part: Partial<WorkSettings>) => setEdits({ opened: found, mine: { ...settings, ...part } })

  // Judged by the mode that the device reports. It is false throughout the first setup, where
  // `foundMode` is undefined.
  const leavesMotor = (next: number) => foundMode === WorkMode.asMotor && next !== WorkMode.asMotor
  const chooseMode = async (next: number) => {
    if (leavesMotor(next)) {
      // Declining keeps the mode that was picked before.
      if (!(await askToLeaveMotor())) return
      isWarned.current = true
    }
    setMode(next)
  }
  const save = async () => {
    if (!mode) return toast('M8_FIRST_USR_ALERT')
    // Asks here if choosing didn't: the relay may have become a motor after the user picked a
    // meter, for example from another phone.
    if (leavesMotor(mode) && !isWarned.current && !(await askToLeaveMotor())) return
    await saveWorkMode({ thing, mode, settings, isFirst, onSaved })
  }
  const isAway = isFirst && isMasked(thing)
  // Compares just the settings that `pickSettings` takes for the chosen mode.
  const isChanged = mode !== foundMode || !isSame(pickSettings(found, mode), pickSettings(settings, mode))
  // "Save" also works without a change: it asks a new relay's owner for a choice, and gives a meter the power that it lacks
  const canSave = isFirst || (mode === WorkMode.asMeter && lacksPower(thing))
  const head = { navigation, title: I18n.t('WORKING_MODE') }

  // Passes the draft and not the device's values, so opening the page again shows choices that
  // aren't saved yet.
  const openSwitches = () =>
    navigation.push('PowerStatisticsChannelSelectScreen', {
      thing,
      title: I18n.t('EXTERNAL_MODE'),
      swMode: settings.swMode,
      swReverse: settings.swReverse,
      intentPage: 'SwitchModeSettingScreen',
      switchModeCallBack: (swMode: SwitchTypes, swReverse: SwitchReversals) => changeSettings({ swMode, swReverse }),
    })
  const openMotor = () =>
    navigation.push('MotorModeSettingScreen', {
      thing,
      motorSwMode: settings.motor.motorSwMode,
      MOTOR_SW_REVERSE: settings.motor.motorSwReverse,
      OUTPUT_REVERSE: settings.motor.outputReverse,
      motorModeCallBack: (motor: MotorSettings) => changeSettings({ motor }),
    })
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (isAway)
    return (
      <Page {...head} scrolls={false}>
        <DeviceMaskComponent thing={thing} navigation={navigation} bar={[]} />
      </Page>
    )
  return (
    <Page {...head} draft={{ isChanged, canSave, save }}>
      <Group title={isFirst ? I18n.t('M8_FIRST_USR_ALERT') : undefined} note={!isFirst && I18n.t('WORKING_MODE_NOTE')}>
        {getWorkModes(thing).map(({ id, name, description }) => (
          <Row
            key={id}
            name={I18n.t(name)}
            description={I18n.t(description)}
            picked={id === mode}
            onPress={() => void chooseMode(id)}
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
