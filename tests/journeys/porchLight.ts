import type { Page } from 'playwright-core'
import { openDevice } from './atHome'
import { called } from './phone'

/** Devices keep the time in UTC, the list shows it as the phone has it. */
export const toLocal = (hour: number, minute: number): string =>
  new Date(new Date().setUTCHours(hour, minute)).toLocaleTimeString('en-GB', { timeStyle: 'short' })

/** The two weekly timers of the porch light. */
export const [morning, night] = [toLocal(6, 30), toLocal(22, 0)]

export const findRow = (phone: Page, time: string) => phone.getByRole('button', { name: new RegExp(`^${time},`) })
export const getSwitch = (phone: Page, name: string, checked: boolean) =>
  phone.getByRole('switch', { name: called(name), checked })

export async function openList(phone: Page, room: string, name: string, list: 'Schedule' | 'Countdown'): Promise<void> {
  await openDevice(phone, room, name)
  await phone.getByRole('button', { name: list }).click()
}
