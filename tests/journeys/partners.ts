import type { FrameLocator, Page } from 'playwright-core'
import { afterEach, beforeEach } from 'vitest'
import { getPartners, type PartnerName, setLink } from '../../simulator/cloud/partners'
import { getApps } from '../../simulator/native/partnerApps'
import { getAir } from '../../simulator/native/wifi/Air'
import { press, see } from './atHome'
import { openOtherWays } from './newDevices'
import type { useSimulator } from './phone'

/** Finds the partner's sign-in page, which the app shows in a frame. */
export const signInPage = (phone: Page): FrameLocator => phone.frameLocator('iframe')

/** Holds the phone's requests to this path back, until the returned function is called. */
export async function holdRequests(phone: Page, path: string): Promise<() => void> {
  let goOn = () => undefined as void
  const isAwaited = new Promise<void>((done) => (goOn = done))
  await phone.route(`**${path}*`, async (route) => {
    await isAwaited
    await route.continue()
  })
  return goOn
}

/** Returns functions for the demo account’s links with other makers’ clouds. Each test begins without links. */
export function partnersOf(simulator: ReturnType<typeof useSimulator>) {
  const getDemoAccount = () => simulator.world.accounts[0]!
  const link = (partner: PartnerName, how: 'none' | 'linked' | 'expired') =>
    setLink(simulator.world, getDemoAccount(), partner, how)
  beforeEach(() => {
    for (const partner of ['alexa', 'google', 'hue', 'smartthings', 'yeelight'] as const) link(partner, 'none')
  })
  afterEach(() => {
    const apps = getApps(simulator.world)
    Object.assign(apps, { isSlow: false, back: undefined, answers: [] })
    apps.installed.clear()
    getPartners(simulator.world).refuses = false
  })
  return {
    link,
    links: () => getPartners(simulator.world).links.get(getDemoAccount().apikey) ?? {},
    getHost: () => new URL(simulator.url).host,
    /** Opens the list of makers whose accounts can be linked. */
    async openPartners(phone: Page): Promise<void> {
      getAir(simulator.world).answers.set('location', 'granted')
      await openOtherWays(phone)
      await press(phone, 'Link an account')
      await see(phone, 'Yeelight')
    },
  }
}
