import type { EnergyGroup } from '../../../connectivity/http/requests/energy'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { getGroupName } from '../core/energy'
import { deleteGroup } from './groups'

/** True if the user has agreed and the group was deleted. */
export async function askAndDelete(group: EnergyGroup): Promise<boolean> {
  const isSure = await DialogUtil.askWarnDialog({
    title: I18n.t('DEVICE_CONSUMPTION_GROUP_DELETE', { name: getGroupName(group) }),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('DELETE'),
    isDanger: true,
  })
  if (!isSure) return false
  return awaitChange(deleteGroup(group.id))
}
