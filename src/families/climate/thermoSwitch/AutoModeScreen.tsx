/*
 * Edits the limits by which a switch follows temperature or humidity at all times, and sends them
 * to the device. `readRule` turns the device's state into a draft, the page edits that draft, and
 * `save` checks it, has inching ended if needed and hands the change to the record from
 * `controlOf`. That record checks the merged result again before `send` builds the device's
 * parameters. The link to the active times appears only once the device has limits.
 */
import { observer } from 'mobx-react-lite'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import { toCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { readableScreen } from '../../../things/detail/readableScreen'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { PlanPage, refusePlan } from '../../../things/timers/PlanPage'
import { Row } from '../../../ui/page/Row'
import { areCrossed, AutoMode, limitNames, mergeAction, readTargets } from '../autoControl/AutoMode'
import type { Target } from '../autoControl/limits'
import { isComplete, withBothLimits } from '../autoControl/check'
import { confirmInchingOff } from '../autoControl/inching'
import { getSensorErrors, ThresholdRows } from '../autoControl/ThresholdRows'
import { draftOf, useAutoMode } from '../autoControl/useAutoMode'
import { TEMPERATURE_HUMIDITY_PROTOCOL } from './protocol'

declare module '../../../core/module' {
  interface Routes {
    AutoModeScreen: { thing: Thing }
  }
}
/**
 * Looks the state up through `toCurrent` on each call, so a record created earlier doesn't keep
 * reading an outdated device object.
 */
const getState = (thing: Thing) => stateOf(toCurrent(thing), TEMPERATURE_HUMIDITY_PROTOCOL)

/** The device's settings, or proposed ones for the reading that its probe measures. */
function readRule(thing: Thing, { DEVICE_TYPE, TARGETS, unit, followed }: TEMPERATURE_HUMIDITY_PROTOCOL): AutoMode {
  const { temperatureSensorError, humiditySensorError } = getSensorErrors(thing)
  // Existing limits make this an edit. Without them the draft starts enabled, even though the
  // device reports 'normal'.
  const edit = TARGETS.length > 0
  // When just one sensor has an error, the working one decides the reading, whatever the device
  // followed before.
  const hasOneReading = temperatureSensorError !== humiditySensorError
  const measured = temperatureSensorError ? 'humidity' : 'temperature'
  const mode = new AutoMode({
    isFahrenheit: unit === 'f',
    edit,
    enable: DEVICE_TYPE !== 'normal' || !edit,
    // while it is off, the device doesn't report which reading its limits are for
    controlType: hasOneReading || !edit ? measured : followed,
  })
  // Limits are taken over only if they belong to the chosen reading. Say the device followed
  // temperature and that sensor now fails: `controlType` becomes 'humidity', `followed` is still
  // 'temperature', and the old limits are left out instead of being shown as humidity.
  if (mode.controlType === (followed ?? measured)) readTargets(mode, TARGETS, unit === 'f')
  return mode
}

interface Control {
  mainSwitch: string
  deviceType: string
  targets: Target[]
}
/** The device's automatic control as a stored record. */
const controlOf = (thing: Thing): Stored<Control | undefined> =>
  paramsOf<Control | undefined>(
    thing,
    ['mainSwitch', 'deviceType', 'targets'],
    () => {
      const state = getState(thing)
      return state && { mainSwitch: state.MAIN_SWITCH, deviceType: state.DEVICE_TYPE, targets: state.TARGETS }
    },
    (next) => ({ ...next }),
    {
      // Crossed limits don't matter for 'normal', so automatic control can still be turned off
      // while the stored limits are crossed.
      check: (next) =>
        refusePlan(thing) ?? (next.deviceType !== 'normal' && areCrossed(next) ? 'first_larger_second' : undefined),
      send(device, changes) {
        // `changes` may hold only some of the fields, so the known record fills in the rest. For
        // 'normal' the targets are dropped: turning off sends just `mainSwitch` 'off' and
        // `deviceType` 'normal'.
        const { mainSwitch, deviceType, targets }: Partial<Control> = { ...controlOf(thing).getKnown(), ...changes }
        // the device takes them together
        const params = { mainSwitch, deviceType, ...(deviceType !== 'normal' && { targets }) }
        return sendSetting(device, params, { lan: getState(thing)?.getToggleApi(), onSuccess: () => undefined })
      },
    },
  )

/** Lets the switch follow a reading by itself, at all times. */
const AutoModeScreen = observer(function AutoModeScreen({ navigation, route }: ScreenProps<'AutoModeScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const protocol = stateOf(thing, TEMPERATURE_HUMIDITY_PROTOCOL)!
  const isFahrenheit = protocol.unit === 'f'
  const autoMode = useAutoMode(() => readRule(thing, protocol))
  const { enable } = autoMode

  const save = async () => {
    // Completeness comes first, so nobody is asked to give up inching for a rule that can't be
    // saved yet.
    if (!isComplete(autoMode, thing, isFahrenheit)) return false
    const isInching = enable && protocol.pulse === 'on'
    // If the user declines, nothing is sent and the draft remains.
    if (!(await confirmInchingOff(isInching, () => OperatorUtils.handle(thing, { pulse: 'off' })))) return false
    // The update is computed from the `fresh` record instead of the one the page opened with.
    // Turning off keeps its targets in the record, although `send` leaves them out.
    return controlOf(thing).change((fresh) =>
      enable
        ? { mainSwitch: 'on', ...mergeAction(withBothLimits(autoMode), isFahrenheit, limitNames.older, fresh) }
        : { ...fresh, mainSwitch: 'off', deviceType: 'normal' },
    )
  }
  return (
    <PlanPage thing={thing} navigation={navigation} title={I18n.t('AUTO_CONTROL')} draft={draftOf(autoMode, save)}>
      <ThresholdRows {...{ autoMode, thing, navigation }} unit={protocol.unit} />
      <Group>
        <Row name={I18n.t('Enabled')} on={enable} onToggle={(next) => autoMode.set({ enable: next })} />
      </Group>
      {protocol.TARGETS.length > 0 && (
        <Group note={I18n.t('AUTO_CTL_EFFECTIVE_NOTE')}>
          <Row
            name={I18n.t('AUTO_CTL_EFFECTIVE_PERIODS')}
            onPress={() => navigation.push('EffectivePeriodListScreen', { thing })}
          />
        </Group>
      )}
    </PlanPage>
  )
})
/**
 * The page asserts with `!` that this state exists, so the lookup given here has to stay the same
 * as the one inside the component.
 */
export default readableScreen((thing) => stateOf(thing, TEMPERATURE_HUMIDITY_PROTOCOL), AutoModeScreen)
