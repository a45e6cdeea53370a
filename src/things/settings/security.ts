import { I18n } from '../../core/texts/I18n'
import { writeLength } from '../../core/util/words'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { tellCloudFailure } from '../changes/stored'
import { compareVersions } from '../firmware/compareVersions'
import type { Thing } from '../model/Thing'
import { updateFirmware } from './updateFirmware'

/** The lowest firmware whose security modes can be set, by the hub's module model; none is known to be too old. */
const lowestVersions: Record<string, string> = {}

/** Whether the hub's firmware is new enough for the settings of its security modes. */
export function canSettingDefine({ extra, fwVersion }: Thing): boolean {
  const lowest = lowestVersions[extra.model ?? '']
  return !lowest || compareVersions(fwVersion, lowest) >= 0
}

/** Offers a firmware update, instead of settings that need one. */
export function showUpgradeDialog(thing: Thing): void {
  DialogUtil.createNormalDialog({
    title: I18n.t('DEVICE_UPGRADE'),
    desc: I18n.t('SECURITY_NEEDS_UPDATE'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('FILEWARE_UPGRADE_BUTTON'),
    confirmCallBack: () => void updateFirmware(thing),
  })
}

/** Shows why the cloud has refused a change of the security modes. */
export const errorType = (error: unknown): void => tellCloudFailure(error)

/** The devices that trigger a security mode's alarm, in the form that the mode stores. */
export const getDeviceSensors = (things: readonly Pick<Thing, 'deviceid' | 'uiid'>[]) =>
  things.map(({ deviceid, uiid }) => ({ deviceid, uiid }))

/** The duration that means "until the user stops the siren". */
export const alwaysRings = 65535
/** How loud and how long a siren sounds. */
export interface BuzzerAlarm {
  /** In percent. */
  volume: number
  /** In seconds. */
  duration: number
}
/** Describes the siren's settings: "50 %, 10 s". */
export const getDesc = ({ volume, duration }: BuzzerAlarm): string =>
  I18n.t('BUZZER_SHORT', { volume, time: duration === alwaysRings ? I18n.t('BUZZER_ALWAYS') : writeLength(duration) })
