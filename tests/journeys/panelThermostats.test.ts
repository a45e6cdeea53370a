/*
 * Tests thermostats that live in two places: a record on the panel and scenes in the cloud that
 * switch the heaters. The journeys change a thermostat on the phone, then compare record, scenes
 * and often the heater itself. Much of the work is in cases where one side takes a change and the
 * other refuses, is slow or loses the network: the app has to undo the change, or show it as
 * unfinished and complete it later. Room temperature is set with sensor reports, and later steps
 * rely on the last one still holding.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getPanelScenes } from '../../simulator/cloud/thermostats'
import type { Params } from '../../simulator/world/types'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { goBack, openDevice, openHome, pick, press, worldOf } from './atHome'
import { createFailureReader, panel } from './largePanel'
import { called, scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { idOf, read, act } = worldOf(simulator)
const readFailure = createFailureReader(simulator)
/** The cloud's scenes that switch the heaters of the panel's thermostats. */
const getScenes = () => getPanelScenes(simulator.world, idOf(panel))
/** The panel's record of its first thermostat. */
const getThermostat = (): Params => read(panel)['temp_control'][0]
/**
 * Sensors report hundredths of a degree, so 19 is sent as 1900.
 */
const reportTemperature = (celsius: number, sensor = 'Office air') =>
  act('report', { id: idOf(sensor), params: { temperature: celsius * 100 } })

/** Creates the thermostat "Study" on the panel's pages. Without `finish` the last button isn't pressed. */
async function createThermostat(phone: Page, finish = true): Promise<void> {
  await openDevice(phone, 'Office', panel)
  await press(phone, 'Thermostat')
  await press(phone, 'Add')
  await press(phone, 'Sensor')
  await pick(phone, 'Office air')
  await press(phone, 'Heat or cool')
  await pick(phone, 'Heats the room')
  await press(phone, 'Target temperature')
  // The offered target is taken as it is; the record shows 21 afterwards.
  await press(phone, 'Confirm')
  await press(phone, 'Tolerance')
  await pick(phone, '± 0.5 ℃')
  await press(phone, 'Name')
  await phone.getByRole('textbox').last().fill('Study')
  await press(phone, 'Save')
  await press(phone, 'Next')
  await (await scrollTo(phone, phone.getByRole('checkbox', { name: called('Fan heater') }))).click()
  // Stopping here lets a test set a fault or delay that hits nothing but the final save.
  if (finish) await press(phone, 'Done')
}

test('a panel’s thermostat keeps the room at the chosen temperature; changes that only half worked are shown and finished', async () => {
  const phone = await openHome(simulator)
  reportTemperature(21)
  await createThermostat(phone)
  const power = phone.getByRole('switch', { name: 'Thermostat' })
  await power.waitFor()
  await expect.poll(() => read(panel)['temp_control'].length).toBe(1)
  // A new thermostat starts switched off, and its two scenes are disabled to match.
  await expect
    .poll(getThermostat)
    .toMatchObject({ name: 'Study', enable: false, operations: [idOf('Fan heater')], manualTemplate: 21 })
  await expect.poll(() => getScenes().map(({ condition }) => condition.disable)).toEqual([true, true])

  await power.click()
  await expect.poll(() => getScenes().map(({ condition }) => condition.disable)).toEqual([false, false])
  await settle(phone)
  // With a target of 21 and a tolerance of 0.5, the room may move between 20.5 and 21.5. So 19
  // turns the heater on, and the 22 further down turns it off.
  reportTemperature(19)
  await expect.poll(() => read('Fan heater')['switch']).toBe('on')
  await phone.getByText('Heating now').waitFor()
  await power.click() // nothing would stop the heater now
  await expect.poll(() => read('Fan heater')['switch']).toBe('off')
  await settle(phone)
  // The last reading is still 19, so switching on has to start the heater without a new report.
  await power.click()
  await expect.poll(() => read('Fan heater')['switch']).toBe('on')
  reportTemperature(22)
  await expect.poll(() => read('Fan heater')['switch']).toBe('off')
  await phone.getByText('Heating now').waitFor({ state: 'detached' })

  // the panel takes "off", the cloud refuses: that stays so, and the scenes follow
  await settle(phone)
  act('answers', { of: 'PUT PANEL_SCENE', error: 500 })
  await power.click()
  await phone.getByText('Not done yet').waitFor()
  // The panel has already stored the change, so the record stays off while the scenes are still to
  // come.
  await expect.poll(() => getThermostat()['enable']).toBe(false)
  act('answers', { of: 'PUT PANEL_SCENE' })
  simulator.forgetProblems()
  await settle(phone)
  // Pressing again turns the thermostat on, and with both sides in step the notice goes.
  await power.click()
  await expect.poll(() => getThermostat()['enable']).toBe(true)
  await phone.getByText('Not done yet').waitFor({ state: 'detached' })
  await settle(phone)

  // Here the scenes can't even be read. Unlike the refused write above, this leaves the record as
  // it was.
  act('answers', { of: 'GET PANEL_SCENE', error: 500 })
  await power.click()
  await readFailure(phone, /^That didn’t work. Please try again/)
  await expect.poll(() => getThermostat()['enable']).toBe(true)
  const unread = phone.getByText('Can’t tell which devices this controls right now')
  await settle(phone) // the page asks once more by itself
  await unread.waitFor()
  // pressed before the cloud answers again: the page also asks by itself, and then this row goes at any moment
  await press(phone, /^Can’t tell which devices/)
  act('answers', { of: 'GET PANEL_SCENE' })
  await unread.waitFor({ state: 'detached' })

  // Six presses take the target so low that the app warns; after Cancel the old 21 has to remain,
  // as checked below.
  await phone.getByRole('button', { name: 'Cooler', exact: true }).last().click({ clickCount: 6 })
  await phone.getByText(/^The heater may never start/).waitFor()
  await press(phone, 'Cancel')
  await pick(phone, 'By schedule')
  await expect.poll(() => getThermostat()['triggerType']).toBe('auto')
  await expect.poll(() => getThermostat()['manualTemplate']).toBe(21)
  await phone.getByText('Add a time to the schedule first').waitFor()

  // another sensor, then a plan: it follows the new one
  await press(phone, 'Settings')
  await press(phone, 'Where readings come from')
  await pick(phone, 'Ceiling fan')
  await expect.poll(() => getThermostat()['trigger']).toBe(idOf('Ceiling fan'))
  await goBack(phone)
  await press(phone, 'Schedule')
  await press(phone, 'Add')
  await press(phone, 'Save')
  // Two scenes belong to the fixed target and two to the new plan.
  await expect.poll(() => getScenes().length).toBe(4)
  const getSceneSensorIds = () => getScenes().map(({ condition }) => condition.triggers[0].deviceInfo.deviceid)
  await expect.poll(getSceneSensorIds).toEqual(Array(4).fill(idOf('Ceiling fan')))
  // In schedule mode the fixed target's pair rests, and the plan's pair is active.
  await expect.poll(() => getScenes().map(({ condition }) => condition.disable)).toEqual([true, true, false, false])

  // record and scenes go together
  await goBack(phone)
  await press(phone, 'Settings')
  await settle(phone)
  // The panel's record can go while the cloud keeps its scenes. The app then says so, and removes
  // them after the reload.
  act('answers', { of: 'DELETE PANEL_SCENE', error: 500 })
  await press(phone, 'Delete')
  await phone.getByText('Delete “Study”?').waitFor()
  await press(phone, 'Delete')
  await phone.getByText('No thermostats yet').waitFor()
  await phone.getByText(/^A deleted thermostat hasn’t been removed everywhere yet/).waitFor()
  await expect.poll(() => read(panel)['temp_control']).toEqual([])
  act('answers', { of: 'DELETE PANEL_SCENE' })
  simulator.forgetProblems()
  await phone.reload()
  await expect.poll(getScenes).toEqual([])
})

test('if the panel refuses a new thermostat, its scenes are removed; a full panel offers no further times', async () => {
  const phone = await openHome(simulator)
  await createThermostat(phone, false)
  await settle(phone)
  act('fault', { id: idOf(panel), fault: 'refuse' })
  await press(phone, 'Done')
  await readFailure(phone, /^Large panel didn’t accept that/)
  // Neither side may keep a part of the refused thermostat.
  await expect.poll(getScenes).toEqual([])
  await expect.poll(() => read(panel)['temp_control']).toEqual([])
  act('fault', { id: idOf(panel) })

  const other = await openHome(simulator, 'Showroom')
  await openDevice(other, 'Panels', 'Flat panel')
  await press(other, 'Thermostat')
  await press(other, 'Bedroom')
  await press(other, 'Schedule')
  // Waiting for a sixth time, as nth counts from 0, makes sure the list has loaded before the
  // missing Add is checked.
  await other
    .getByRole('button', { name: /^0?4:00|^\d\d:00/ })
    .nth(5)
    .waitFor()
  await expect.poll(() => other.getByRole('button', { name: 'Add', exact: true }).count()).toBe(0)
  await settle(other)
  // One plan less makes room again, so Add has to come back.
  act('deletePlan', { planId: 'plan-1-19' })
  await goBack(other)
  await press(other, 'Schedule')
  await other.getByRole('button', { name: 'Add', exact: true }).waitFor()
})

test('if the panel doesn’t respond, no thermostat is created; if it’s slow, the user can continue without waiting', async () => {
  reportTemperature(19)
  const phone = await openHome(simulator)
  await createThermostat(phone, false)
  await settle(phone)
  act('fault', { id: idOf(panel), fault: 'silent' })
  await press(phone, 'Done')
  // The button to continue appears before the app has given up on the panel.
  await phone.getByRole('button', { name: 'Continue without waiting' }).waitFor()
  await phone.getByText(/^Large panel didn’t respond/).waitFor() // after ten seconds
  simulator.forgetProblems()
  await expect.poll(getScenes).toEqual([])
  act('fault', { id: idOf(panel) })
  await phone.reload()
  await createThermostat(phone, false)

  const continueWithoutWaiting = () => phone.getByRole('button', { name: 'Continue without waiting' }).click()
  // The panel answers after 4.5 seconds: late enough for the button to appear, but before the ten
  // seconds after which the app gives up.
  act('delay', { id: idOf(panel), delay: 4500 })
  await press(phone, 'Done')
  await continueWithoutWaiting()
  await press(phone, 'Done')
  const power = phone.getByRole('switch', { name: 'Thermostat' })
  await power.waitFor()
  act('delay', { id: idOf(panel), delay: 0 })
  // Done was pressed twice, so a second thermostat would show here as two records and four scenes.
  await expect.poll(() => read(panel)['temp_control'].length).toBe(1)
  await expect.poll(() => getScenes().length).toBe(2)

  await settle(phone)
  await power.click()
  await expect.poll(() => read('Fan heater')['switch']).toBe('on')
  await settle(phone)
  await pick(phone, 'By schedule')
  await expect.poll(() => read('Fan heater')['switch']).toBe('off') // no plan holds

  await press(phone, 'Settings')
  await settle(phone)
  act('delay', { id: idOf(panel), delay: 4500 })
  await press(phone, 'Delete')
  await phone.getByText('Delete “Study”?').waitFor()
  await press(phone, 'Delete')
  // The user doesn't wait for the panel here, but the scenes still have to go in the end.
  await continueWithoutWaiting()
  await phone.getByText('No thermostats yet').waitFor()
  act('delay', { id: idOf(panel), delay: 0 })
  await expect.poll(getScenes).toEqual([])
})

test('two phones change one thermostat, and each shows what the other has changed or deleted', async () => {
  const phones = [await openHome(simulator, 'Showroom'), await openHome(simulator, 'Showroom')] as const
  const [a, b] = phones
  for (const phone of phones) {
    await openDevice(phone, 'Panels', 'Flat panel')
    await press(phone, 'Thermostat')
    await press(phone, 'Bath')
  }
  // The panel has several thermostats, so the scenes are narrowed down to those of this one.
  const getBathScenes = () =>
    getPanelScenes(simulator.world).filter(({ associatedDevice }) => associatedDevice.params.id === 'flat-2')
  const countActiveScenes = () => getBathScenes().filter(({ condition }) => !condition.disable).length
  await a.getByRole('switch', { name: 'Thermostat' }).click()
  await b.getByRole('switch', { name: 'Thermostat', checked: true }).waitFor()
  await expect.poll(countActiveScenes).toBe(12)

  await press(b, 'Schedule')
  await press(b, /^19:00.*℉/)
  await b.getByRole('switch', { name: 'All day' }).click()
  await settle(b)
  // The plan disappears while the second phone is still editing it. Saving must report that and
  // not create it anew; with the plan go its two scenes, 12 becoming 10.
  act('deletePlan', { planId: 'plan-2-19' })
  await press(b, 'Save')
  await press(b, 'Set anyway') // all day there are other plans, too
  await readFailure(b, 'Someone has deleted this in the meantime', true)
  await expect.poll(countActiveScenes).toBe(10)

  await settle(a)
  await press(a, 'Settings')
  await press(a, 'Delete')
  await a.getByText('Delete “Bath”?').waitFor()
  await press(a, 'Delete')
  await expect.poll(getBathScenes).toEqual([])
  // The second phone stands on a thermostat that's gone, so it tells the user and returns to the
  // list.
  await readFailure(b, 'Someone has deleted this in the meantime')
  await b.getByRole('button', { name: called('Bedroom') }).waitFor()
})

test('a thermostat whose sensor was deleted gets another one; a change cut off by a lost network is finished later', async () => {
  const phone = await openHome(simulator, 'Showroom')
  const power = phone.getByRole('switch', { name: 'Thermostat' })
  const openKitchenThermostat = async () => {
    await openDevice(phone, 'Panels', 'Flat panel')
    await press(phone, 'Thermostat')
    await press(phone, 'Kitchen')
  }
  const getHeaterState = () => read('Flat: kitchen heater')['switch']
  reportTemperature(19, 'Flat: kitchen air')
  // This thermostat doesn't use the bath sensor yet, but the reading has to be known before that
  // sensor takes over from the deleted one.
  reportTemperature(19, 'Flat: bath air')
  await openKitchenThermostat()
  await power.click()
  await expect.poll(getHeaterState).toBe('on')
  await settle(phone)
  act('deleteElsewhere', { id: idOf('Flat: kitchen air') }) // the cloud's scenes go with it
  await phone.reload()
  await openKitchenThermostat()
  await phone.getByText(/^Its sensor is no longer in this home/).waitFor()
  // With sensor and scenes gone, no scene would stop the heater, so switching off has to reach it
  // without them.
  await power.click()
  await expect.poll(getHeaterState).toBe('off')

  await press(phone, 'Settings')
  await press(phone, 'Where readings come from')
  await pick(phone, 'Flat: bath air')
  await phone.getByRole('button', { name: called('Where readings come from, Flat: bath air') }).waitFor()
  await goBack(phone)
  await power.click()
  await expect.poll(getHeaterState).toBe('on')

  await settle(phone)
  const getKitchenThermostat = (): Params =>
    read('Flat panel')['temp_control'].find(({ name }: Params) => name === 'Kitchen')
  // Lets other requests pass, but cuts the connection at the first write to the scenes: the panel
  // has taken the change by then, while the cloud's scenes and the heater haven't followed.
  await phone.route(`**${V2ApiPaths.PANEL_SCENE}*`, async (route) => {
    if (route.request().method() !== 'PUT') return route.continue()
    await phone.context().setOffline(true)
    await route.abort()
  })
  await power.click()
  await phone.getByText('Not done yet').waitFor()
  // This is the half-done state: off in the record, yet still heating.
  await expect.poll(() => [getKitchenThermostat()['enable'], getHeaterState()]).toEqual([false, 'on'])
  // The route has to go before the reload, or the attempt to finish would be cut off again.
  await phone.unroute(`**${V2ApiPaths.PANEL_SCENE}*`)
  await phone.context().setOffline(false)
  await phone.reload()
  // Loading the app again is enough: it completes the change without another press.
  await expect.poll(getHeaterState).toBe('off')
  const getKitchenScenes = () =>
    getPanelScenes(simulator.world).filter(
      ({ associatedDevice }) => associatedDevice.params.id === getKitchenThermostat()['id'],
    )
  await expect.poll(() => getKitchenScenes().map(({ condition }) => condition.disable)).toEqual([true, true])
  simulator.forgetProblems()
})
