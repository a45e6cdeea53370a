import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { called, useSimulator } from './phone'

const simulator = useSimulator()
const { find } = simulator
const press = (phone: Page, name: string) => phone.getByRole('button', { name: called(name) }).click()
const choose = (phone: Page, name: string) => phone.getByRole('radio', { name: called(name) }).click()

test('a new relay asks what it drives, and needs a word before it stops driving a motor', async () => {
  const phone = await simulator.openHome()
  const relay = find('New relay')
  await phone.getByRole('tab', { name: 'Utility room' }).click()
  await press(phone, 'New relay, details')
  await choose(phone, 'A motor')
  await press(phone, 'Save')
  await phone.getByText('Choose the kind of wall switch first').waitFor()
  await press(phone, 'Motor settings')
  await choose(phone, 'One push button')
  await press(phone, 'Save')
  await press(phone, 'Save')
  await phone.getByRole('heading', { name: 'New relay', exact: true }).waitFor()
  await expect.poll(() => relay.itemData['params']).toMatchObject({ workMode: 2, initSetting: 1, motorSwMode: 3 })

  await press(phone, 'Settings')
  await press(phone, 'What it drives')
  await choose(phone, 'Two switches')
  await phone.getByRole('textbox').fill('confirm ')
  await press(phone, 'Confirm')
  await phone.getByRole('textbox').fill('Confirm')
  await press(phone, 'Confirm')
  await press(phone, 'Wall switches')
  await phone.getByRole('button', { name: /2$/ }).last().click()
  await choose(phone, 'Follows the switch')
  await press(phone, 'Save')
  await press(phone, 'Save')
  await expect.poll(() => relay.itemData['params'].workMode, { timeout: 20_000 }).toBe(1)
  await expect.poll(() => relay.itemData['params']).toMatchObject({ swMode_00: 2, swMode_01: 1, swReverse_01: 0 })
})

test('channels that exclude each other, and effects that are played before they are kept', async () => {
  const phone = await simulator.openHome()
  const wall = find('Touch switch')
  await phone.getByRole('tab', { name: 'Bedroom' }).click()
  await press(phone, 'Touch switch, details')
  await press(phone, 'Settings')
  await press(phone, 'Only one on at a time')
  await press(phone, 'Choose channels')
  await press(phone, 'Change Ceiling · Bed')
  await phone.getByRole('checkbox', { name: 'Mirror' }).click()
  await press(phone, 'Save')
  await phone.getByRole('switch', { name: 'Ceiling · Bed · Mirror' }).waitFor()
  await expect.poll(() => wall.itemData['params'].locks).toEqual([{ enabled: true, outlets: [0, 1, 2] }])

  await press(phone, 'Back')
  await press(phone, 'Back')
  await press(phone, 'Touch and effects')
  await press(phone, 'When it goes on')
  await press(phone, 'Light')
  await choose(phone, 'Light 3')
  await expect.poll(() => wall.itemData['params'].preEffects?.lightEffect, { timeout: 20_000 }).toBe(3)
  await expect.poll(() => wall.itemData['params'].onEffects.lightEffect).toBeUndefined()
  await press(phone, 'Back')
  await phone.getByText('Leave without saving the effects?').waitFor()
  await press(phone, 'Keep editing')
  simulator.world.report(wall, { onEffects: { ...wall.itemData['params'].onEffects, soundEffect: 2 } }) // another phone
  await press(phone, 'Save')
  await expect
    .poll(() => wall.itemData['params'].onEffects, { timeout: 20_000 })
    .toMatchObject({ lightEffect: 3, soundEffect: 2 })

  await phone.getByRole('switch', { name: 'Do not disturb' }).click()
  await phone.getByRole('button', { name: 'From, 22:00' }).waitFor()
})
