/*
 * Checks that a command reaches the right device by the right way, and that the phones show what
 * came of it. Most tests put the `simulator` into a certain state first, such as a slow lamp, a
 * refusing switch, a cut connection or a closed local network, then press on the page and compare
 * it with the device's `params`. `getCalls` tells by which way and to which address a command
 * went. The order matters where a way is closed or opened: it has to be done before the press or
 * the event that depends on it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openDevice, openHome, openSettings, press } from './atHome'
import { called, scrollTo, settle, useSimulator } from './phone'
import { awaitSearch, getCalls } from './traffic'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const getChannelStates = (name: string): string[] =>
  find(name).itemData['params'].switches.map((channel: { switch: string }) => channel.switch)
const openRoom = (phone: Page, room: string) => phone.getByRole('tab', { name: room, exact: true }).click()
const findSwitch = (phone: Page, name: string, checked: boolean) =>
  phone.getByRole('switch', { name: called(name), checked })

test('a press on one channel leaves alone what another phone has just switched', async () => {
  const lights = find('Ceiling lights')
  // Channels 2 and 3 are on and will be pressed. The lock covers 0 and 1, so it has no part in
  // what happens to them.
  simulator.world.report(lights, {
    locks: [{ enabled: true, outlets: [0, 1] }],
    switches: [0, 1, 2, 3].map((outlet) => ({ outlet, switch: outlet > 1 ? 'on' : 'off' })),
  })
  // A slow lamp makes the two presses overlap: the second phone presses channel 3 while it may
  // still show channel 2 as on. If a press sent all four states, it would turn channel 2 on again,
  // and the poll below would never see both off.
  lights.delay = 700
  const phones = [await openHome(simulator), await openHome(simulator)]
  for (const phone of phones) await openDevice(phone, 'Living room', 'Ceiling lights')
  const pressSwitch = (phone: Page, place: number) => phone.getByRole('switch').nth(place).click()
  await pressSwitch(phones[0]!, 2)
  await pressSwitch(phones[1]!, 3)
  await expect.poll(() => getChannelStates('Ceiling lights').slice(2)).toEqual(['off', 'off'])
  lights.delay = 0
})

test('a group counts as on while one of its devices is; a message names those that didn’t respond', async () => {
  const channel = 'Way upstairs, Channel 1'
  const members = ['Hall switch', 'Stairs switch']
  const phones = [await openHome(simulator), await openHome(simulator)]
  const [ann, ben] = phones as [Page, Page]
  for (const phone of phones) {
    await openRoom(phone, 'Hall')
    await scrollTo(phone, phone.getByRole('switch', { name: channel }))
  }
  const reportFirstChannel = (name: string, word: string) =>
    simulator.world.report(find(name), { switches: [{ outlet: 0, switch: word }] })
  await findSwitch(ann, channel, false).click()
  for (const phone of phones) await findSwitch(phone, channel, true).waitFor()
  reportFirstChannel(members[0]!, 'off')
  // The group is shown as on already, so waiting for that would succeed at once. The pause gives
  // the report time to arrive, and with it the chance to turn the group off wrongly.
  await ben.waitForTimeout(500)
  await findSwitch(ben, channel, true).waitFor()
  reportFirstChannel(members[1]!, 'off')
  for (const phone of phones) await findSwitch(phone, channel, false).waitFor()

  // One member refuses and the other obeys. The message must name just the one that refused, while
  // the group counts as on because of the hall switch.
  find(members[1]!).fault = 'refuse'
  await findSwitch(ann, channel, false).click()
  await ann.getByText('Didn’t respond: Stairs switch').waitFor()
  for (const phone of phones) await findSwitch(phone, channel, true).waitFor()
  find(members[1]!).fault = undefined
  await settle(ann)
  // After a reload the phone has to work out the group's state from newly read devices, and must
  // come to the same result.
  await ann.reload()
  await openRoom(ann, 'Hall')
  await scrollTo(ann, ann.getByRole('switch', { name: channel }))
  await findSwitch(ann, channel, true).waitFor()
})

test('when the access token has expired, the next press still works and renews it', async () => {
  const phone = await openHome(simulator)
  // Requests without the header add an empty string. A size above 1 therefore means that at least
  // one real token is in the set.
  const tokens = new Set<string>()
  phone.on('request', (request) => tokens.add(request.headers()['authorization']?.replace('Bearer ', '') ?? ''))
  const desk = findSwitch(phone, 'Desk lamp', false)
  await scrollTo(phone, desk)
  // The listener hears just the requests made from now on, so changing tabs gives the app a reason
  // to make some.
  await phone.getByRole('tab', { name: 'Scenes' }).click()
  await phone.getByRole('tab', { name: 'Home' }).click()
  await expect.poll(() => tokens.size).toBeGreaterThan(1)
  // With the local way closed, the press has to go through the cloud, where the token matters. The
  // tokens end before the connection is cut, so that the app can't connect again with the old one.
  find('Desk lamp').closed.add('mdns')
  for (const token of tokens) simulator.world.tokens.end(token)
  simulator.world.tell('cut', {})
  await scrollTo(phone, desk)
  await desk.click()
  await findSwitch(phone, 'Desk lamp', true).waitFor({ timeout: 10_000 })
  find('Desk lamp').closed.delete('mdns')
  simulator.forgetProblems()
})

/** Opens a phone and waits until it has searched the home network for devices. */
async function openSearched(): Promise<Page> {
  const phone = await openHome(simulator)
  await awaitSearch(phone)
  return phone
}

test('a press that waits for the cloud is sent over the local network as soon as that is possible', async () => {
  const lamp = find('Desk lamp')
  // Closed before the phone searches, so that the search ends without the lamp and the cloud is
  // the one way left.
  lamp.closed.add('mdns')
  simulator.world.report(lamp, { switch: 'off' })
  const phone = await openSearched()
  await scrollTo(phone, findSwitch(phone, 'Desk lamp', false))
  await settle(phone)
  simulator.world.isCut = true
  simulator.world.tell('cut', {})
  await findSwitch(phone, 'Desk lamp', false).click()
  // The busy switch shows that the press is waiting. Without this step the local way could open
  // before the press was made, and the test would prove nothing about waiting.
  await phone.getByRole('switch', { name: 'Desk lamp' }).and(phone.locator('[aria-busy="true"]')).waitFor()
  // The local way opens while the cloud is still cut. The connection comes back only after the
  // switch is on, so the command can't have gone through the cloud.
  lamp.closed.delete('mdns')
  simulator.world.tell('transports', lamp)
  await findSwitch(phone, 'Desk lamp', true).waitFor({ timeout: 10_000 })
  simulator.world.isCut = false
  simulator.forgetProblems()
})

test('another device in the local network can’t pretend to be the user’s, and gets no commands', async () => {
  const phone = await openSearched() // every device is known to be near
  const desk = find('Desk lamp')
  const { deviceid } = desk.itemData
  simulator.world.report(desk, { switch: 'off' })
  await scrollTo(phone, findSwitch(phone, 'Desk lamp', false))
  const getLanCommands = () => getCalls(phone).filter((call) => call.includes('"/sim/lan"') && call.includes(deviceid))
  const before = getLanCommands().length
  await findSwitch(phone, 'Desk lamp', false).click() // by now its own record has been heard
  await findSwitch(phone, 'Desk lamp', true).waitFor()
  // One more local call shows that the app does use this way for the lamp. Otherwise the check at
  // the end, that no command went to the other address, would hold even if the app sent nothing
  // locally.
  await expect.poll(() => getLanCommands().length).toBe(before + 1)
  const address = '192.168.1.250'
  // The announcement bears the lamp's id with a different address, a high `seq` and the state
  // “off”. If the app believed it, the switch would show “off” and the next press, which looks for
  // a switch that is on, would find none.
  simulator.world.tell('native', {
    event: 'RNQXMndsUpdateTxt',
    payload: {
      name: `orvane_${deviceid}`,
      fullName: `orvane_${deviceid}._orvane._tcp.local.`,
      addresses: [address],
      port: 8081,
      txt: { type: 'plug', id: deviceid, seq: 9999, encrypt: false, data1: '{"switch":"off"}' },
    },
  })
  // The page should not change at all, so there is nothing to wait for but time.
  await phone.waitForTimeout(500)
  await findSwitch(phone, 'Desk lamp', true).click()
  await findSwitch(phone, 'Desk lamp', false).waitFor()
  /** Whether the app has sent a command to the device that pretends to be the lamp. */
  const hasImpostorCommand = () => getLanCommands().some((call) => call.includes(address))
  // Both are polled together: the real lamp must have got the command, and the other address none.
  await expect.poll(() => [desk.itemData['params'].switch, hasImpostorCommand()]).toEqual(['off', false])
})

test('the result of a firmware update is shown on whatever page the user is', async () => {
  const phone = await openHome(simulator)
  // Used twice, because the first update fails and leaves the old version in place. The pattern
  // /^Update$/ keeps the confirming button apart from “Update now”.
  const updateFirmware = async () => {
    await press(phone, /^Firmware 3/)
    await press(phone, 'Update now')
    await press(phone, /^Update$/)
  }
  await openSettings(phone, 'Kitchen', 'Kettle')
  simulator.world.upgradeOutcome = 'fails'
  await updateFirmware()
  await phone.getByText('Kettle couldn’t be updated').waitFor()
  simulator.world.upgradeOutcome = undefined
  await phone.getByText('3.6.0').waitFor()
  await updateFirmware()
  await phone.getByText('Updating', { exact: true }).waitFor()
  // The user leaves the page while the update is running. The clock moves on after that, so the
  // result comes when the kettle's page is closed.
  await press(phone, /^Back$/)
  simulator.world.clock.step(20_000)
  await phone.getByText('Kettle has been updated').waitFor()
})
