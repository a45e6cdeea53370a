import { when } from 'mobx'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { freshness } from '../../things/model/freshness'
import { ThingsStore } from '../../things/model/ThingsStore'
import { firstScreen } from './lazyScreen'

async function waitForCards(): Promise<void> {
  await firstScreen
  if (currentUserStore.at) await when(() => ThingsStore.thingsList.length > 0 || freshness.state !== 'loading')
}

let resolveWithoutPage: () => void
const isWithoutPage = new Promise<void>((done) => (resolveWithoutPage = done))
/** A home-screen widget has started the app: there is no page to wait for, but a user who has pressed the widget. */
export const startWithoutPage = (): void => resolveWithoutPage()

let shown: Promise<void> | undefined
/** The sign-in, or the home with its first cards. */
export const firstPageShown = (): Promise<void> => (shown ??= Promise.race([waitForCards(), isWithoutPage]))
