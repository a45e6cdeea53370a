import type { EnergyGroup } from '../../../connectivity/http/requests/energy'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { getGroupName } from '../core/energy'
import { deleteGroup } from './groups'

/** Deletes a group of meters after a question. True if the user has agreed and it worked. */
export async function askAndDelete(group: EnergyGroup): Promise<boolean> {
  const isSure = await askToDelete({ title: I18n.t('DEVICE_CONSUMPTION_GROUP_DELETE', { name: getGroupName(group) }) })
  if (!isSure) return false
  return awaitChange(deleteGroup(group.id))
}
