/*
 * Drives the energy card, its page and the meter groups in a browser, and compares what they show
 * with the simulated cloud. One simulator serves the whole file, so what a test changes in its
 * world, such as a new group, is still there for the tests after it. Expected totals are worked
 * out from the cloud's own daily figures, while choices and messages are checked in the stored
 * record and the message book.
 */
import { expect, test } from 'vitest'
import { getMessageBook } from '../../simulator/cloud/messages'
import { getDayUse, getRecord } from '../../simulator/cloud/smartCentre'
import { button, goBack, press, see } from './atHome'
import { settle, useSimulator } from './phone'
import { openCard, smartCentreOf } from './smartCentre'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const { homeOf, openTab, forget } = smartCentreOf(simulator)

/** This month's consumption of the first meters, which the cloud rounds day by day. */
function sumOfMonth(meters: number): string {
  // The simulator's clock decides which month and day it is, not the clock of the machine that
  // runs the test.
  const today = new Date(simulator.world.clock.now())
  // One entry for each day from the 1st up to and including today: on the 3rd, indexes 0 to 2
  // become days 1 to 3.
  const days = Array.from({ length: today.getDate() }, (_, index) => {
    const day = new Date(today.getFullYear(), today.getMonth(), index + 1)
    // Meters are numbered from 1, so `sumOfMonth(2)` adds up meters 1 and 2.
    const use = Array.from({ length: meters }, (_, place) => getDayUse(place + 1, day)).reduce(
      (all, one) => all + one,
      0,
    )
    // Rounding comes before adding up the days. Two days of 1.004 make 2.00 this way, but 2.01 if
    // only the sum were rounded.
    return Math.round(use * 100) / 100
  })
  return days.reduce((all, one) => all + one, 0).toFixed(2)
}

test('a press on a meter in the ranking opens its page, or says that it’s deleted or offline', async () => {
  const phone = await openTab()
  await press(phone, 'Energy')
  await see(phone, 'What uses the most?') // an introduction, which comes once
  await press(phone, 'OK')
  await press(phone, /^4, Old freezer/)
  await see(phone, 'This device has been deleted')
  const row = phone.getByRole('button', { name: /^2, / })
  // The label is split at its commas: the first part is the rank, the second the device's name.
  const name = (await row.getAttribute('aria-label'))!.split(', ')[1]!
  simulator.world.setOnline(find(name), false)
  await expect.poll(() => find(name).itemData['online']).toBe(false)
  await settle(phone)
  await row.click()
  await see(phone, 'This device is offline')
  simulator.world.setOnline(find(name), true)
  // The same message must have gone before the row is pressed again, as that press has to lead to
  // the page instead.
  await phone.getByText('This device is offline').waitFor({ state: 'detached' })
  await row.click()
  await see(phone, 'Total energy')
})

test('the energy page and card show the group of meters that was chosen last, even if an older answer comes later', async () => {
  const phone = await openTab()
  await openCard(phone, 'Energy', 'Meter groups')
  await see(phone, 'Comparison')
  await settle(phone)
  await goBack(phone)
  await settle(phone)

  let slow = ''
  let sendLateAnswer = () => undefined as void
  // The promise runs its callback at once, so from here on `sendLateAnswer` releases the answer
  // that is held back.
  const isLate = new Promise<void>((done) => (sendLateAnswer = done))
  await phone.route('**/device-consumption-query', async (route) => {
    const { id } = route.request().postDataJSON()
    // Keeps the id of the first query only; queries for another group pass without waiting.
    slow ||= id
    // The answer is fetched right away and only its delivery waits, so it really is the older one.
    const response = await route.fetch()
    if (id === slow) await isLate
    await route.fulfill({ response })
  })
  await press(phone, 'Energy')
  await press(phone, /^All meters/)
  await phone.getByRole('menuitem', { name: 'Kitchen' }).click()
  const kitchen = `This month ${sumOfMonth(2)} kWh`
  await phone.getByLabel(kitchen).last().waitFor()
  sendLateAnswer()
  await settle(phone)
  // The same total again, now that the older answer has arrived: it must not replace the group
  // chosen last.
  await phone.getByLabel(kitchen).last().waitFor()
  await goBack(phone)
  await button(phone, new RegExp(`^Energy, .*${kitchen}`)).waitFor()
  await phone.unrouteAll({ behavior: 'ignoreErrors' })
  await expect.poll(() => getRecord(homeOf())['demPanel']?.groupId).toBeTruthy()
  forget()
})

test('the user creates groups of meters with a monthly limit and deletes them, but can’t have more than allowed', async () => {
  const phone = await openTab()
  await openCard(phone, 'Energy', 'Meter groups')
  await press(phone, 'Meter groups')
  for (const name of ['Cellar', 'Attic']) {
    await press(phone, 'Add a group')
    // Saving without a name is refused, and the form stays open to be filled in.
    await press(phone, 'Save')
    await see(phone, 'Give it a name first')
    await phone.getByRole('textbox', { name: 'Name' }).fill(name)
    await press(phone, 'Meters')
    await phone.getByRole('checkbox', { name: 'Fridge' }).click()
    await press(phone, 'Save')
    await press(phone, 'Meters, 1')
    await goBack(phone)
    await phone.getByRole('switch', { name: 'Notify me' }).click()
    await press(phone, 'Monthly limit')
    // The limit is tiny so that this month's use already exceeds it, which the message at the end
    // depends on.
    await phone.getByRole('textbox', { name: 'Monthly limit' }).fill('0.1')
    await press(phone, 'Save')
    await see(phone, '0.1 kWh')
    await press(phone, 'Save')
    await button(phone, name).waitFor()
  }
  await press(phone, 'Add a group')
  // Two groups were added and the limit is three, so the home needs to have one group before this
  // test starts.
  await see(phone, 'Maximum number of groups: 3')
  await press(phone, 'Attic')
  await press(phone, 'Delete')
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await expect.poll(() => phone.getByText('Attic', { exact: true }).count()).toBe(0)
  const { accounts } = simulator.world
  // The message book is kept by account, so the owner of the home is looked up by its key.
  const alex = accounts.find(({ apikey }) => apikey === homeOf().owner)!
  await expect
    .poll(() =>
      getMessageBook(simulator.world)
        .of(alex)
        .map(({ text }) => text),
    )
    .toContain('Cellar has used more than 0.1 kWh')
})
