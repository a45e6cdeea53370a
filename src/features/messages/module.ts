import type { ReactNode } from 'react'
import { loadBehind } from '../../core/launch/firstPage'
import type { Module } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Thing } from '../../things/model/Thing'
import { findMessages, loadMessages } from './centre/later'
import { aliasKey, pushRegistration } from './push/registration'
import { findTickets, helpEntries } from './support/helpEntries'
import { supportScreens } from './support/screens'

/** The page that a web view shows now. */
export interface NavigationState {
  url: string
  title: string
  canGoBack: boolean
  isLoading: boolean
}

declare module '../../core/module' {
  interface Routes {
    /** The message tab. Its pages are recommended articles, articles to look things up in, and notices. */
    MessageHomeScreen: { initialPage?: 0 | 1 | 2 } | undefined
    SystemNotifyScreen: undefined
    SceneNotifyScreen: undefined
    /** Shows whether the phone lets notices through, and can delete all messages. */
    MessageCenterSettingScreen: undefined
    OperateHistoryRecordScreen: {
      thing: Thing
      navOptions?: { centerText?: string; onLeftComponentPress?(): void }
    }
    /** Shows a web page inside the app. */
    SystemBrowserScreen: {
      webUrl: { uri: string }
      title?: string
      rightText?: string
      showShareIcon?: boolean
      onPressRight?(): void
      shareTitle?: string
      shareDescription?: string
      /** Every link opens in the app. */
      alwaysOpenInApp?: boolean
      /** Every link counts as one that asks for the web view, so that the back key goes back through it. */
      alwaysOpenWebview?: boolean
      /** Covers the app until the page posts a message, has loaded or has failed. */
      showLoading?: boolean
      /** `sender`: the address or origin of the page that posted the message, which may be any page that the user has opened. */
      onMessage?(message: { type: string } & Record<string, any>, sender: string): unknown
      onNavigationStateChangeFunc?(state: NavigationState, open: (uri: string) => void): void
      /** Runs in each page. */
      jscript?: string
      otherComponent?: ReactNode
      absoluteComponents?: ReactNode
      userAgent?: string
      iOSSharedCookiesEnabled?: boolean
      /** Shown without a connection, too. */
      dimissNetWorkConnect?: boolean
      /** Which of the service's contents it is, for the statistics. */
      cmsType?: string
    }
    /** Another name of `SystemBrowserScreen`, for help pages. */
    FaqWebView: Routes['SystemBrowserScreen']
    /** The same page for partners' sign-in and help pages, and for scanned links. */
    PairWebView: Omit<Routes['SystemBrowserScreen'], 'onMessage'> & {
      /** Gets each message of the page as it was posted. `close` closes this page, also below another one. */
      onMessage?(text: string, sender: string, close: () => void): unknown
    }
  }
}

/** Keeps notices and the red dot up to date, once the first page is shown. Returns a function that ends this. */
function follow(): () => void {
  const following = loadBehind(() => import('./follow')).then((part) => part.follow())
  return () => void following.then((stop) => stop())
}

/** At a sign-out: forgets the user's messages and requests, and stops their notices. */
async function forgetUser(): Promise<void> {
  findMessages()?.clear()
  findTickets()?.clear()
  await pushRegistration.clearPushAlias()
}

const loadBrowser = () => import('./browser/SystemBrowserScreen')

const messages: Module = {
  name: 'messages',
  start: follow,
  adds: {
    afterSignIn: [
      {
        name: 'lastMessageTime',
        check: () => Boolean(currentUserStore.at),
        do: () => loadBehind(loadMessages).then((store) => store.initLastMessageTime()),
      },
    ],
    // a sign-out doesn't wait for the push service, deleting the account does
    signOut: [{ name: 'messages', logout: () => void forgetUser(), clear: forgetUser, keeps: [aliasKey] }],
    helpEntries,
  },
  screens: {
    SystemBrowserScreen: loadBrowser,
    FaqWebView: loadBrowser,
    PairWebView: loadBrowser,
    OperateHistoryRecordScreen: () => import('./history/OperateHistoryRecordScreen'),
    MessageHomeScreen: () => import('./home/MessageHomeScreen'),
    SystemNotifyScreen: () => import('./home/SystemNotifyScreen'),
    SceneNotifyScreen: () => import('./home/SceneNotifyScreen'),
    MessageCenterSettingScreen: () => import('./home/MessageCenterSettingScreen'),
    ...supportScreens,
  },
}

export default messages
