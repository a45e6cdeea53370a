import { type ShareEntry, ShareHttp } from '../../../connectivity/devices/ShareHttp'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { shareCardPage } from '../../../core/config/sharing'
import { EncourageUtil } from '../../../core/events/EncourageUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { AndroidReactModule } from '../../../native/general'
import { phone } from '../../../native/phone'
import { SocialShareModule, WXApiModule } from '../../../native/sharing'
import { makeCard } from '../../../things/sharing/makeCard'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getPermit, nameRefusal } from './share'

/** The ways to share: with an account, or by a card in a chat app. */
export const SHARE_TYPE = { APP: 'app', WE_CHAT: 'wx', WHATSAPP: 'whatsApp' } as const
export type ShareWay = (typeof SHARE_TYPE)[keyof typeof SHARE_TYPE]
export type CardWay = Exclude<ShareWay, typeof SHARE_TYPE.APP>

/** Counts a step of sharing in the statistics. */
export const countShare = (value: string): void =>
  StatisticsUtil.onSubmitStatisticsEvent('DEVICE_SHARE', 'DEVICE_SHARE', value)

/** The time for which a card can be accepted, under the cloud's name for it. */
const prescription = 2
const notInstalledCode = '-1001'

/** The address at which a card is accepted. Its values aren't encoded, as the page there reads them as they are. */
function getLink(shareID: string, account: string, count: number): string {
  const { userRegion } = currentUserStore
  return `${shareCardPage}?name=${account}&quantity=${count}&type=shareDevice&shareid=${shareID}&region=${userRegion}`
}

async function sendByWhatsApp(shareID: string, count: number): Promise<boolean> {
  const account = currentUserStore.email || currentUserStore.phoneNumber
  const text = I18n.t('SHARE_DEVICE_CARD_WHATSAPP')
    .replace('%string', () => account)
    .replace('%num', () => String(count))
    .replace('%url', () => getLink(shareID, account, count))
  try {
    await (phone.isAndroid ? AndroidReactModule : SocialShareModule).shareToWhatsApp(text)
    return true
  } catch (error) {
    const isMissing = (error as { code?: string } | undefined)?.code === notInstalledCode
    toast(isMissing ? 'NOT_INSTALL_WHATSAPP' : 'HTTP_REQUEST_SERVER_FAIL_TEXT')
    return false
  }
}

function sendByWeChat(shareID: string, count: number): void {
  const account = currentUserStore.phoneNumber || currentUserStore.email
  WXApiModule.onPressShareByWx(shareID, account, I18n.t('SHARE_PREFIX', { count }), I18n.t('SHARE_DEVICE'))
}

/** What is shared by a card, and in which chat app. */
interface Card {
  way: CardWay
  entries: readonly ShareEntry[]
  /** How many people may accept the card; 1 if it is left out. */
  shareNum?: number
  success?: TextKey
}

/** Makes a card for these devices and hands it to the chat app. `notOpened`: the app didn't open. The user is told of any failure. */
export async function sendCard(card: Card): Promise<'sent' | 'refused' | 'notOpened'> {
  const { way, entries, shareNum, success = 'SHARE_SUCCESS' } = card
  const isWeChat = way === SHARE_TYPE.WE_CHAT
  if (isWeChat && !(await EncourageUtil.hasInstallWeiXin())) {
    toast('UNINSTALL_WX')
    return 'refused'
  }
  const request = () =>
    ShareHttp.createShareCard({
      shareNum,
      prescription,
      permit: isWeChat ? 0 : getPermit(entries),
      platform: isWeChat ? 'wechat' : 'whatsapp',
      deviceList: [...entries],
    })
  const shareID = await makeCard(request, { failure: nameRefusal, unsent: 'SHARE_ERROR' })
  if (!shareID) return 'refused'
  if (isWeChat) sendByWeChat(shareID, entries.length)
  else if (!(await sendByWhatsApp(shareID, entries.length))) return 'notOpened'
  toast(success)
  return 'sent'
}
