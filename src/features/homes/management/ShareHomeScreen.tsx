import dayjs from 'dayjs'
import { useState } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { EncourageUtil } from '../../../core/events/EncourageUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { getCountryByCode } from '../../../core/texts/getCountryByCode'
import { I18n } from '../../../core/texts/I18n'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { WXApiModule } from '../../../native/sharing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Clock, MessageCircle } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../shared/ask'
import { homeScreen } from '../shared/homeScreen'
import { readHomes } from '../shared/homes'
import { NoteField } from './NoteField'
import { getOwnCountry } from './ownCountry'

const tooManyMembers = 20006
const count = (value: string): void => StatisticsUtil.onSubmitStatisticsEvent('HOME_SHARE', 'HOME_SHARE', value)

/** A full home has its own explanation, and leads to those who can raise the limit. */
function tellFailure(navigation: ScreenNavigation, reply: Result): void {
  const handler = (code: number) => {
    if (code !== tooManyMembers) return false
    count('SHOW_SHARE_HOME_MAXIMUM_NUMBER_DIALOG')
    const canWrite = hasRoute('NewFeedBackScreen')
    DialogUtil.createNormalDialog({
      title: I18n.t('HOME_SHARE_FAILED'),
      desc: I18n.t('HOME_SHARE_MAXIMUM_NUMBER_TIP'),
      cancelText: canWrite ? I18n.t('cancel') : undefined,
      confirmText: I18n.t(canWrite ? 'HOME_SHARE_FEEDBACK' : 'CONFIRM'),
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

/** Sends the invitation; answers when the cloud has taken it. */
async function send<T extends Result>(navigation: ScreenNavigation, request: () => Promise<T>): Promise<T | undefined> {
  void LoadingUtil.loading()
  const reply = await request().catch((error: T) => error)
  LoadingUtil.hiddenLoading()
  if (reply?.error === 0) return reply
  tellFailure(navigation, reply)
  void readHomes() // the invitation may have arrived all the same, or the home may be gone
  return undefined
}

/** Who is meant, as the cloud wants it; nothing for what is neither an address nor a number. */
function toUser(account: string, countryCode: string) {
  if (ValidateUtil._validateEmail(account)) return { email: account.toLowerCase(), countryCode }
  return ValidateUtil._validatePhoneNumber(account) ? { phoneNumber: countryCode + account, countryCode } : undefined
}

/** Invites somebody to the whole home, by account or with a card for WeChat. */
export default homeScreen<'ShareHomeScreen'>(function ShareHomeScreen({ navigation, route, home }) {
  const expiredAt = route.params?.date
  const [account, setAccount] = useState('')
  const [comment, setComment] = useState('')
  const [{ id, countryCode }, setCountry] = useState(getOwnCountry)
  const country = getCountryByCode(id, I18n.getCurrentLang().split('-')[0]!) ?? ''

  const finish = () => {
    toast('SHARE_HOME_SUCCESS')
    navigation.pop(2) // past the choice of the role
  }
  const invite = async () => {
    const name = account.trim()
    if (!name) return toast('HOME_INVITE_WHOM')
    const user = toUser(name, countryCode)
    if (!user) return toast('HOME_INVITE_NOBODY')
    const invitation = { familyid: home.id, user, comment, ...(expiredAt && { expiredAt }) }
    if (!(await send(navigation, () => HomeHttp.httpInviteToHome(invitation)))) return
    finish()
    await readHomes()
  }
  const _shareToWeChat = async () => {
    count('CLICK_WECHAT_SHARE_HOME')
    if (!(await EncourageUtil.hasInstallWeiXin())) return toast('UNINSTALL_WX')
    const card = { familyid: home.id, ...(expiredAt && { expiredAt }) }
    const reply = await send(navigation, () => HomeHttp.httpCreateHomeShareCard(card))
    if (!reply) return
    const sender = currentUserStore.phoneNumber || currentUserStore.email
    WXApiModule.onPressShareHomeByWx(reply.data!.shareID, sender, I18n.t('INVITE_HOME_MEMBER'))
    finish()
  }
  const chooseCountry = () =>
    navigation.push('SelectCountryCodeScreen', {
      filterRegion: currentUserStore.userRegion,
      onSelectCountryCode: (chosen: string, code: string) => setCountry({ id: chosen, countryCode: code }),
    })
  useHeader(navigation, I18n.t('INVITE_HOME_MEMBER'), I18n.t('Save'), invite, Boolean(account.trim() || comment.trim()))
  return (
    <Page>
      {expiredAt && (
        <Group>
          <Row icon={Clock} name={I18n.t('HOME_GUEST_UNTIL')} value={dayjs(expiredAt).format('YYYY-MM-DD')} />
        </Group>
      )}
      <Group title={I18n.t('HOME_BY_ACCOUNT')}>
        <QXTextInput
          autoFocus
          autoCapitalize="none"
          keyboardType="email-address"
          accessibilityLabel={I18n.t('ACCOUNT')}
          placeholder={I18n.t('PLEASE_INPUT_SHARE_ACCOUNT')}
          value={account}
          onChangeText={setAccount}
        />
        <Row
          name={`${country} (\u200e${countryCode})`}
          description={I18n.t('HOME_SHARE_COUNTRY')}
          onPress={chooseCountry}
        />
        <NoteField value={comment} onChangeText={setComment} />
      </Group>
      <Group title={I18n.t('HOME_BY_WECHAT')}>
        <Row icon={MessageCircle} name={I18n.t('HOME_SEND_CARD')} onPress={() => void _shareToWeChat()} />
      </Group>
    </Page>
  )
})
