import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { openHome } from './atHome'
import { settle, useSimulator } from './phone'
import { findTimerRow, getSwitch, morning, night, openTimerList } from './porchLight'

const simulator = useSimulator()
/** How late one of the phones gets the cloud's record of the timers that are off, in milliseconds. */
const tagDelayMs = 1200
/** By then a phone has looked whether a timer that it has switched off is still there. */
const recheckMs = 2500
const waitMs = (time: number) => new Promise((done) => setTimeout(done, time))
const getPorchLight = () => simulator.world.things.find(({ itemData }) => itemData['name'] === 'Porch light')!.itemData

/** A phone that shows the timers of the porch light. */
async function openTimers(tagDelay = 0): Promise<Page> {
  const phone = await openHome(simulator)
  await phone.route(`**${V2ApiPaths.DEVICE_TAGS}`, async (route) => {
    await new Promise((done) => setTimeout(done, tagDelay))
    await route.continue()
  })
  await openTimerList(phone, 'Hall', 'Porch light', 'Schedule')
  return phone
}

/** What the device runs, and what the cloud keeps for it. */
function readTimers() {
  const { params, tags } = getPorchLight()
  const on = params.timers.map(({ mId }: { mId: string }) => mId)
  const off = tags.disable_timers.map(({ mId }: { mId: string }) => mId)
  return { on: on.sort(), off: off.filter((mId: string) => !on.includes(mId)).sort() }
}
const readTimerRows = (phone: Page) =>
  phone
    .getByRole('switch')
    .evaluateAll((rows) => rows.map((row) => `${row.getAttribute('aria-label')} ${row.getAttribute('aria-checked')}`))

test('two phones of one family change the timers of a lamp, and none is lost or comes back', async () => {
  const [ann, ben] = await Promise.all([openTimers(), openTimers(tagDelayMs)])

  // In turn
  const known = readTimers().on
  await ann.getByRole('button', { name: 'Add' }).click()
  const steps = new Date().getMinutes() % 30 === 25 ? 6 : 5 // it doesn’t run meanwhile, and no other one has its time
  for (let step = 0; step < steps; step++) await ann.getByRole('slider', { name: 'Minutes' }).press('ArrowUp')
  await ann.getByRole('button', { name: 'Save' }).click()
  const findAddedTimer = () => getPorchLight().params.timers.find(({ mId }: { mId: string }) => !known.includes(mId))
  await expect.poll(findAddedTimer).toBeTruthy()
  const time = new Date(findAddedTimer().at).toLocaleTimeString('en-GB', { timeStyle: 'short' })
  await getSwitch(ben, time, true).click()
  await getSwitch(ann, time, false).waitFor()
  await waitMs(recheckMs)
  await findTimerRow(ann, time).click()
  await ann.getByRole('button', { name: 'Delete' }).click()
  await ann.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  for (const phone of [ann, ben]) await settle(phone)
  await findTimerRow(ann, time).waitFor({ state: 'detached' })

  // At the same moment
  await Promise.all([getSwitch(ann, morning, true).click(), getSwitch(ben, night, true).click()])
  await waitMs(tagDelayMs + recheckMs)
  for (const phone of [ann, ben, ann]) await settle(phone) // whatever was still on its way has come
  await expect
    .poll(() => Object.values(readTimers()).flat().sort())
    .toEqual(['both', 'countdown', 'past', 'tide', 'weekdays'])
  await expect.poll(() => readTimerRows(ben)).toEqual(await readTimerRows(ann))

  // One deletes all, while the other has just switched one on
  const select = ann.getByRole('button', { name: /^Select, / }).first()
  await select.focus() // which slides the row aside
  await select.press('Enter')
  await ann.getByRole('button', { name: 'Select all' }).click()
  await ann.getByRole('button', { name: 'Delete' }).last().click()
  const off = (await getSwitch(ben, morning, false).count()) ? morning : night // one of them is
  await getSwitch(ben, off, false).click()
  await getSwitch(ben, off, true).waitFor()
  await ann.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  for (const phone of [ann, ben]) await phone.getByText('Nothing scheduled').waitFor()
  await waitMs(recheckMs)
  for (const phone of [ann, ben]) await expect.poll(() => readTimerRows(phone)).toEqual([])
  await expect.poll(readTimers).toEqual({ on: ['countdown', 'tide'], off: [] })
})
