/*
 * Steps shared by journeys that look for several devices: `search` runs `openForm` up to the Wi-Fi
 * form and then fills in the password, so a journey that takes another way from the form calls
 * `openForm` alone.
 */
import type { Page } from 'playwright-core'
import { choose, enterPassword, passSteps } from './newDevices'
import type { useSimulator } from './phone'

export async function openForm(page: Page): Promise<void> {
  await choose(page, 'Add device')
  await passSteps(page)
}
/** For all devices that are near. */
export async function search(page: Page): Promise<void> {
  await openForm(page)
  await enterPassword(page)
}

/** Whether a phone sends out the home’s password. */
export const createIsCalling = (simulator: ReturnType<typeof useSimulator>) => async (): Promise<boolean> => {
  // The simulator takes a native call as a POST, with the arguments as a JSON list in `args`; this
  // call has none.
  const request = { method: 'POST', headers: { 'content-type': 'application/json' }, body: '{"args":[]}' }
  const reply = await fetch(`${simulator.url}/sim/native/Air/getState`, request)
  return ((await reply.json()) as { result: { isCalling: boolean } }).result.isCalling
}
