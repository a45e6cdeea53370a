/*
 * The chosen mode completes the task from the route params, and the whole is written to the panel
 * as `HMI_ATCDevice`. Before that the panel's missed state is read, because both the request and
 * the handling of the former device depend on it. After a success the setup's pages are closed by
 * `routKey`, and the detail page is opened if `opens` asks for it.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { closeFrom, globalPush } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { readMissed } from '../../../things/changes/ofThing'
import { toCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Flame, Snowflake } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'
import { hasTask, isSameTask, switchOffTaskAfter } from './task'

const modes = [
  { type: 'heat', name: 'THERMOSTAT_HEATS', icon: Flame },
  { type: 'cool', name: 'THERMOSTAT_COOLS', icon: Snowflake },
] as const

/** Asks whether the device that the panel's thermostat switches heats or cools, and so ends the thermostat's setup. */
export default observer(function SelectTemperatureMode({ navigation, route }: ScreenProps<'SelectTemperatureMode'>) {
  const { task, routKey, opens } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const chooseMode = async (type: 'heat' | 'cool') => {
    void LoadingUtil.loading() // `sendSetting` ends it
    // If the state can't be read, nothing is sent. The spinner must be hidden here, since
    // `sendSetting` isn't reached.
    if (!(await readMissed(thing, ['HMI_ATCDevice', 'ATCEnable']))) {
      LoadingUtil.hiddenLoading()
      return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
    }
    // The thing is looked up anew, as the one from the render may be older than what has just been
    // read.
    const state = stateOf(toCurrent(thing), INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)
    const before = state?.runningTask // while the thermostat is off, its device was switched on by hand
    // On a first setup `ATCEnable: 0` goes out in the same request. If the panel already has a
    // task, the field is left out and the thermostat keeps its state.
    const params = {
      HMI_ATCDevice: { ...task, type, precision: 1 },
      ...(!(state && hasTask(state)) && { ATCEnable: 0 }), // the user hasn't chosen a target yet
    }
    const sendTask = () => sendSetting(thing, params, { onSuccess: () => undefined })
    // The sending is passed as a function, so that `switchOffTaskAfter` can run it itself. This
    // path is taken only if another task was running; with none, or the same one, the setting is
    // sent directly.
    const isDone = await (before && !isSameTask(before, task) ? switchOffTaskAfter(before, sendTask) : sendTask())
    // After a failure the page stays open for another try. If the user has left it meanwhile, no
    // pages are closed or opened.
    if (!isDone || !navigation.isFocused()) return
    closeFrom(navigation, routKey)
    if (opens) globalPush('HMIThermostatDetailScreen', { thing })
  }
  return (
    <Page navigation={navigation} title={I18n.t('THERMOSTAT')}>
      <Group title={I18n.t('THERMOSTAT_KIND')}>
        {modes.map(({ type, name, icon }) => (
          <Row key={type} icon={icon} name={I18n.t(name)} onPress={() => void chooseMode(type)} />
        ))}
      </Group>
    </Page>
  )
})
