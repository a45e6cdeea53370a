import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { I18n } from '../../../core/texts/I18n'
import { writeDate } from '../../../core/util/words'
import type { Home } from '../../../things/model/HomeStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ask, toast } from '../shared/ask'
import { changeHome } from '../shared/homes'

export type Member = NonNullable<Home['members']>[number]

/** What the owner calls them, or what they call themselves. */
export const getMemberName = ({ comment, nickname, email, phoneNumber }: Member): string =>
  comment || nickname || email || phoneNumber || I18n.t('MEMBER_FOR_SHARE')

export const describeEnd = (time: number): string => I18n.t('EXPIRE_ON', { date: writeDate(time) })

export async function renameMember(familyid: string, apikey: string, comment: string): Promise<boolean> {
  if (!(await ask(() => HomeHttp.httpRenameMember({ familyid, apikey, comment }), 'operat_fail_retry'))) return false
  await changeHome(familyid, ({ members = [] }) => ({
    members: members.map((member) => (member['apikey'] === apikey ? { ...member, comment } : member)),
  }))
  return true
}

export async function removeMember(familyid: string, member: Member): Promise<boolean> {
  const confirmed = await DialogUtil.askWarnDialog({
    title: I18n.t('HOME_ASK_REMOVE', { name: getMemberName(member) }),
    desc: I18n.t('REMOVE_SHARED_HOME_TIPS'),
    confirmText: I18n.t('HOME_REMOVE_MEMBER'),
    cancelText: I18n.t('cancel'),
    isDanger: true,
  })
  const apikey = member['apikey'] as string
  if (!confirmed) return false
  if (!(await ask(() => HomeHttp.httpCancelHomeShare({ familyid, apikey }), 'operat_fail_retry'))) return false
  await changeHome(familyid, ({ members = [] }) => ({ members: members.filter((one) => one['apikey'] !== apikey) }))
  toast('CANCEL_SHARE_HOME_SUCCESS')
  return true
}
