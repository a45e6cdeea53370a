import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { useSimulator } from './phone'

const simulator = useSimulator()
const press = (phone: Page, name: string | RegExp) => phone.getByRole('button', { name }).click()
const findHome = (name: string) => simulator.world.homes.find((home) => home.name === name)
const goHome = async (phone: Page, name: string) => {
  await press(phone, /choose another home/)
  await phone.getByRole('menuitem', { name }).click()
}

test('a new home gets rooms, a device and a guest, and goes again', async () => {
  const phone = await simulator.openHome()
  await goHome(phone, 'Manage homes')
  await press(phone, 'New home')
  await phone.getByRole('textbox', { name: 'Name of the home' }).fill('Beach house')
  await phone.getByRole('checkbox', { name: 'Kitchen' }).click()
  await phone.getByRole('checkbox', { name: 'Garden' }).click()
  await press(phone, 'Save')
  await phone.getByRole('button', { name: 'Beach house' }).waitFor()
  await press(phone, 'Back')

  const home = findHome('Beach house')!
  const lamp = simulator.world.addThing(home, { name: 'Storm lamp', uiid: 1 })
  await goHome(phone, 'Beach house')
  await phone.getByRole('button', { name: 'Storm lamp, details' }).waitFor()
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: 'Rooms' }).click()
  await press(phone, 'Garden')
  await press(phone, 'Choose devices')
  await phone.getByRole('checkbox', { name: 'Storm lamp' }).click()
  await press(phone, 'Save')
  await press(phone, 'OK')
  await phone.getByText('In this room').waitFor()
  expect(lamp.itemData['family'].roomid).toBe(home.rooms[1]!.id)
  await press(phone, 'Back')
  await press(phone, 'Back')

  await goHome(phone, 'Manage homes')
  await press(phone, /^Beach house/)
  await press(phone, 'Invite somebody')
  await press(phone, /^Guest/)
  await phone.getByRole('textbox', { name: 'Account' }).fill('nobody@orvane.test')
  await press(phone, 'Save')
  await phone.getByRole('alert').waitFor()
  expect(home.members).toEqual([])
  await phone.getByRole('alert').waitFor({ state: 'detached' })
  await phone.getByRole('textbox', { name: 'Account' }).fill('us@orvane.test')
  await phone.getByRole('textbox', { name: 'Note' }).fill('Leo')
  await press(phone, 'Save')
  await phone.getByRole('button', { name: 'Leo' }).waitFor()
  expect(home.members[0]!.expiredAt).toBeGreaterThan(Date.now())

  await press(phone, 'Delete this home')
  await press(phone, 'Choose a home')
  await phone.getByRole('checkbox', { name: 'Lake cabin' }).click()
  await press(phone, 'Move devices and delete')
  await phone.getByText('Your homes', { exact: true }).waitFor()
  expect(await phone.getByRole('button', { name: 'Beach house' }).count()).toBe(0)
  expect(findHome('Beach house')).toBeUndefined()
  expect(lamp.itemData['family'].familyid).toBe(findHome('Lake cabin')!.id)
})
