import type { Page } from 'playwright-core'
import { settle, type useSimulator } from './phone'

/** A panel whose pages show devices, scenes and thermostats of the home. */
export const panel = 'Large panel'

/**
 * Returns a function that waits for a message about an expected failure. With `isSoonAgain` it also waits until the
 * message has gone, as the next one has the same text.
 */
export const createFailureReader =
  ({ forgetProblems }: ReturnType<typeof useSimulator>) =>
  async (phone: Page, text: string | RegExp, isSoonAgain = false): Promise<void> => {
    const told = phone.getByText(text).last()
    await told.waitFor()
    if (isSoonAgain) await told.waitFor({ state: 'detached' })
    await settle(phone)
    forgetProblems()
  }
