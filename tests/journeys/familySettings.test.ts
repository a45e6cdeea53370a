/*
 * Changes settings on the pages of many kinds of devices and checks what arrives in the simulated
 * world. Depending on the device, the result is found in its params, its user settings, its tags
 * or the Bluetooth commands that the phone has sent. The tests share one simulator, so stored
 * values and sent commands pile up from test to test. Most steps therefore open a device by room
 * and name, change one thing, and poll the world until it has followed.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { hear } from '../../simulator/native/peers/receiver'
import { panelCommands } from '../../simulator/panel/commands'
import { openByPicture, openHome, press } from './atHome'
import { called, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
/**
 * Finds a device by name, and by `uiid` too where the name alone isn't enough, as for the doorbell
 * with 233. Without a `uiid` the first device of that name is taken. The result is looked up anew
 * on each call, so a poll sees the current state.
 */
const findThing = (name: string, uiid?: number) =>
  simulator.world.things.find(
    ({ itemData }) => itemData['name'] === name && (!uiid || itemData['extra'].uiid === uiid),
  )!
/** The params of a device in the simulated world. */
const paramsOf = (name: string, uiid?: number) => findThing(name, uiid).itemData['params']
const pressSwitch = (phone: Page, name: string | RegExp) =>
  phone
    .getByRole('switch', { name: called(name) })
    .last()
    .click()

/** Opens a device's page like `openByPicture`, and from there its settings. */
async function openSettingsByPicture(phone: Page, room: string, name: string): Promise<void> {
  await openByPicture(phone, room, name)
  await press(phone, 'Settings')
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
}
/** The first three params of each Bluetooth command of this kind that the phone has sent, the newest first. */
const getSentParams = (command: number) =>
  hear(simulator.world)
    .filter((one) => one.command === command)
    .map(({ params }) => params.slice(0, 3))

test('the user sets the highest and lowest power of a meter; the lowest must be below the highest', async () => {
  const phone = await openHome(simulator)
  await openSettingsByPicture(phone, 'Utility room', 'Dryer')
  await press(phone, 'Overload protection')
  await press(phone, 'OK')
  await phone.getByRole('button', { name: 'Highest power, 4000 W, The device can handle up to 4000 W.' }).waitFor()
  await pressSwitch(phone, 'Lowest power')
  await press(phone, 'Off below, 10 W')
  // A lowest power equal to the highest, 4000 W, is refused as well: it has to be strictly below.
  await phone.getByRole('textbox', { name: 'Lowest power' }).fill('4000')
  await press(phone, 'Save')
  await phone.getByText('The lowest value must be below the highest').waitFor()
  await phone.getByRole('textbox', { name: 'Lowest power' }).fill('12.34')
  // The message goes as soon as the value is corrected, before it's saved again.
  await phone.getByText('The lowest value must be below the highest').waitFor({ state: 'detached' })
  await press(phone, 'Save')
  // Finding the button by this label shows that 12.34 was taken over; the press opens the field
  // again, and Back leaves it unchanged.
  await press(phone, 'Off below, 12.34 W')
  await press(phone, 'Back')
  await press(phone, 'Save')
  // Power is stored in hundredths of a watt: 4000 W becomes 400,000 and 12.34 W becomes 1234. An
  // `en` of 1 means that the limit is on.
  await expect
    .poll(() => paramsOf('Dryer').overload_00)
    .toMatchObject({ maxAP: { en: 1, val: 400_000 }, minAP: { en: 1, val: 1234 }, minV: { en: 0 }, maxC: { en: 1 } })
})

test('saving turns on the power limit that was shown; a meter without reported ranges can’t have limits', async () => {
  const phone = await openHome(simulator)
  await openSettingsByPicture(phone, 'Utility room', 'Washing machine')
  await press(phone, 'Overload protection')
  await press(phone, 'OK')
  await phone.getByRole('button', { name: called('Highest power, 2300 W') }).waitFor()
  // Nothing was edited, yet saving has to switch on the 2300 W that the page showed, stored as
  // 230,000.
  await press(phone, 'Save')
  // The lowest power keeps its value of 500 while it's off, so a limit that is off isn't the same
  // as one without a value.
  await expect
    .poll(() => paramsOf('Washing machine').overload_00)
    .toMatchObject({ maxAP: { en: 1, val: 230_000 }, minAP: { en: 0, val: 500 }, maxC: { en: 1, val: 1000 } })
  await settle(phone)
  await press(phone, 'Back')
  // The first Back leaves the settings and the second the device's page, so that the next device
  // can be opened from the home.
  await press(phone, 'Back')
  await openSettingsByPicture(phone, 'Utility room', 'Iron')
  await press(phone, 'Overload protection')
  await phone.getByText(/hasn’t reported yet which limits/).waitFor()
  await press(phone, 'OK')
  // Without reported ranges there is nothing to edit, so OK leads back to the settings.
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
})

test('each channel of a meter has its own limits', async () => {
  const phone = await openHome(simulator)
  await openSettingsByPicture(phone, 'Conservatory room', 'Workshop meter')
  await press(phone, 'Overload protection')
  // Channels count from 1 on the page but from 0 in the params: channel 2 is stored under
  // `overload_01`.
  await press(phone, /^Channel ?2/)
  await pressSwitch(phone, 'Highest current')
  await press(phone, 'Delay before turning off')
  await phone.getByRole('textbox', { name: 'Delay before turning off' }).fill('3')
  await press(phone, 'Save')
  await press(phone, /^Delay before turning off, 3 s/)
  await press(phone, 'Back')
  await press(phone, 'Save')
  // The delay is stored in whole seconds as typed, 3, without the factor of a hundred that power
  // has.
  await expect
    .poll(() => paramsOf('Workshop meter').overload_01)
    .toMatchObject({ maxC: { en: 1, val: 2000 }, delayTime: 3 })
})

test('a wall panel has two settings for a stronger signal', async () => {
  const phone = await openHome(simulator)
  await openSettingsByPicture(phone, 'Office', 'Large panel')
  await press(phone, 'Lab')
  await pressSwitch(phone, 'Turbo mode through walls, A stronger signal gets through more walls.')
  await pressSwitch(phone, 'Turbo mode, A stronger signal reaches devices farther away.')
  await expect.poll(() => paramsOf('Large panel')).toMatchObject({ turboMode: true, wallPenetration: true })
})

test('a camera’s low-battery notification stays on after a restart; a countdown is listed in its history', async () => {
  const phone = await openHome(simulator)
  await openSettingsByPicture(phone, 'Porch', 'Old phone')
  await pressSwitch(phone, 'Low battery notification')
  // The user settings may not exist before the first change, hence the optional access; after it
  // they do.
  await expect.poll(() => findThing('Old phone').itemData['userSetting']?.lowBatteryNotify).toBe(1)
  // Lets the page come to rest before the reload, which starts the app anew and makes it read the
  // setting from what was stored.
  await settle(phone)
  await phone.reload()
  await openSettingsByPicture(phone, 'Porch', 'Old phone')
  const notice = phone.getByRole('switch', { name: 'Low battery notification' })
  await expect.poll(() => notice.getAttribute('aria-checked')).toBe('true')
  // Switching it off again must store 0, and it leaves the camera without the notification for
  // later tests.
  await notice.click()
  await expect.poll(() => findThing('Old phone').itemData['userSetting'].lowBatteryNotify).toBe(0)
  await settle(phone)
  await press(phone, 'Back')
  await press(phone, 'Back')

  await openByPicture(phone, 'Utility room', 'Balcony light')
  await phone.getByText('Hold to set a countdown').waitFor()
  // The long delay between down and up turns the click into a hold, which offers the countdown; a
  // short press wouldn't.
  await phone.getByRole('button', { name: 'Balcony light', exact: true }).click({ delay: 900 })
  await press(phone, 'Start countdown')
  await phone.getByText('Off in 5 min').first().waitFor()
  // Exactly one command of this kind may have been sent; its second param is the 5 of the five
  // minutes.
  await expect.poll(() => getSentParams(25)).toEqual([[0, 5, 0]])
  await press(phone, 'Settings')
  await press(phone, 'Countdown history')
  await phone.getByText('Off in 5 min').last().waitFor()
})

test('one switch turns on all notifications of a doorbell', async () => {
  const phone = await openHome(simulator)
  await openSettingsByPicture(phone, 'Conservatory room', 'Doorbell')
  await pressSwitch(phone, 'Notifications')
  await expect.poll(() => findThing('Doorbell', 233).itemData['userSetting']?.alarmNotify).toBe(1)
})

test('a door’s running time is sent to its receiver, and only stored if that worked', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openSettingsByPicture(phone, 'Doors and curtains', 'Boat house')
  await press(phone, 'Running time')
  const wheel = phone.getByRole('slider', { name: called('Running time') })
  await expect.poll(() => wheel.getAttribute('aria-valuetext')).toBe('45 s')
  // Turns the wheel up one step at a time and reads its label before each step: from 45 s to 59 s
  // takes 14 presses. It can't turn back, so a lower value would press nothing and fail at the
  // check below. The limit of 60 presses ends the loop if the wheel stops moving.
  const turnWheelTo = async (value: number) => {
    for (
      let turns = 0;
      turns < 60 && Number.parseInt((await wheel.getAttribute('aria-valuetext'))!, 10) < value;
      turns++
    )
      await wheel.press('ArrowUp')
    await expect.poll(() => wheel.getAttribute('aria-valuetext')).toBe(`${value} s`)
  }
  /** Sets how the simulated phone reports its Bluetooth. An empty word: as it is. */
  const setBluetoothAnswer = (word: string) =>
    phone.request.post(`${simulator.url}/sim/native/Air/setAnswer`, { data: { args: ['bluetoothOn', word] } })
  await turnWheelTo(59)
  await setBluetoothAnswer('refused')
  await press(phone, 'Save')
  await phone.getByText(/Bluetooth/).waitFor()
  // The phone refused to send, so the stored time must still be the old 45 s.
  await expect.poll(() => findThing('Boat house').itemData['tags'].runningTime.value).toBe(45)
  // The simulated phone keeps its answer until it's told otherwise, so it's set back before the
  // next attempt.
  await setBluetoothAnswer('')
  await phone.getByText(/Bluetooth/).waitFor({ state: 'detached' })
  await press(phone, 'Save')
  // Just one command is listed, so the refused attempt sent nothing. The last param is the time in
  // seconds.
  await expect.poll(() => getSentParams(26)).toEqual([[4, 0, 59]])
  await expect.poll(() => findThing('Boat house').itemData['tags'].runningTime.value).toBe(59)

  await settle(phone)
  await press(phone, 'Running time')
  await turnWheelTo(60)
  await press(phone, 'Save')
  // Read from the bottom, as the newest comes first: 59 s needed one command, while 60 s sends its
  // value and then a second command, `[3, 0, 0]`.
  await expect
    .poll(() => getSentParams(26))
    .toEqual([
      [3, 0, 0],
      [4, 0, 60],
      [4, 0, 59],
    ])
})

test('the user turns off daylight saving time for a gate, and starts a curtain’s first setup again', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openSettingsByPicture(phone, 'Doors and curtains', 'Front door')
  await press(phone, 'Time zone')
  await phone.getByText('Germany, Berlin').waitFor()
  await pressSwitch(phone, 'Daylight saving time')
  await expect.poll(() => paramsOf('Front door', 216).dstEnabled).toBe(false)
  await settle(phone)
  // Three pages lie on top of the home here; the words only name the page that each press leaves.
  for (const _ of ['settings', 'door', 'home']) await press(phone, 'Back')

  await openSettingsByPicture(phone, 'Doors and curtains', 'Balcony awning')
  await press(phone, 'First setup')
  await press(phone, 'Set up')
  await phone.getByRole('button', { name: 'Start now' }).waitFor()
  // The state must be back at 0 once the setup has been started again.
  await expect.poll(() => paramsOf('Balcony awning').limitState).toBe(0)
})

test('the user removes all remotes of a fan', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openSettingsByPicture(phone, 'Fans', 'Small remote fan')
  await press(phone, 'Remove all remotes')
  await press(phone, 'Remove')
  // The first press asks for the removal, the second confirms it.
  await press(phone, 'Remove')
  // While nothing has been sent there is no first command, so the poll sees undefined and tries
  // again. The third param isn't compared.
  await expect.poll(() => getSentParams(13)[0]?.slice(0, 2)).toEqual([1, 0])
})

test('a sleeping sensor gets its new comfort range when its button is pressed', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openSettingsByPicture(phone, 'Climate', 'Nursery air')
  await press(phone, 'Comfort range')
  const highest = phone.getByRole('textbox', { name: 'Temperature, To' })
  // The page shows Fahrenheit but the device stores hundredths of a degree Celsius: 80.6 °F is 27
  // °C, thus 2700 below.
  await expect.poll(() => highest.inputValue()).toBe('78.8')
  await highest.fill('80.6')
  await press(phone, 'Save')
  await phone.getByText('Nursery air is asleep').waitFor({ timeout: 30_000 })
  // Plays the press of the sensor's button. It comes only after the app has said that the sensor
  // is asleep, so the new range has to wait for it.
  panelCommands['wakeSensor']!(simulator.world, { id: findThing('Nursery air').itemData['deviceid'] })
  // The lower temperature and the humidity weren't edited, but must still be there beside the new
  // value.
  await expect
    .poll(() => paramsOf('Nursery air'))
    .toMatchObject({ tempComfortUpper: 2700, tempComfortLower: 2000, humiComfortLower: 4000 })
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
})
