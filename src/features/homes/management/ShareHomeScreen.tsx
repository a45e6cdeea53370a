import { useState } from 'react'
import { HomeHttp, type Invitation } from '../../../connectivity/homes/HomeHttp'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { ERROR_CODE_V2_MAP, HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { EncourageUtil } from '../../../core/events/EncourageUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { getCountryByCode } from '../../../core/texts/getCountryByCode'
import { I18n } from '../../../core/texts/I18n'
import { toText } from '../../../core/util/outside'
import { readPhoneNumber } from '../../../core/util/phoneNumber'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { writeDate } from '../../../core/util/words'
import { WXApiModule } from '../../../native/sharing'
import { readHomes } from '../../../things/model/homepage'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Clock, MessageCircle } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../shared/ask'
import { homeScreen } from '../shared/homeScreen'
import { findHome } from '../shared/homes'
import type { Member } from './members'
import { NoteField } from './NoteField'
import { getOwnCountry } from './ownCountry'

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

type User = Invitation['user']

/** Who is meant, as the cloud wants it; nothing for what is neither an address nor a number. */
async function toUser(account: string, countryCode: string): Promise<User | undefined> {
  if (ValidateUtil._validateEmail(account)) return { email: account.toLowerCase(), countryCode }
  const phone = await readPhoneNumber(account, countryCode)
  return phone && { phoneNumber: phone.countryCode + phone.number, countryCode: phone.countryCode }
}

const getMembers = (homeId: string): readonly Member[] => findHome(homeId)?.members ?? []
const isSame =
  ({ email, phoneNumber }: User) =>
  (member: Member): boolean =>
    email ? toText(member['email']).toLowerCase() === email : member['phoneNumber'] === phoneNumber

/** Invites somebody to the whole home, by account or with a card for WeChat. */
export default homeScreen<'ShareHomeScreen'>(function ShareHomeScreen({ navigation, route, home }) {
  const expiredAt = route.params?.date
  const [account, setAccount] = useState('')
  const [comment, setComment] = useState('')
  const [{ id, countryCode }, setCountry] = useState(getOwnCountry)
  const country = getCountryByCode(id, I18n.getCurrentLang().split('-')[0]!) ?? ''
  const [before] = useState(() => getMembers(home.id).map(({ apikey }) => apikey as string))
  const fault = useFault()

  const finish = () => {
    toast('SHARE_HOME_SUCCESS')
    navigation.pop(2) // past the choice of the role
  }
  const invite = async () => {
    const name = account.trim()
    if (!name) return fault.tell(I18n.t('HOME_INVITE_WHOM'))
    const user = await toUser(name, countryCode)
    if (!user) return fault.tell(I18n.t('HOME_INVITE_NOBODY'))
    const invitation = { familyid: home.id, user, comment, ...(expiredAt && { expiredAt }) }
    const reply = await HomeHttp.httpInviteToHome(invitation).catch((error: Result) => error)
    const reading = readHomes()
    if (reply?.error === 0) return finish()
    await reading
    // only the answer was lost, of this try or of the last one
    const hasJoined = getMembers(home.id).some((one) => !before.includes(one['apikey']) && isSame(user)(one))
    if (hasJoined) finish()
    else tellFailure(navigation, reply, () => fault.tell(I18n.t('HOME_NO_SUCH_ACCOUNT', { country })))
  }
  const _shareToWeChat = async () => {
    count('CLICK_WECHAT_SHARE_HOME')
    if (!(await EncourageUtil.hasInstallWeiXin())) return toast('UNINSTALL_WX')
    const card = { familyid: home.id, ...(expiredAt && { expiredAt }) }
    void LoadingUtil.loading()
    const reply = await HomeHttp.httpCreateHomeShareCard(card).catch((error: Result) => error)
    LoadingUtil.hiddenLoading()
    if (reply?.error !== 0) return tellFailure(navigation, reply)
    const sender = currentUserStore.phoneNumber || currentUserStore.email
    WXApiModule.onPressShareHomeByWx(reply.data!.shareID, sender, I18n.t('INVITE_HOME_MEMBER'))
    finish()
  }
  const chooseCountry = () =>
    navigation.push('SelectCountryCodeScreen', {
      filterRegion: currentUserStore.userRegion,
      onSelectCountryCode: (chosen: string, code: string) => setCountry({ id: chosen, countryCode: code }),
    })
  useHeader(
    navigation,
    I18n.t('INVITE_HOME_MEMBER'),
    I18n.t('HOME_INVITE'),
    invite,
    Boolean(account.trim() || comment.trim()),
  )
  return (
    <Page>
      {expiredAt && (
        <Group>
          <Row icon={Clock} name={I18n.t('HOME_GUEST_UNTIL')} value={writeDate(expiredAt)} />
        </Group>
      )}
      <Group title={I18n.t('HOME_BY_ACCOUNT')}>
        <QXTextInput
          autoFocus
          fault={fault}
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
