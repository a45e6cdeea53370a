import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { compareVersions } from '../firmware/compareVersions'
import type { Thing } from '../model/Thing'
import { updateFirmware } from './updateFirmware'

/** The lowest firmware whose security modes can be set, by the hub's module model; none is known to be too old. */
const lowestVersions: Record<string, string> = {}

export function canSettingDefine({ extra, fwVersion }: Thing): boolean {
  const lowest = lowestVersions[extra.model ?? '']
  return !lowest || compareVersions(fwVersion, lowest) >= 0
}

/** In place of settings that the firmware is too old for. */
export function showUpgradeDialog(thing: Thing): void {
  DialogUtil.createNormalDialog({
    title: I18n.t('DEVICE_UPGRADE'),
    desc: I18n.t('SECURITY_NEEDS_UPDATE'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('FILEWARE_UPGRADE_BUTTON'),
    confirmCallBack: () => void updateFirmware(thing),
  })
}
