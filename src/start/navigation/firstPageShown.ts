import { when } from 'mobx'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { freshness } from '../../things/model/freshness'
import { ThingsStore } from '../../things/model/ThingsStore'
import { firstScreen } from './lazyScreen'

/** Waits for the first page: the sign-in, or the home with its first cards. */
async function waitForCards(): Promise<void> {
  await firstScreen
  if (currentUserStore.at) await when(() => ThingsStore.thingsList.length > 0 || freshness.state !== 'loading')
}

let resolveWithoutPage: () => void
const startedWithoutPage = new Promise<void>((done) => (resolveWithoutPage = done))
/**
 * Called when a home-screen widget has started the app: there is no first page then, and `firstPageShown` resolves at
 * once.
 */
export const startWithoutPage = (): void => resolveWithoutPage()

let shown: Promise<void> | undefined
/** Resolves when the first page is shown: the sign-in, or the home with its first cards. */
export const firstPageShown = (): Promise<void> => (shown ??= Promise.race([waitForCards(), startedWithoutPage]))
