import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { paramsOf, readMissed } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { refusePlan } from '../../../things/timers/PlanPage'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { AutoMode, Change } from '../autoControl/AutoMode'
import { changeEntries, checkEntries, type Entries, findPlace, isStored } from './entries'
import { type AutoControlEntry, isEnabled } from './entry'
import { NEW_TEMP_HUMIDITY_PROTOCOL } from './protocol'

// A reload of the home makes new device records, so each function looks up the current one.

/** Whether the device is a switch with an external probe. */
export const hasProbes = (thing: Thing): boolean => Boolean(stateOf(thing, NEW_TEMP_HUMIDITY_PROTOCOL))
/** The newest state of a switch with an external probe. */
export const getState = (thing: Thing) => stateOf(toCurrent(thing), NEW_TEMP_HUMIDITY_PROTOCOL)

/** Switches automatic control as a whole; true when the device has accepted. */
export const enableAutoControl = (thing: Thing, params: { autoControlEnabled: 0 | 1 }): Promise<boolean> =>
  sendSetting(toCurrent(thing), params, {
    byQueue: true,
    lan: mdnsPath.LAN_ENABLE_AUTO_CONTROL,
    isQuiet: true,
    onSuccess: () => undefined,
  })

/** The rules of automatic control, as the device stores them. */
export const entriesOf = (thing: Thing): Stored<Entries | undefined> =>
  paramsOf<Entries | undefined>(
    thing,
    ['autoControl'],
    () => getState(thing)?.autoControl,
    (autoControl) => ({ autoControl }),
    {
      check: (next, fresh) => refusePlan(thing) ?? checkEntries(next, fresh),
      send: (device, params) =>
        sendSetting(device, params, {
          byQueue: true,
          lan: getState(thing)?.getHandleAutoControlApi(),
          isQuiet: true,
          onSuccess: () => undefined,
        }),
    },
  )

/** Adds, replaces or deletes the entry that the editor was opened for. */
export const getAutoControlParams = (
  { autoControl, thing, isFahrenheit }: NEW_TEMP_HUMIDITY_PROTOCOL,
  autoMode: AutoMode,
  kind: Change,
): { autoControl: AutoControlEntry[] } => ({
  autoControl: changeEntries(autoControl, autoMode, kind, thing, isFahrenheit),
})

/**
 * Adds, replaces or deletes an edited rule in the newest list; true when the device has accepted it. `opened`: the rule as it
 * was before.
 */
export async function changeEntry(
  thing: Thing,
  kind: Change,
  autoMode: AutoMode,
  opened?: AutoControlEntry,
): Promise<boolean> {
  let isGone = false
  const isDone = await entriesOf(thing).change((fresh) => {
    const state = getState(thing)
    if (state && kind !== 'delete' && isStored(fresh, autoMode, thing, state.isFahrenheit)) return fresh // its answer was lost
    const index = opened ? findPlace(fresh, opened) : fresh.length
    isGone = index < 0 || !state
    return isGone ? fresh : getAutoControlParams(state!, Object.assign(autoMode, { index }), kind).autoControl
  })
  if (!isGone || kind === 'delete') return isDone
  toast('AUTO_CTL_CHANGED')
  return false
}

/** Turns one rule on or off; its place in the list may have changed. Automatic control keeps the last one that is on. */
export async function enableEntry(thing: Thing, entry: AutoControlEntry, isWanted: boolean): Promise<boolean> {
  let isNeeded = false
  const isDone = await entriesOf(thing).change((fresh) => {
    const [state, index] = [getState(thing), findPlace(fresh, entry)]
    const item = fresh[index]
    if (!state || !item || isEnabled(item) === isWanted) return fresh
    isNeeded = !isWanted && state.autoControlEnabled === 1 && state.isLastOpenAutoControlItem({ item, index })
    return isNeeded ? fresh : state.getAutoControlItemToggleEnable(index).autoControl
  })
  if (isNeeded) explainLastEntry()
  return isDone && !isNeeded
}

/** Turns off inching, which turns a switch back by itself after a set time. */
export async function switchInchingOff(thing: Thing): Promise<Result> {
  const isCurrent = await readMissed(thing, ['pulseConfig'])
  const protocol = getState(thing)
  if (!isCurrent || !protocol) return { error: -1 }
  const params = protocol.getInchingParams({ ...protocol.pulseConfig, pulse: 'off' })
  return OperatorUtils.handle(toCurrent(thing), params, protocol.getInchingApi(), true, null, { withoutBroad: true })
}

/** Says that automatic control needs a rule that is on. */
export const explainLastEntry = () =>
  DialogUtil.createWarnDialog({ title: I18n.t('UJM8_HANDLE_AUTO_TIPS_NEW'), cancelable: true })
