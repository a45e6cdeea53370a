/*
 * Changes settings that alter what a device's channels mean, and checks that the timers and scenes
 * relying on the old meaning are put right. The tests act through the app, then poll the params
 * and the scene book of the simulated world, which they share and change in place. Each test
 * therefore prepares the devices and scenes it needs before it opens the phone. Reports made
 * straight to the world play the part of another phone, so that the app learns of a change while
 * one of its pages is open.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { waitForNetwork } from '../../simulator/http/lag'
import { openHome, openSettings, press } from './atHome'
import { called, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/** A model whose channels can exclude each other. */
beforeAll(() => void (find('Stairs switch').itemData['extra'].model = 'KNP-V74-JN'))
const chooseRadio = (phone: Page, name: string) => phone.getByRole('radio', { name: called(name) }).click()

test('when a relay is set to drive a motor, its timers and the scene actions for single channels are removed', async () => {
  const { world } = simulator
  // The polls below read the params through this object each time, so they see new values even if
  // the params are replaced as a whole.
  const { itemData } = find('Pumps')
  const both = { switches: [0, 1].map((outlet) => ({ outlet, switch: 'on' })) }
  const createOperation = (name: string, params: object) => ({
    actionType: 'device',
    deviceInfo: { deviceid: find(name).itemData['deviceid'], params },
  })
  // Only the first operation addresses single channels. The second must survive the change, which
  // shows that the scene is edited and not deleted.
  const operations = [createOperation('Pumps', both), createOperation('Desk lamp', { switch: 'on' })]
  const home = world.homes.find(({ name }) => name === 'Maple Street')!
  const scene = getSceneBook(world).add(home, { name: 'Water', sceneType: 'manual', operations, optRanges: [] })
  const timer = { mId: 'well', type: 'repeat', tessaly_timer_type: 'repeat', at: '0 5 * * 1', enabled: 1 }
  // Both leftovers belong to single channels: a timer for outlet 0, and a state at power-up for
  // each outlet. A motor can keep neither.
  Object.assign(itemData['params'], {
    timers: [{ ...timer, do: { switch: 'on', outlet: 0 } }],
    configure: [0, 1].map((outlet) => ({ outlet, startup: 'on' })),
  })
  const split = { roomId: itemData['family'].roomid }
  // Shows each channel as a tile of its own, which is why the device is opened as "Fountain" below
  // and not as "Pumps".
  itemData['tags'].channelSplit = { 0: split, 1: split }

  const phone = await openHome(simulator)
  const room = phone.getByRole('tab', { name: 'Utility room' })
  await room.click()
  await press(phone, 'Fountain, details')
  await press(phone, 'Settings')
  await press(phone, 'What’s connected')
  await chooseRadio(phone, 'A motor')
  await press(phone, 'Motor settings')
  await chooseRadio(phone, 'One push button')
  // The first Save leaves the motor settings, the second applies the page that opened them.
  await press(phone, 'Save')
  await press(phone, 'Save')
  // The pattern ends with the scene's name, so it must be the last one listed.
  await phone.getByText(/will no longer do so: Water$/).waitFor()
  // Nothing may be changed while the question is open: the relay is still in mode 1 and has its
  // timer.
  await expect.poll(() => itemData['params']).toMatchObject({ workMode: 1, timers: [{ mId: 'well' }] })
  await press(phone, 'Change them')
  await expect.poll(() => itemData['params'].workMode).toBe(2)
  const isOff = { startup: 'off' }
  await expect.poll(() => itemData['params']).toMatchObject({ timers: [], configure: [isOff, isOff] })
  // The scene is looked up by id at every poll, so this also works if the book replaces the
  // record.
  await expect
    .poll(() => getSceneBook(world).scenes.find(({ id }) => id === scene['id'])!['operations'])
    .toEqual([operations[1]])
  await press(phone, 'Back')
  await press(phone, 'Back')
  await phone.getByRole('button', { name: 'Pumps, details' }).waitFor()

  // A motor is one thing, so the tiles of its channels have to give way to a single tile with the
  // device's own name.
  await phone.getByRole('button', { name: 'Fountain, details' }).waitFor({ state: 'detached' })
  itemData['tags'].channelSplit = { 0: split, 1: split } // which another phone has failed to clear
  // Loads the tags afresh: the app must ignore the split of a device in motor mode even where the
  // tags still hold it.
  await phone.reload()
  await room.click()
  await phone.getByRole('button', { name: 'Pumps, details' }).waitFor()
  // Back in mode 1 the same split applies again, so the channel's tile returns without a reload.
  world.report(find('Pumps'), { workMode: 1 })
  await press(phone, 'Fountain, details')
  await press(phone, 'Schedule')
  await phone.getByRole('button', { name: 'Add' }).first().click()
  await phone.getByRole('button', { name: 'Save' }).waitFor()
  // The mode changes while a timer for one channel is being edited. That timer has no meaning for
  // a motor, so the app must say so and close the editor before it can be saved.
  world.report(find('Pumps'), { workMode: 2 }) // by another phone
  await phone.getByText('This device works differently now, so this timer no longer fits').waitFor()
  await phone.getByRole('button', { name: 'Save' }).waitFor({ state: 'detached' })
  await phone.getByRole('button', { name: 'Back' }).last().click() // the list closes with it
  // The page was opened for the channel and now carries the name of the whole device.
  await phone.getByRole('heading', { name: 'Pumps', exact: true }).waitFor()
  await press(phone, 'Back')
  await phone.getByRole('button', { name: 'Pumps, details' }).waitFor()
  await phone.getByRole('switch', { name: 'Fountain' }).waitFor({ state: 'detached' })
})

test('the app asks what a new relay drives; to stop driving a motor, the user has to type a word', async () => {
  const phone = await openHome(simulator)
  const relay = find('New relay')
  await phone.getByRole('tab', { name: 'Utility room' }).click()
  await press(phone, 'New relay, details')
  await chooseRadio(phone, 'A motor')
  // Saving without a kind of wall switch has to be refused, as the motor can't be set up without
  // it.
  await press(phone, 'Save')
  await phone.getByText('Choose the kind of wall switch first').waitFor()
  await press(phone, 'Motor settings')
  await chooseRadio(phone, 'One push button')
  await press(phone, 'Save')
  await press(phone, 'Save')
  await phone.getByRole('heading', { name: 'New relay', exact: true }).waitFor()
  // One push button is stored as motorSwMode 3, next to workMode 2 for the motor itself.
  await expect.poll(() => relay.itemData['params']).toMatchObject({ workMode: 2, initSetting: 1, motorSwMode: 3 })

  await press(phone, 'Settings')
  await press(phone, 'What’s connected')
  await chooseRadio(phone, 'Two switches')
  // A wrong word must change nothing. The field has to stay open, or the next fill would find no
  // textbox.
  await phone.getByRole('textbox').fill('yes')
  await press(phone, 'Change')
  await phone.getByRole('textbox').fill('Confirm')
  await press(phone, 'Change')
  await press(phone, 'Wall switches')
  // The name ends in 2, which picks the row of the second channel; the first is left alone.
  await phone.getByRole('button', { name: /2$/ }).last().click()
  await chooseRadio(phone, 'Follows the switch')
  await press(phone, 'Save')
  await press(phone, 'Save')
  await expect.poll(() => relay.itemData['params'].workMode).toBe(1)
  // Only the second channel was set to follow its switch, so swMode_01 is 1 while swMode_00 is 2.
  await expect.poll(() => relay.itemData['params']).toMatchObject({ swMode_00: 2, swMode_01: 1, swReverse_01: 0 })
})

test('when only one channel of a switch may be on, scenes for its group are changed too', async () => {
  const { world } = simulator
  const home = world.homes.find(({ name }) => name === 'Maple Street')!
  const createChannels = (state: string) => ({ switches: [0, 1].map((outlet) => ({ outlet, switch: state })) })
  // The scene addresses the group and not its members, and turns on both channels. That can't be
  // carried out once only one of them may be on.
  const deviceGroupInfo = { groupId: find('Way upstairs').itemData['id'], params: createChannels('on') }
  const operations = [{ actionType: 'deviceGroup', deviceGroupInfo }]
  const book = getSceneBook(world)
  const { id } = book.add(home, { name: 'Evening', sceneType: 'manual', operations, optRanges: [] })
  const members = ['Hall switch', 'Stairs switch'].map(find)
  // Both switches start off, so the states at the end can only come from running the scene.
  for (const member of members) world.report(member, createChannels('off'))
  const phone = await openHome(simulator)
  await openSettings(phone, 'Hall', 'Stairs switch')
  await press(phone, 'Only one on at a time')
  await press(phone, 'Turn on')
  await phone.getByText(/turn the others off: Evening$/).waitFor()
  await press(phone, 'Change them')
  await expect.poll(() => members[1]!.itemData['params'].lock).toBe(1)
  // The scene was stored with "on" for both channels, so any "off" in it proves that it was
  // rewritten.
  await expect.poll(() => JSON.stringify(book.find(id)!['operations'])).toContain('off')
  // Run by the simulator itself, without the app. Both members must end with the first channel on
  // and the second off, though the setting was made on the stairs switch alone.
  book.run(book.find(id)!, 'manual')
  for (const { itemData } of members)
    await expect
      .poll(() => itemData['params'].switches.slice(0, 2))
      .toMatchObject([{ switch: 'on' }, { switch: 'off' }])
})

test('the user chooses channels of a wall switch of which only one may be on, and tries light effects before saving them', async () => {
  const phone = await openHome(simulator)
  const wall = find('Touch switch')
  await phone.getByRole('tab', { name: 'Bedroom' }).click()
  await press(phone, 'Touch switch, details')
  await press(phone, 'Settings')
  await press(phone, 'Only one on at a time')
  await press(phone, 'Choose channels')
  // Two channels already exclude each other here. Adding the mirror widens that group to outlets
  // 0, 1 and 2 instead of starting a second one.
  await press(phone, 'Change Ceiling · Bed')
  await phone.getByRole('checkbox', { name: 'Mirror' }).click()
  await press(phone, 'Save')
  await phone.getByRole('switch', { name: 'Ceiling · Bed · Mirror' }).waitFor()
  await expect.poll(() => wall.itemData['params'].locks).toEqual([{ enabled: true, outlets: [0, 1, 2] }])

  const timer = { mId: 'late', type: 'repeat', tessaly_timer_type: 'repeat', at: '0 5 * * 1', enabled: 1 }
  // Turns on outlet 2 without turning off 0 and 1, so it could break the rule that was just set.
  const timers = [{ ...timer, do: { switches: [{ outlet: 2, switch: 'on' }] } }]
  simulator.world.report(wall, { timers }) // as another client may have left it
  await phone.getByText('These timers could still turn on a second channel').waitFor()
  // Deleting takes two presses; only after the second are the timers expected to be gone.
  await press(phone, 'Delete')
  await press(phone, 'Delete')
  await expect.poll(() => wall.itemData['params'].timers).toEqual([])
  await phone.getByText('These timers could still turn on a second channel').waitFor({ state: 'detached' })

  await press(phone, 'Back')
  await press(phone, 'Back')
  await press(phone, 'Touch and effects')
  await press(phone, 'When it turns on')
  await press(phone, 'Light')
  await chooseRadio(phone, 'Light 3')
  // Trying an effect writes to preEffects. The saved onEffects must stay without a light effect
  // until Save is pressed.
  await expect.poll(() => wall.itemData['params'].preEffects?.lightEffect).toBe(3)
  await expect.poll(() => wall.itemData['params'].onEffects.lightEffect).toBeUndefined()
  await press(phone, 'Back')
  await phone.getByText('Leave without saving the effects?').waitFor()
  await press(phone, 'Keep editing')
  simulator.world.report(wall, { onEffects: { ...wall.itemData['params'].onEffects, soundEffect: 2 } }) // another phone
  await waitForNetwork() // until this phone has heard of it
  // Save must add its own change to the newest effects: light 3 from here and sound 2 from the
  // other phone. Writing back the effects as they were when the page opened would lose the sound.
  await press(phone, 'Save')
  await expect.poll(() => wall.itemData['params'].onEffects).toMatchObject({ lightEffect: 3, soundEffect: 2 })

  await phone.getByRole('switch', { name: 'Do not disturb' }).click()
  // Turning this on has to show its start time at once, with 22:00 filled in.
  await phone.getByRole('button', { name: 'From, 22:00' }).waitFor()
})
