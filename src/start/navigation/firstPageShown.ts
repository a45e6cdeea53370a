import { when } from 'mobx'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { freshness } from '../../things/model/freshness'
import { ThingsStore } from '../../things/model/ThingsStore'
import { firstScreen } from './lazyScreen'

/** A home-screen widget starts the app without a page, and a cloud may be silent. */
const longestWait = 5000
/** The cards have been drawn by then. */
const cardsFirst = 100

const pause = (time: number) => new Promise<void>((done) => setTimeout(done, time))

async function waitForCards(): Promise<void> {
  await firstScreen
  if (currentUserStore.at) await when(() => ThingsStore.thingsList.length > 0 || freshness.state !== 'loading')
  await pause(cardsFirst)
}

let shown: Promise<void> | undefined
/** The sign-in, or the home with its first cards. */
export const firstPageShown = (): Promise<void> => (shown ??= Promise.race([waitForCards(), pause(longestWait)]))
