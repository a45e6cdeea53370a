import { Linking, Platform, Vibration } from 'react-native'
import type { NetworkState } from './network'
import { nativeModule } from './registry'

/** Small services of the phone that React Native lacks. */
export interface PhoneModule {
  getNetworkState(): Promise<NetworkState>
  /** Needs the location permission; rejects when no position can be had. */
  getPosition(): Promise<{ latitude: number; longitude: number }>
  setClipboard(text: string): void
  /** Android: a short toast that needs no screen of the app. */
  showToast(text: string): void
  /** The system's share sheet; false when the user turned back. `url` may be "file://" and a path. */
  share(content: { text?: string; url?: string }): Promise<boolean>
  /** iOS: lets the user choose the words with which Siri runs this scene. `operations`: what the phone then sends. */
  addVoiceShortcut(scene: { id: string; name: string; operations: object[] }): Promise<void>
  hideSplashScreen(): void
  /** Ends the app's process. */
  exitApp(): void
  keepScreenAwake(on: boolean): void
  lockOrientation(orientation: 'PORTRAIT' | 'LANDSCAPE'): void
}
export const PhoneModule = nativeModule<PhoneModule>('PhoneModule')

/** How many callers of `keepAwake` need the screen. */
let awakeCallers = 0
/** Keeps the screen on without touches. Returns a function that stops this. */
export function keepAwake(): () => void {
  if (awakeCallers++ === 0) PhoneModule.keepScreenAwake(true)
  let isOver = false
  return () => {
    if (isOver) return
    isOver = true
    if (--awakeCallers === 0) PhoneModule.keepScreenAwake(false)
  }
}

const isBrowser = Platform.OS === 'web'

/** Does the phone have an app for this address? */
export const canOpenURL = async (url: string): Promise<boolean> =>
  isBrowser ? /^(https?|mailto|tel|sms):/.test(url) : Linking.canOpenURL(url)

/** Opens an address in the browser or another app. Rejects when no app takes it. */
export async function openURL(url: string): Promise<void> {
  if (isBrowser && !(await canOpenURL(url))) throw new Error('No app opens this kind of address')
  await Linking.openURL(url)
}

export function vibrate(milliseconds: number): void {
  if (!isBrowser || typeof window !== 'undefined') Vibration.vibrate(milliseconds)
}

/** Random bytes fit for keys, on phones too. */
export const getRandomBytes = (length: number): Uint8Array => crypto.getRandomValues(new Uint8Array(length))

/** Reads the time zone quicker than `Intl.DateTimeFormat`, which takes 10 ms and more at the start. */
const { Temporal } = globalThis as { Temporal?: { Now: { timeZoneId(): string } } }

/** The phone's zone, such as "Europe/Berlin", and its offset from UTC in hours now. */
export const getTimeZone = (): { id: string; offset: number } => ({
  id: Temporal?.Now.timeZoneId() ?? new Intl.DateTimeFormat().resolvedOptions().timeZone,
  offset: -new Date().getTimezoneOffset() / 60,
})

interface ErrorUtils {
  setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void
}

/** Handles errors that no code has caught. Without it React Native would end the app. */
export function onUncaughtError(handler: (error: unknown, isFatal: boolean) => void): void {
  const { ErrorUtils } = globalThis as { ErrorUtils?: ErrorUtils }
  if (ErrorUtils) return ErrorUtils.setGlobalHandler((error, isFatal) => handler(error, Boolean(isFatal)))
  // An event without an error is a harmless warning of the browser, such as about a late resize.
  globalThis.addEventListener?.('error', (event) => event.error && handler(event.error, false))
  globalThis.addEventListener?.('unhandledrejection', (event) => handler(event.reason, false))
}
