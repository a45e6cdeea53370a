import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import type { AutoControlEntry } from './entries'
import type { NEW_TEMP_HUMIDITY_PROTOCOL } from './protocol'

// A reload of the home makes new records: each looks the device up when it is used.

const getCurrent = (thing: Thing): Thing => findCurrent(thing) ?? thing
export const getProtocol = (thing: Thing) => getCurrent(thing).protocol as NEW_TEMP_HUMIDITY_PROTOCOL

/** Switches automatic control as a whole; true when the device has accepted. */
export const enableAutoControl = (thing: Thing, params: { autoControlEnabled: 0 | 1 }): Promise<boolean> =>
  sendSetting(getCurrent(thing), params, {
    road: 'queue',
    lan: mdnsPath.LAN_ENABLE_AUTO_CONTROL,
    isQuiet: true,
    onSuccess: () => undefined,
  })

export const sendEntries = (thing: Thing, params: { autoControl: AutoControlEntry[] }): Promise<boolean> =>
  sendSetting(getCurrent(thing), params, {
    road: 'queue',
    lan: getProtocol(thing).getHandleAutoControlApi(),
    onSuccess: () => undefined,
  })

export function switchInchingOff(thing: Thing): Promise<Result> {
  const protocol = getProtocol(thing)
  const params = protocol.getInchingParams({ ...protocol.pulseConfig, pulse: 'off' })
  return OperatorUtils.handle(getCurrent(thing), params, protocol.getInchingApi(), true, null, { withoutBroad: true })
}

export const explainLastEntry = () =>
  DialogUtil.createWarnDialog({ title: I18n.t('UJM8_HANDLE_AUTO_TIPS_NEW'), cancelable: true })
