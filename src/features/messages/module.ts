import type { ReactNode } from 'react'
import type { Module } from '../../core/module'

export interface NavigationState {
  url: string
  title: string
  canGoBack: boolean
  isLoading: boolean
}

declare module '../../core/module' {
  interface Routes {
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
      /** The app waits until the page says something, or its opener ends the wait. */
      showLoading?: boolean
      onMessage?(message: { type: string } & Record<string, any>): unknown
      onNavigationStateChangeFunc?(state: NavigationState, open: (uri: string) => void): void
      /** Runs in each page. */
      jscript?: string
      otherComponent?: ReactNode
      absoluteComponents?: ReactNode
      userAgent?: string
      iOSSharedCookiesEnabled?: boolean
      /** Shown without a connection, too. */
      dimissNetWorkConnect?: boolean
      avoidKeyboard?: boolean
      /** Which of the service's contents it is, for the statistics. */
      cmsType?: string
    }
  }
}

const messages: Module = {
  name: 'messages',
  screens: { SystemBrowserScreen: () => import('./browser/SystemBrowserScreen') },
}

export default messages
