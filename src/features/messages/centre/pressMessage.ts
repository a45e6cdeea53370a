import type { Routes, ScreenNavigation } from '../../../core/module'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { globalNavigate } from '../../../core/navigation/navigation'
import { hasRoute } from '../../../core/registry'
import { lookUp } from '../../../core/util/outside'
import { getQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { EVENT_TYPE, EventTrackUtil } from '../../../connectivity/statistics/EventTrackUtil'
import { homeStore } from '../../../things/model/HomeStore'
import { tellSwitchFailure } from '../../../things/model/switchHome'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { askThenLeave } from '../../../ui/page/leaving'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { findTicket } from '../support/findTicket'
import { tickets } from '../support/tickets'
import type { ActionType, Message } from './message'
import { MessageDetailUtil, type MessageFailure } from './MessageDetailUtil'

/** What happens when the user presses a message of some kind. */
interface Press {
  /** The page that it opens. */
  route?: keyof Routes
  /** A field of the message that it needs. */
  needs?: keyof Message
  /** Whether it leads to another home, which closes the pages of this one's devices. */
  leavesHome?(message: Message): boolean
  /** Opens the page, or looks up what the page shows and returns a function that opens it. */
  do(message: Message, navigation: ScreenNavigation): void | Promise<() => unknown>
}

const openRoute = (route: keyof Routes): Press => ({ route, do: (_, navigation) => navigation.navigate(route) })
const openShared: Press = {
  route: 'SharedDeviceListScreen',
  do: (itemParams, navigation) =>
    navigation.navigate('SharedDeviceListScreen', { itemParams, theme: getQXColorScheme() }),
}
/** Whether the device is in another home, which then opens in place of this one. */
const isElsewhere = ({ deviceid }: Message): boolean => !ThingsStore.findDeviceEntityById(deviceid!)
const switchTo = (id: string): Promise<void> => MessageDetailUtil.switchToMessageHome({ id })

const presses: Record<ActionType, Press> = {
  deviceDetail: {
    needs: 'deviceid',
    leavesHome: isElsewhere,
    async do({ deviceid }, navigation) {
      const thing = await MessageDetailUtil.findMessageDevice(deviceid!)
      return () => MessageDetailUtil.openMessageDeviceDetail(navigation, thing)
    },
  },
  deviceOptHistory: {
    needs: 'deviceid',
    leavesHome: isElsewhere,
    route: 'OperateHistoryRecordScreen',
    async do({ deviceid }, navigation) {
      const thing = await MessageDetailUtil.findMessageDevice(deviceid!)
      return () => MessageDetailUtil.openMessageDeviceHistory(navigation, thing)
    },
  },
  familyHomepage: {
    needs: 'familyid',
    leavesHome: () => true,
    async do({ familyid }) {
      await switchTo(familyid!)
      return () => homeStore.currentHome.id === familyid && globalNavigate('HomePageScreen')
    },
  },
  familyMemberList: {
    needs: 'familyid',
    route: 'HomeEditScreen',
    do: ({ familyid: homeId }, navigation) => navigation.navigate('HomeEditScreen', { homeId }),
  },
  shareDeviceTo: openShared,
  shareDeviceFrom: openShared,
  sceneLog: openRoute('SceneLogHistoryList'),
  personalCenter: { route: 'UserCenterScreen', do: () => globalNavigate('UserCenterScreen') },
  demDashboard: openRoute('DeviceConsumptionScreen'),
  appWebView: {
    needs: 'url',
    do: ({ url, title }, navigation) =>
      navigation.navigate('SystemBrowserScreen', { webUrl: { uri: url }, title, cmsType: 'MessageCms' }),
  },
  ticketDetail: {
    route: 'FeedbackChatScreen',
    needs: 'ticketID',
    async do({ ticketID }) {
      const open = await findTicket(ticketID)
      return open ?? (() => toast(tickets.hasFailed ? 'LOAD_FAILED' : 'MESSAGE_NO_TICKET'))
    },
  },
}

/** Tells the user that a press on a message has failed, unless they know already. */
export function tellPressFailure(error: unknown): void {
  LogUtil.warn('messages press ', nameFailure(error))
  const { isTold, msg } = (error ?? {}) as MessageFailure
  if (isTold) return
  if (msg && !(error as { error?: number }).error) toast('HTTP_REQUEST_SERVER_FAIL_TEXT')
  else tellSwitchFailure(error)
}

/** What a press on the message does; nothing for a message that leads nowhere. */
export function getPress(message: Message, navigation: ScreenNavigation): (() => void) | undefined {
  const press = lookUp(presses, message.action)
  if (!press || (press.route && !hasRoute(press.route)) || (press.needs && !message[press.needs])) return undefined
  const open = async () => {
    const finding = (async () => press.do(message, navigation))().catch(tellPressFailure)
    if (await LoadingUtil.during(finding)) (await finding)?.() // not once the user has gone on without waiting
  }
  return () => {
    void EventTrackUtil.submitNormalEventTracking(EVENT_TYPE.MESSAGECENTER_CLICK, { messageType: message.messageType })
    if (press.leavesHome?.(message)) askThenLeave(open)
    else void open()
  }
}
