import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { isOwnPage } from '../../../connectivity/http/ownHosts'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Routes, ScreenProps } from '../../../core/module'
import { globalNavigate, tabOfScreen } from '../../../core/navigation/navigation'
import { hasRoute } from '../../../core/registry'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { PageView, type ViewHandle } from '../../../native/views'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { Share2 } from '../../../ui/icons'
import { onBackKey } from '../../../ui/overlays/backKey'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { ThemedContainer } from '../../../ui/small/ThemedContainer'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { NavigationState } from '../module'
import { openOutside } from '../openOutside'
import { isWebPage, LinkRules, toAddress } from './LinkRules'
import { sharePage } from './share'

type Props = ScreenProps<'SystemBrowserScreen'>
/** The opener's callback for texts that a partner's page posts. */
type TakeText = NonNullable<Routes['PairWebView']['onMessage']>
type PageCommand = 'goBack' | 'reload' | 'load'
type Message = { type: string; path?: string; params?: unknown }

/** Reads what a page has posted; undefined if it isn't a message to the app. */
function parseMessage(text: string): Message | undefined {
  try {
    const message = JSON.parse(text)
    return typeof message?.type === 'string' ? message : undefined
  } catch {
    return undefined // not meant for the app
  }
}

/** Opens a screen of the app for a web page. Only the service's own pages may do this: others could do harm with it. */
function openScreen(navigation: Props['navigation'], { path = '', params }: Message, sender: string): void {
  try {
    if (!isOwnPage(sender)) throw new Error('not one of our pages')
    if (!hasRoute(path)) throw new Error('no such screen')
    const given = typeof params === 'string' ? JSON.parse(params) : (params as object)
    // a page of its own also when the same screen is in front, as this one is
    if (tabOfScreen.has(path)) globalNavigate(path, given)
    else navigation.push(path, given)
  } catch (error) {
    LogUtil.warn('SystemBrowserScreen ', path, ' ', (error as Error).message)
  }
}

/** Sets the header. `ownTitle`: the web page's own title, used if the opener gave none. */
function useHeader({ navigation, route: { params } }: Props, goBack: () => boolean, ownTitle: string): void {
  const { title, rightText, showShareIcon, onPressRight, shareTitle, shareDescription } = params
  const { uri: address } = params.webUrl
  const centerText = title || ownTitle
  useLayoutEffect(() => {
    const onRightComponentPress = () => {
      if (showShareIcon) sharePage({ address, shareTitle, shareDescription })
      onPressRight?.()
    }
    const common = { centerText, onLeftComponentPress: goBack, onRightComponentPress }
    const picture = { rightComponentImage: Share2, rightComponentLabel: I18n.t('SHARE') }
    if (rightText)
      navigation.setOptions(QXHeader.QXNavigationHeaderWithRightText({ ...common, rightComponentText: rightText }))
    else if (showShareIcon) navigation.setOptions(QXHeader.QXNavigationHeaderWithRightImage({ ...common, ...picture }))
    else navigation.setOptions(QXHeader.QXNavigationHeaderWithoutRightComponent(common))
  }, [navigation, goBack, centerText, rightText, showShareIcon, onPressRight, shareTitle, shareDescription, address])
}

/**
 * Covers the app while a page loads. The returned function ends this: once the page has posted a message, has loaded or has
 * failed. After a while the user may go on without waiting.
 */
function useWait(isWanted: boolean): () => void {
  const end = useRef(() => {})
  useEffect(() => {
    if (!isWanted) return
    void LoadingUtil.during(new Promise<void>((done) => (end.current = done)))
    return () => end.current()
  }, [isWanted])
  return useCallback(() => end.current(), [])
}

/** Shows a web page inside the app. */
export default observer(function SystemBrowserScreen(props: Props) {
  const { navigation, route } = props
  const { params } = route
  const { showLoading = false, dimissNetWorkConnect, onNavigationStateChangeFunc } = params
  const [uri, setUri] = useState(() => toAddress(params.webUrl.uri))
  const page = useRef<ViewHandle<PageCommand>>(null)
  const [rules] = useState(() => new LinkRules({ ...params, uri, asksFirstLoad: phone.isIOS }))

  const isShown = netWorkStore.network.isNetConnected || Boolean(dimissNetWorkConnect)
  useEffect(() => {
    if (!isShown) rules.pages.splice(0) // with the connection the first page is back
  }, [isShown, rules])
  const waits = showLoading && isShown
  const endWait = useWait(waits)

  const [hasFailed, setFailed] = useState(false)
  /** Whether the page before the failed one is still there, behind the message: iPhones keep it. */
  const keepsPageBefore = phone.isIOS && hasFailed
  const goBack = useCallback(() => {
    if (!navigation.isFocused()) return false
    endWait()
    if (page.current && rules.pages.pop()) {
      if (!keepsPageBefore) page.current.send('goBack')
      setFailed(false)
    } else navigation.goBack()
    return true
  }, [navigation, rules, endWait, keepsPageBefore])
  const [ownTitle, setOwnTitle] = useState('')
  useHeader(props, goBack, ownTitle)
  useEffect(() => onBackKey(goBack), [goBack, waits]) // each time after `useWait`, whose overlay would take the key

  const isForPairing = route.name === 'PairWebView'
  const onMessage = useCallback(
    async ({ text, url }: { text: string; url: string }) => {
      endWait()
      const message = parseMessage(text)
      if (message?.type === StorageKeys.OPEN_NATIVE) openScreen(navigation, message, url)
      // pages of partners have a language of their own
      if (isForPairing) await (params.onMessage as TakeText | undefined)?.(text, url, () => navigation.goBack())
      else if (message) await params.onMessage?.(message, url)
    },
    [navigation, params, isForPairing, endWait],
  )
  const onLoadRequest = ({ id, url }: { id: number; url: string }) => {
    const verdict = rules.judge(url, uri)
    page.current?.send('load', id, verdict === 'load')
    if (verdict === 'leave') openOutside(url)
  }

  const onNavigation = (state: NavigationState) => {
    if (state.isLoading) setFailed(false)
    else {
      endWait()
      setOwnTitle(!isForPairing && isOwnPage(state.url) ? state.title : '') // another site's title could pretend to be ours
    }
    onNavigationStateChangeFunc?.(state, (next) => setUri(toAddress(next)))
  }
  const retry = () => {
    setFailed(false)
    page.current?.send('reload')
  }
  const onError = () => {
    endWait()
    setFailed(true)
    toast(netWorkStore.network.isNetConnected ? 'LOAD_FAILED' : 'CURRENT_NETWORK_NOT_USABLE')
  }

  const content = () => {
    if (!isShown) return <EmptyState drawing="offline" title={I18n.t('CURRENT_NETWORK_NOT_USABLE')} />
    if (!isWebPage(uri)) return <EmptyState drawing="failed" title={I18n.t('LOAD_FAILED')} />
    return (
      <PageView
        ref={page}
        uri={uri}
        userAgent={params.userAgent ?? `Orvane_WebView_v${phone.appVersion}`}
        script={params.jscript}
        sharesCookies={params.iOSSharedCookiesEnabled}
        style={{ flex: 1, borderRadius: 8, overflow: 'hidden' }}
        onMessage={onMessage}
        onNavigation={onNavigation}
        onError={onError}
        onLoadRequest={onLoadRequest}
      />
    )
  }
  return (
    <ThemedContainer>
      {params.absoluteComponents}
      <View style={{ flex: 1 }}>
        {content()}
        {hasFailed && (
          <ThemedContainer style={StyleSheet.absoluteFill}>
            <ErrorState onRetry={retry} />
          </ThemedContainer>
        )}
      </View>
      {params.otherComponent}
    </ThemedContainer>
  )
})
