/*
 * Renames or removes a member of a home, first in the cloud and then in the app's own copy of the
 * home. Both functions find the member by `apikey`, and return false before that copy is touched
 * if the request doesn't succeed.
 */
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { deleteOrGone } from '../../../connectivity/http/deleteOrGone'
import { I18n } from '../../../core/texts/I18n'
import type { Home } from '../../../things/model/HomeStore'
import { getPersonName } from '../../../things/sharing/people'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ask } from '../../../things/model/askCloud'
import { toast } from '../../../ui/toasts/ToastUtil'
import { changeHome } from '../../../things/model/homes'

export type Member = NonNullable<Home['members']>[number]

export async function renameMember(familyid: string, apikey: string, comment: string): Promise<boolean> {
  if (!(await ask(() => HomeHttp.httpRenameMember({ familyid, apikey, comment })))) return false
  // A home without a list of members counts as having none. Only the entry with this `apikey` is
  // replaced by a copy; the others stay the same objects.
  await changeHome(familyid, ({ members = [] }) => ({
    members: members.map((member) => (member['apikey'] === apikey ? { ...member, comment } : member)),
  }))
  return true
}

export async function removeMember(familyid: string, member: Member): Promise<boolean> {
  const confirmed = await DialogUtil.askWarnDialog({
    title: I18n.t('HOME_ASK_REMOVE', { name: getPersonName(member) }),
    desc: I18n.t('REMOVE_SHARED_HOME_TIPS'),
    confirmText: I18n.t('HOME_REMOVE_MEMBER'),
    cancelText: I18n.t('cancel'),
    isDanger: true,
  })
  const apikey = member['apikey'] as string
  // A refusal ends here, before a request is sent.
  if (!confirmed) return false
  if (!(await ask(() => deleteOrGone(() => HomeHttp.httpCancelHomeShare({ familyid, apikey }))))) return false
  await changeHome(familyid, ({ members = [] }) => ({ members: members.filter((one) => one['apikey'] !== apikey) }))
  toast('CANCEL_SHARE_HOME_SUCCESS')
  return true
}
