import type { Page } from 'playwright-core'
import { openDevice } from './atHome'
import { called } from './phone'

/** Turns a time in UTC, which devices store, into the local one that the list shows. */
export const toLocal = (hour: number, minute: number): string =>
  new Date(new Date().setUTCHours(hour, minute)).toLocaleTimeString('en-GB', { timeStyle: 'short' })

/** The two weekly timers of the porch light. */
export const [morning, night] = [toLocal(6, 30), toLocal(22, 0)]

/** Finds a timer in the list by its time. */
export const findTimerRow = (phone: Page, time: string) => phone.getByRole('button', { name: new RegExp(`^${time},`) })
/** Finds a switch by its name and state. */
export const getSwitch = (phone: Page, name: string, checked: boolean) =>
  phone.getByRole('switch', { name: called(name), checked })

/** Opens a device's list of timers. */
export async function openTimerList(
  phone: Page,
  room: string,
  name: string,
  list: 'Schedule' | 'Countdown',
): Promise<void> {
  await openDevice(phone, room, name)
  await phone.getByRole('button', { name: list }).click()
}
