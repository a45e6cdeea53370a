import { useState } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { readWhole } from '../../../connectivity/http/failure'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { ERROR_CODE_V2_MAP, HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { EncourageUtil } from '../../../core/events/EncourageUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { WXApiModule } from '../../../native/sharing'
import { readHomes } from '../../../things/model/homepage'
import { EndRow } from '../../../things/sharing/EndRow'
import { isReceiver, readReceiver } from '../../../things/sharing/receiver'
import { ReceiverForm, useReceiver } from '../../../things/sharing/ReceiverForm'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { MessageCircle } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { homeScreen } from '../shared/homeScreen'
import { findHome } from '../shared/homes'
import type { Member } from './members'

const { ERROR_CODE_V2_MAP_SHARE_HOME_MAX_COUNT: isFull, ERROR_CODE_V2_MAP_SHARE_HOME_ACCOUNT_NOT_EXIST: isUnknown } =
  ERROR_CODE_V2_MAP
const count = (value: string): void => StatisticsUtil.onSubmitStatisticsEvent('HOME_SHARE', 'HOME_SHARE', value)

/** A full home has its own explanation, and leads to those who can raise the limit. */
function tellFailure(navigation: ScreenNavigation, reply: Result, tellUnknown?: () => void): void {
  const handler = (code: number) => {
    if (code === isUnknown && tellUnknown) {
      tellUnknown()
      return true
    }
    if (code !== isFull) return false
    count('SHOW_SHARE_HOME_MAXIMUM_NUMBER_DIALOG')
    const canWrite = hasRoute('NewFeedBackScreen')
    DialogUtil.createNormalDialog({
      title: I18n.t('HOME_SHARE_FAILED'),
      desc: I18n.t('HOME_SHARE_MAXIMUM_NUMBER_TIP'),
      cancelText: canWrite ? I18n.t('cancel') : undefined,
      confirmText: I18n.t(canWrite ? 'HOME_SHARE_FEEDBACK' : 'LAN_HELP_DIALOG_SUPPORT_I_KNOWN'),
      confirmCallBack: () => {
        if (!canWrite) return
        count('CLICK_SHARE_HOME_MAXIMUM_NUMBER_DIALOG_FEEDBACK')
        navigation.push('NewFeedBackScreen')
      },
    })
    return true
  }
  HttpErrorCodes.interceptorWithV2(reply as never, { handler, defaultHandler: () => toast('HOME_SHARE_FAILED') })
}

const getMembers = (homeId: string): readonly Member[] => findHome(homeId)?.members ?? []

/** Invites somebody to the whole home, by account or with a card for WeChat. */
export default homeScreen<'ShareHomeScreen'>(function ShareHomeScreen({ navigation, route, home }) {
  const [expiredAt, setEnd] = useState(route.params?.date)
  const receiver = useReceiver()
  const { fault, countryName: country } = receiver
  const [before] = useState(() => getMembers(home.id).map(({ apikey }) => apikey as string))

  /** Somebody has taken their time. */
  const isOver = (): boolean => {
    const isPast = expiredAt !== undefined && expiredAt <= now()
    if (isPast) toast('SHARE_END_PAST')
    return isPast
  }
  const finish = () => {
    toast('SHARE_HOME_SUCCESS')
    navigation.pop(2) // past the choice of the role
  }
  const invite = async () => {
    const { account, comment } = receiver
    if (isOver()) return
    if (!account.trim()) return fault.tell(I18n.t('HOME_INVITE_WHOM'))
    const { countryCode } = receiver.country
    const user = await readReceiver(account, countryCode)
    if (!user) return fault.tell(I18n.t('HOME_INVITE_NOBODY'))
    const invitation = {
      familyid: home.id,
      user: { countryCode, ...user },
      comment: comment.trim(),
      ...(expiredAt && { expiredAt }),
    }
    const reply = await HomeHttp.httpInviteToHome(invitation).catch((error: Result) => error)
    const reading = readHomes()
    if (reply?.error === 0) return finish()
    await reading
    // only the answer was lost, of this try or of the last one
    const hasJoined = getMembers(home.id).some((one) => !before.includes(one['apikey']) && isReceiver(user, one))
    if (hasJoined) finish()
    else tellFailure(navigation, reply, () => fault.tell(I18n.t('SHARE_NO_SUCH_ACCOUNT', { country })))
  }
  const _shareToWeChat = async () => {
    count('CLICK_WECHAT_SHARE_HOME')
    if (isOver()) return
    if (!(await EncourageUtil.hasInstallWeiXin())) return toast('UNINSTALL_WX')
    const card = { familyid: home.id, ...(expiredAt && { expiredAt }) }
    const creating = HomeHttp.httpCreateHomeShareCard(card)
      .then((reply) => ({ error: 0, data: readWhole(reply, ({ shareID }) => shareID) }))
      .catch((error: Result<never>) => error)
    if (!(await LoadingUtil.during(creating, I18n.t('CANCEL')))) return
    const reply = await creating
    if (reply?.error !== 0) return tellFailure(navigation, reply)
    const sender = currentUserStore.phoneNumber || currentUserStore.email
    WXApiModule.onPressShareHomeByWx(reply.data!.shareID, sender, I18n.t('INVITE_HOME_MEMBER'))
    finish()
  }
  useHeader(navigation, I18n.t('INVITE_HOME_MEMBER'), I18n.t('HOME_INVITE'), invite, receiver.isTouched)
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
