import dayjs from 'dayjs'
import { getCountries, getCountryCallingCode } from 'libphonenumber-js/min'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { EncourageUtil } from '../../../core/events/EncourageUtil'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import type { Result } from '../../../core/result'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { localeStore } from '../../../core/session/LocaleStore'
import { getCountryByCode } from '../../../core/texts/getCountryByCode'
import { I18n } from '../../../core/texts/I18n'
import { ValidateUtil } from '../../../core/util/ValidateUtil'
import { WXApiModule } from '../../../native/sharing'
import { homeStore } from '../../../things/model/HomeStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ChevronRight, Clock, MessageCircle } from '../../../ui/icons'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { toast } from './busy'
import { Card, Page, useHeader } from './layout'

type Navigation = ScreenProps['navigation']
const tooManyMembers = 20006
const count = (value: string): void => StatisticsUtil.onSubmitStatisticsEvent('HOME_SHARE', 'HOME_SHARE', value)

/** The user's own country: most people share with their neighbours. */
function getOwnCountry(): { id: string; countryCode: string } {
  const { id, countryCode } = localeStore.locale
  const own = currentUserStore.countryCode || countryCode
  const other = own !== countryCode && getCountries().find((one) => `+${getCountryCallingCode(one)}` === own)
  return other ? { id: other, countryCode: own } : { id, countryCode }
}

/** A full home has its own explanation, and leads to those who can raise the limit. */
function tellFailure(navigation: Navigation, reply: Result): void {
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
        if (canWrite) navigation.push('NewFeedBackScreen')
      },
    })
    return true
  }
  HttpErrorCodes.interceptorWithV2(reply as never, { handler, defaultHandler: () => toast('HOME_SHARE_FAILED') })
}

/** Sends the invitation; true when the cloud has taken it. */
async function send(navigation: Navigation, request: () => Promise<Result>): Promise<Result | undefined> {
  void LoadingUtil.loading()
  const reply = await request().catch((error: Result) => error)
  LoadingUtil.hiddenLoading()
  if (reply?.error === 0) return reply
  tellFailure(navigation, reply)
  return undefined
}

/** Invites somebody to the whole home, by account or with a card for WeChat. */
export default observer(function ShareHomeScreen({ navigation, route }: ScreenProps<'ShareHomeScreen'>) {
  const home = homeStore.tmpHome!
  const expiredAt = route.params?.date
  const [account, setAccount] = useState('')
  const [comment, setComment] = useState('')
  const [hasWeChat, setHasWeChat] = useState(false)
  useEffect(() => void EncourageUtil.hasInstallWeiXin().then(setHasWeChat), [])
  const [{ id, countryCode }, setCountry] = useState(getOwnCountry)
  const country = getCountryByCode(id, I18n.getCurrentLang().split('-')[0]!) ?? ''

  const finish = () => {
    toast('SHARE_HOME_SUCCESS')
    navigation.pop(2) // past the choice of the role
  }
  const invite = async () => {
    const name = account.trim()
    const isEmail = ValidateUtil._validateEmail(name)
    if (!isEmail && !ValidateUtil._validatePhoneNumber(name)) return toast('PLEASE_INPUT_SHARE_ACCOUNT')
    const user = isEmail ? { email: name.toLowerCase(), countryCode } : { phoneNumber: countryCode + name, countryCode }
    const invitation = { familyid: home.id, user, comment, ...(expiredAt && { expiredAt }) }
    if (!(await send(navigation, () => HomeHttp.httpInviteToHome(invitation)))) return
    const homes = await HomeHttp.httpReadHomeList().catch(() => undefined)
    const fresh = homes?.data?.familyList.find(({ id }) => id === home.id)
    if (fresh) await homeStore.updateHome(fresh)
    finish()
  }
  const shareByWeChat = async () => {
    count('CLICK_WECHAT_SHARE_HOME')
    const card = { familyid: home.id, ...(expiredAt && { expiredAt }) }
    const reply = await send(navigation, () => HomeHttp.httpCreateHomeShareCard(card))
    if (!reply) return
    const sender = currentUserStore.phoneNumber || currentUserStore.email
    WXApiModule.onPressShareHomeByWx(reply.data.shareID, sender, I18n.t('INVITE_HOME_MEMBER'))
    finish()
  }
  const chooseCountry = () =>
    navigation.push('SelectCountryCodeScreen', {
      filterRegion: currentUserStore.userRegion,
      onSelectCountryCode: (chosen: string, code: string) => setCountry({ id: chosen, countryCode: code }),
    })
  useHeader(navigation, I18n.t('INVITE_HOME_MEMBER'), I18n.t('Save'), invite)
  return (
    <Page>
      {expiredAt && (
        <Card>
          <QXTouchableItem
            leftImage={Clock}
            name={I18n.t('HOME_GUEST_UNTIL')}
            value={dayjs(expiredAt).format('YYYY-MM-DD')}
          />
        </Card>
      )}
      <Card title={I18n.t('HOME_BY_ACCOUNT')}>
        <QXTouchableItem
          name={I18n.t('HOME_SHARE_COUNTRY')}
          value={`${country} (\u200e${countryCode})`}
          rightImage={ChevronRight}
          rightImageProps={{ needRTL: true }}
          onPress={chooseCountry}
        />
        <QXTextInput
          autoFocus
          autoCapitalize="none"
          keyboardType="email-address"
          accessibilityLabel={I18n.t('ACCOUNT')}
          placeholder={I18n.t('PLEASE_INPUT_SHARE_ACCOUNT')}
          value={account}
          onChangeText={setAccount}
        />
        <QXTextInput
          accessibilityLabel={I18n.t('SHARE_COMMENT')}
          placeholder={I18n.t('PLEASE_INPUT_SHARE_COMMENT')}
          value={comment}
          onChangeText={setComment}
        />
      </Card>
      {hasWeChat && (
        <Card title={I18n.t('HOME_BY_WECHAT')}>
          <QXTouchableItem
            leftImage={MessageCircle}
            name={I18n.t('HOME_SEND_CARD')}
            rightImage={ChevronRight}
            rightImageProps={{ needRTL: true }}
            onPress={() => void shareByWeChat()}
          />
        </Card>
      )}
    </Page>
  )
})
