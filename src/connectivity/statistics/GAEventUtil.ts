import { LogUtil } from '../../core/log/LogUtil'
import { CUSTOM_GA_KEY, CUSTOM_GA_PARAMS, DEFAULT_GA_KEY, DEFAULT_GA_PARAMS } from './gaEvents'
import { GAManager } from './GAManager'

/** Sends an event to the analytics service. A failure is only logged. */
function track(operation: string, event: string, params: () => object): void {
  try {
    GAManager.sendInfoToGoogleAnalytics(event, params())
  } catch (error) {
    LogUtil.warn(`GAEventUtil ${operation}: ${(error as Error)?.message}`)
  }
}

const nameScreen = (name?: string) => ({
  [DEFAULT_GA_PARAMS.SCREEN_CLASS]: name,
  [DEFAULT_GA_PARAMS.SCREEN_NAME]: name,
})

/** How the statistics name pages of the content service, by where they were opened: a banner, a partner, a message, … */
const contentScreens = ['BannerCms', 'ThirdPlatCms', 'MessageCms', 'OrvaneSupportCms', 'PlaformHelpCms']

export interface ContentView {
  cmsUrl: string
  cmsTitle: string
  cmsType: string
  platform?: string
}
/** Reports that a page of the content service was opened. */
export const eventTrackingCMS = ({ cmsUrl, cmsTitle, cmsType, platform }: ContentView): void =>
  track('eventTrackingCMS', DEFAULT_GA_KEY.SCREEN_VIEW, () => ({
    cmsUrl,
    cmsTitle,
    ...(platform && { platform }),
    ...nameScreen(contentScreens.find((name) => name === cmsType)),
  }))

const messagePages = ['MessageGuideScreen', 'MessageExploreScreen', 'MessageNoticeScreen']

function getTabPage(tabType: string, index: number): string | undefined {
  if (tabType === 'SceneHomeScreen') return index === 0 ? 'SceneHomeScreen_Featured' : 'SceneHomeScreen_MyScene'
  return tabType === 'MessageScreen' ? messagePages[index] : ''
}
/** Reports that one of several pages behind a tab was opened. */
export const eventTrackingTab = ({ tabType, index }: { tabType: string; index: number }): void =>
  track('eventTrackingTab', DEFAULT_GA_KEY.SCREEN_VIEW, () => nameScreen(getTabPage(tabType, index)))

/** Reports a tap. */
export const GA_eventTrackClick = (clickName: string, params: object = {}): void =>
  track('GA_eventTrackClick', CUSTOM_GA_KEY.CLICK, () => ({ [CUSTOM_GA_KEY.CUSTOM_CLICK_NAME]: clickName, ...params }))

/** How the statistics describe a screen: by details from its params and, if it isn't the route's, a name. */
interface PageRule {
  params(route: any): object
  screenName?(route: any): string
}
const linkScreen = (linked: unknown) => (linked ? 'AccountLinkingStatusScreen' : 'GotoLinkThirdPlatScreen')

/** What is sent about a screen besides its name, made from the route's params. */
export const eventTrackingPageScreen: Record<string, PageRule> = {
  GotoLinkThirdPlatScreen: { params: (route) => ({ platform: route?.platform, bind: false }) },
  PairAccountLinkingStatusScreen: {
    params: (route) => ({ platform: 'Alexa', bind: Boolean(route?.state) }),
    screenName: (route) => linkScreen(route?.state === 1),
  },
  PairBindGoogleAppFlipScreen: {
    params: (route) => ({ platform: 'Google Home', bind: route?.state ?? false }),
    screenName: (route) => linkScreen(route?.state),
  },
  MideaLinkSuccessScreen: {
    params: (route) => ({ platform: route?.platform }),
    screenName: () => 'AccountLinkingStatusScreen',
  },
  SceneRecommendDetailScreen: { params: (route) => ({ sceneName: route?.recommendItem?.name ?? '' }) },
  ModuleIntroScreen: { params: (route) => ({ screenName: route?.moduleType || '' }) },
}

/** Reports that a screen was opened. Pages of the content service are named by `cmsType`. */
export function trackScreen(route: string, params: any): void {
  const { cmsType, webUrl, title = '', platform } = params ?? {}
  if (cmsType) return eventTrackingCMS({ cmsUrl: webUrl?.uri ?? '', cmsTitle: title, cmsType, platform })
  const rule = eventTrackingPageScreen[route]
  track('trackScreen', DEFAULT_GA_KEY.SCREEN_VIEW, () => ({
    ...nameScreen(rule?.screenName?.(params) ?? route),
    ...rule?.params(params),
  }))
}

/** Reports that a device was switched from a list, and whether that has worked. */
export const trackShortCutControl = (result: { error?: number; msg?: string }, thing: { uiid: number }): void =>
  GA_eventTrackClick(CUSTOM_GA_PARAMS.ShortCutControlClick, {
    uiid: thing.uiid,
    ...(result.error ? { error: result.error, msg: result.msg } : { ControlInfo: 'success' }),
  })
