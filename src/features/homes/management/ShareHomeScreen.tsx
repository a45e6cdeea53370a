/*
 * Shares the home in two ways that have the same end date: a direct invitation to an account, or a
 * card that goes out through WeChat. Both first check that the end still lies ahead, then ask the
 * cloud, and leave the page only on success. A full home is explained by the same dialog in both.
 * An invitation also compares the members before and after, so that a membership from earlier
 * isn't taken for the result of this request.
 */
import { useState } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { ERROR_CODE_V2_MAP } from '../../../core/errors/codes'
import { EncourageUtil } from '../../../core/events/EncourageUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { WXApiModule } from '../../../native/sharing'
import { sendOnce } from '../../../things/changes/makeOnce'
import { ask } from '../../../things/model/askCloud'
import { askForHomes } from '../../../things/model/askForHomes'
import { readHomes } from '../../../things/model/homepage'
import type { Home } from '../../../things/model/HomeStore'
import { EndRow } from '../../../things/sharing/EndRow'
import { makeCard } from '../../../things/sharing/makeCard'
import { isReceiver, readReceiver } from '../../../things/sharing/receiver'
import { ReceiverForm, useReceiver } from '../../../things/sharing/ReceiverForm'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { MessageCircle } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { homeScreen } from '../shared/homeScreen'

const {
  ERROR_CODE_V2_MAP_SHARE_HOME_MAX_COUNT: homeFullCode,
  ERROR_CODE_V2_MAP_SHARE_HOME_ACCOUNT_NOT_EXIST: unknownAccountCode,
} = ERROR_CODE_V2_MAP
/** Adds an event to the statistics. */
const countEvent = (value: string): void => StatisticsUtil.onSubmitStatisticsEvent('HOME_SHARE', 'HOME_SHARE', value)

/** Explains that the home can't have more members, and leads to the support, which can raise the limit. */
function explainFull(navigation: ScreenNavigation): true {
  countEvent('SHOW_SHARE_HOME_MAXIMUM_NUMBER_DIALOG')
  // Without a feedback screen in this app the dialog has no cancel button, and its single button
  // merely acknowledges the message.
  const canWrite = hasRoute('NewFeedBackScreen')
  DialogUtil.createNormalDialog({
    title: I18n.t('HOME_SHARE_FAILED'),
    desc: I18n.t('HOME_SHARE_MAXIMUM_NUMBER_TIP'),
    cancelText: canWrite ? I18n.t('cancel') : undefined,
    confirmText: I18n.t(canWrite ? 'HOME_SHARE_FEEDBACK' : 'LAN_HELP_DIALOG_SUPPORT_I_KNOWN'),
    confirmCallBack: () => {
      if (!canWrite) return
      countEvent('CLICK_SHARE_HOME_MAXIMUM_NUMBER_DIALOG_FEEDBACK')
      navigation.push('NewFeedBackScreen')
    },
  })
  // The `failure` handlers below pass this on, while they give undefined for errors that they
  // don't explain themselves.
  return true
}

/** Invites a person to the whole home, by account or with a card for WeChat. */
export default homeScreen<'ShareHomeScreen'>(function ShareHomeScreen({ navigation, route, home }) {
  // Undefined stands for a membership without an end; then the page shows no row for the date.
  const [expiredAt, setEnd] = useState(route.params?.date)
  const receiver = useReceiver()
  const { fault } = receiver

  /** Whether the chosen end has passed while the page was open. A toast says so. */
  const isEndPast = (): boolean => {
    // An end equal to the present moment has passed too: 1000 at the time 1000 counts as past,
    // 1001 doesn't.
    const isPast = expiredAt !== undefined && expiredAt <= now()
    if (isPast) toast('SHARE_END_PAST')
    return isPast
  }
  const leave = () => navigation.pop(2) // past the choice of the role
  // The checks run from cheap to costly: the date, then an empty account, then the reading of the
  // receiver. Each of them stops the invitation before anything is sent.
  const invite = async () => {
    const { account, comment } = receiver
    if (isEndPast()) return
    if (!account.trim()) return fault.tell(I18n.t('HOME_INVITE_WHOM'))
    const { countryCode } = receiver.country
    const user = await readReceiver(account, countryCode)
    if (!user) return fault.tell(I18n.t('HOME_INVITE_NOBODY'))
    // The country code of the form comes first, so one that `readReceiver` found itself replaces
    // it. `expiredAt` is left out altogether when there is no end.
    const invitation = {
      familyid: home.id,
      user: { countryCode, ...user },
      comment: comment.trim(),
      ...(expiredAt && { expiredAt }),
    }
    const showUnknownAccount = (): true => {
      receiver.tellUnknown(user)
      return true
    }
    // Gives false, not undefined, for a home without a list of members.
    const isMember = ({ members }: Home) => members?.some((one) => isReceiver(user, one)) ?? false
    const wasMember = isMember(home) // then the cloud refuses, and the membership says nothing of this invitation
    // Reads the homes anew instead of using `home`, which still shows the members from before the
    // request. For someone who was a member already it gives false whatever the list says.
    const hasJoined = async () => {
      const { homes } = await askForHomes()
      return !wasMember && homes.some((one) => one.id === home.id && isMember(one))
    }
    const isInvited = await ask(() => sendOnce(() => HomeHttp.httpInviteToHome(invitation), hasJoined), {
      success: 'SHARE_HOME_SUCCESS',
      // Receives the cloud's error code. An unknown account is told at the form, a full home in a
      // dialog.
      failure: ({ error }) =>
        error === unknownAccountCode
          ? showUnknownAccount()
          : error === homeFullCode
            ? explainFull(navigation)
            : undefined,
    })
    if (!isInvited) return
    // Not awaited: the page closes at once, and the new member appears when the homes have
    // arrived.
    void readHomes()
    leave()
  }
  // The card must exist in the cloud before WeChat opens, because the message carries its id. The
  // check for WeChat comes earlier, so no card is made that couldn't be sent.
  const _shareToWeChat = async () => {
    countEvent('CLICK_WECHAT_SHARE_HOME')
    if (isEndPast()) return
    if (!(await EncourageUtil.hasInstallWeiXin())) return toast('UNINSTALL_WX')
    const card = { familyid: home.id, ...(expiredAt && { expiredAt }) }
    const cardId = await makeCard(() => HomeHttp.httpCreateHomeShareCard(card), {
      failure: ({ error }) => (error === homeFullCode ? explainFull(navigation) : undefined),
      unsent: 'HOME_SHARE_FAILED',
    })
    // Without an id there is nothing to send, and the page stays open for another try.
    if (!cardId) return
    const sender = currentUserStore.phoneNumber || currentUserStore.email
    WXApiModule.onPressShareHomeByWx(cardId, sender, I18n.t('INVITE_HOME_MEMBER'))
    // Follows directly on the handover to WeChat and doesn't wait for what the user does there.
    toast('SHARE_HOME_SUCCESS')
    leave()
  }
  // Turns false into undefined, so for an untouched form the header gets the argument as if it
  // were left out.
  useHeader(navigation, I18n.t('INVITE_HOME_MEMBER'), I18n.t('HOME_INVITE'), invite, receiver.isTouched || undefined)
  return (
    <Page>
      {expiredAt && (
        <Group>
          <EndRow name={I18n.t('HOME_GUEST_UNTIL')} end={expiredAt} onChange={setEnd} />
        </Group>
      )}
      <ReceiverForm autoFocus title={I18n.t('HOME_BY_ACCOUNT')} {...{ receiver, navigation }} />
      <Group title={I18n.t('HOME_BY_WECHAT')}>
        <Row icon={MessageCircle} name={I18n.t('HOME_SEND_CARD')} onPress={() => void _shareToWeChat()} />
      </Group>
    </Page>
  )
})
