import type { Module } from '../../../core/module'
import type { FeedbackOption } from './FeedbackOptionUtil'
import type { FeedbackTicket } from './tickets'

type Id = string | number

export interface FeedbackDevice {
  name: string
  serverThing: { deviceid: string; uiid: number; fwVersion: string }
}

declare module '../../../core/module' {
  interface Routes {
    /**
     * The form of a request to the support desk. `requestId`: a closed request that the user writes about again.
     * `device`: what it is about, as far as is known.
     */
    NewFeedBackScreen: { requestId?: Id; isPair?: boolean; device?: FeedbackDevice } | undefined
    /** Another name of `NewFeedBackScreen`, while a device is being added. */
    NewFeedBackPairScreen: Routes['NewFeedBackScreen']
    FeedbackDeviceListScreen: { submitSelectedDevice(device: FeedbackDevice): void }
    FeedbackPairDeviceListScreen: Routes['FeedbackDeviceListScreen']
    /** The form at the end of the topics, with the topic that was chosen. */
    FeedBackScreen: { selectTypes: readonly FeedbackOption[] }
    FeedbackHistoryScreen: undefined
    FeedbackChatScreen: { item: FeedbackTicket; initialPage?: number }
    /** The form of a reply to the support desk. `routeKey`: the page of the request that the reply belongs to. */
    FeedbackContinueScreen: { requestId: Id; routeKey?: string }
    /** Says that the support desk has the request. "Done" closes the route with this key and all above it. */
    FeedbackSubmitSuccessScreen: { routeKey?: string } | undefined
    ImageViewerScreen: { images: readonly string[]; defaultIndex?: number; title?: string }
  }
}

const loadForm = () => import('./NewFeedBackScreen')
const loadDeviceList = () => import('./FeedbackDeviceListScreen')

export const supportScreens: Module['screens'] = {
  NewFeedBackScreen: loadForm,
  NewFeedBackPairScreen: loadForm,
  FeedbackDeviceListScreen: loadDeviceList,
  FeedbackPairDeviceListScreen: loadDeviceList,
  FeedBackScreen: () => import('./FeedBackScreen'),
  FeedbackHistoryScreen: () => import('./FeedbackHistoryScreen'),
  FeedbackChatScreen: () => import('./FeedbackChatScreen'),
  FeedbackContinueScreen: () => import('./FeedbackContinueScreen'),
  FeedbackSubmitSuccessScreen: () => import('./FeedbackSubmitSuccessScreen'),
  ImageViewerScreen: () => import('./ImageViewerScreen'),
}
