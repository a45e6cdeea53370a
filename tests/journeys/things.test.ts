import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { useSimulator } from './phone'

const simulator = useSimulator()
const find = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
/** How the list shows the devices that are on or off. */
const readSwitches = async (phone: Page): Promise<Record<string, string>> =>
  Object.fromEntries(
    await phone
      .getByRole('switch')
      .evaluateAll((all) => all.map((one) => [one.getAttribute('aria-label'), one.getAttribute('aria-checked')])),
  )
const getDetails = (phone: Page, name: string) => phone.getByRole('button', { name: `${name}, details` })

/** All that the app keeps on the phone, as one text. */
const readStorage = (phone: Page): Promise<string> =>
  phone.evaluate(
    () =>
      new Promise<string>((done, fail) => {
        const opening = indexedDB.open('orvane')
        opening.onerror = () => fail(opening.error)
        opening.onsuccess = () => {
          const entries = opening.result.transaction('entries').objectStore('entries')
          const [keys, values] = [entries.getAllKeys(), entries.getAll()]
          values.onsuccess = () => {
            opening.result.close()
            done(JSON.stringify([keys.result, values.result]))
          }
        }
      }),
  )

test('the list follows the devices, and catches up after a lost connection', async () => {
  const phone = await simulator.openHome()
  await phone.getByRole('switch', { name: 'Desk lamp', checked: false }).waitFor()
  simulator.world.report(find('Desk lamp'), { switch: 'on' })
  await phone.getByRole('switch', { name: 'Desk lamp', checked: true }).waitFor({ timeout: 1000 })

  for (const thing of simulator.world.things) thing.closed.add('mdns') // else the local network tells
  panelCommands['cut']!(simulator.world, { isCut: true })
  const before = await readSwitches(phone)
  const after = { ...before }
  for (const name of Object.keys(before)) {
    const thing = find(name)
    const word = thing?.itemData['params'].switch
    if (!word || !thing.itemData['online']) continue
    simulator.world.report(thing, { switch: word === 'on' ? 'off' : 'on' })
    after[name] = String(word !== 'on')
  }
  await phone.waitForTimeout(1000)
  expect(await readSwitches(phone)).toEqual(before)
  expect(after).not.toEqual(before)
  panelCommands['cut']!(simulator.world, { isCut: false })
  await expect.poll(() => readSwitches(phone), { timeout: 15_000 }).toEqual(after)
  simulator.forgetProblems()
})

test('the home of last time shows before the cloud answers, and is gone after a sign-out', async () => {
  const phone = await simulator.openHome()
  await getDetails(phone, 'Desk lamp').waitFor()
  const { deviceid, devicekey, family } = find('Desk lamp').itemData
  const traces = [deviceid, devicekey, family.familyid, 'Maple Street']
  const findTraces = async () => {
    const stored = await readStorage(phone)
    return traces.filter((trace) => stored.includes(trace))
  }
  await expect.poll(findTraces).toEqual(traces)

  let answer = () => {}
  const answered = new Promise<void>((done) => (answer = done))
  await phone.route('**/v2/**', async (route) => {
    await answered
    await route.continue()
  })
  find('Desk lamp').itemData['name'] = 'Reading lamp'
  await phone.reload()
  await getDetails(phone, 'Desk lamp').waitFor()
  answer()
  await getDetails(phone, 'Reading lamp').waitFor()

  await phone.getByRole('tab').last().click()
  await phone.getByRole('button', { name: 'Settings' }).click()
  await phone.getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('dialog').getByText('Sign out', { exact: true }).click()
  await phone.getByRole('button', { name: 'Sign in', exact: true }).waitFor()
  await phone.waitForTimeout(1000) // whatever was still to be written has been
  expect(await findTraces()).toEqual([])
})
