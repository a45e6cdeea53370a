import { GA_eventTrackClick } from '../../connectivity/statistics/GAEventUtil'
import type { ScreenNavigation } from '../../core/module'
import { hasRoute } from '../../core/registry'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import type { Home } from '../model/HomeStore'

const maxMembers = 50

/** Opens the page that invites a member to a home. A user who only tries the app needs an account first. */
export function inviteTo(navigation: ScreenNavigation, { id, members = [] }: Home): void {
  GA_eventTrackClick('HomeShareClickShareButton')
  if (currentUserStore.isAnonyMousLogin && hasRoute('PerfectUserInfoIntroduceScreen'))
    return navigation.push('PerfectUserInfoIntroduceScreen')
  if (members.length < maxMembers) return navigation.push('HomeChooseRoleScreen', { homeId: id })
  GA_eventTrackClick('HomeShareMemberLimitReached')
  DialogUtil.createWarnDialog({
    desc: I18n.t('REACHED_THE_SHARING_LIMIT_FOR_HOME_SHARE'),
    confirmText: I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN'),
  })
}
