/*
 * Uses radio bridges, gateways, infrared blasters and scene remotes through the phone's page, and
 * checks which commands, params and scenes the simulator ends up with. What happens outside the
 * app, such as a press on a real remote or a lost local connection, comes in through panel
 * commands. `holdKeyUntil` does the long presses that teach a button. Several tests share the
 * Radio bridge, so its channel numbers recur from test to test.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getKit } from '../../simulator/cloud/infrared'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { getPairingCommands, getRadioCommands } from '../../simulator/devices/remotes'
import { panelCommands } from '../../simulator/panel/commands'
import type { SimHome } from '../../simulator/world/types'
import { openDevice, openHome, press, see } from './atHome'
import { scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/**
 * Gives undefined for a device that doesn't exist yet, so a poll can wait for one that the app is
 * about to create.
 */
const getDeviceRecord = (name: string) => find(name)?.itemData
/**
 * Adds the device's id to the fields, so callers name a device as the page does.
 */
const runPanelCommand = (command: string, name: string, fields: object = {}) =>
  panelCommands[command]!(simulator.world, { id: getDeviceRecord(name)['deviceid'], ...fields })

/**
 * Takes the last match, because a page that was left can still hold a button of the same name. For
 * a regular expression, Playwright ignores `exact`.
 */
const findKey = (phone: Page, name: string | RegExp) => phone.getByRole('button', { name, exact: true }).last()
async function holdKeyUntil(phone: Page, target: Locator, until: () => Promise<unknown>): Promise<void> {
  await target.waitFor()
  await settle(phone) // a key that still slides leaves the finger
  await target.hover()
  await phone.mouse.down()
  // The button stays down until the awaited text is there, so the length of the hold follows the
  // page rather than a fixed time.
  await until()
  await phone.mouse.up()
}

test('deleting a remote also removes its buttons from timers and scenes; guests can press a remote’s buttons, but not delete it', async () => {
  const getBenchBridge = () => getDeviceRecord('Bench bridge')
  const { deviceid, family } = getBenchBridge()
  // Scenes are added with no time ranges unless the given fields bring their own, since `scene` is
  // spread last.
  const addScene = (name: string, scene: object) =>
    getSceneBook(simulator.world).add({ id: family.familyid } as SimHome, { name, optRanges: [], ...scene })
  // The scene's sole operation presses channel 5. When the remote with that channel is deleted,
  // nothing is left to run, so the whole scene must go.
  const pressSecond = { actionType: 'device', deviceInfo: { deviceid, params: { cmd: 'transmit', rfChl: 5 } } }
  addScene('Only the second key', { sceneType: 'manual', operations: [pressSecond] })
  // One trigger listens to channel 3 of the bridge, the other is a timer. Losing the first leaves
  // a scene that would no longer need the alarm, so it's expected to stay but be disabled.
  const triggers = [
    {
      triggerType: 'device',
      deviceInfo: { deviceid, expression: "update.params.cmd=='trigger'&&update.params.rfTrig3!=null" },
    },
    { triggerType: 'timer', timerInfo: { type: 'dayOfWeek', days: [1], hour: 3, minute: 0, zone: 0 } },
  ]
  const operations = [{ actionType: 'pushNotify', customPushInfo: { text: 'Alarm' } }]
  addScene('Alarm by night', {
    sceneType: 'condition',
    condition: { type: 'and', triggers, disable: false },
    operations,
  })
  const phone = await openHome(simulator, 'Workbench')
  await openDevice(phone, 'Remotes', 'Bench bridge')
  await press(phone, 'Cellar alarm, History')
  await phone.getByText('Alarm', { exact: true }).first().waitFor()
  const oldest = phone.getByLabel('That’s everything')
  await expect.poll(() => oldest.count()).toBe(0) // 30 of 42
  // The mark for the end of the list appears only after scrolling has loaded the older entries.
  await scrollTo(phone, oldest)
  await press(phone, 'Back')

  // The bridge refuses the first deletion. The remote must survive that, as the loop below deletes
  // it again.
  find('Bench bridge').fault = 'refuse'
  await press(phone, 'Cellar alarm, Delete')
  await press(phone, 'Delete')
  await phone.getByText(/^That didn.t work/).waitFor()
  find('Bench bridge').fault = undefined
  for (const name of ['Half learned', 'Cellar alarm']) {
    await press(phone, `${name}, Delete`)
    // Each remote takes a different scene with it, and the dialog must name that one before the
    // user confirms.
    const scene = { 'Half learned': 'Only the second key', 'Cellar alarm': 'Cellar alarm closes the blind' }[name]
    await see(phone, `These scenes will also be deleted: ${scene}`)
    await press(phone, 'Delete')
    // Waits until the remote is gone from the page before the next one is deleted.
    await phone.getByText(name, { exact: true }).waitFor({ state: 'detached' })
  }
  await settle(phone)
  // Channels 3 and above went with the two remotes; the first three belong to the one that is
  // left.
  await expect
    .poll(() => getBenchBridge()['params'].rfList.map(({ rfChl }: { rfChl: number }) => rfChl))
    .toEqual([0, 1, 2])
  await expect.poll(() => getBenchBridge()['params'].timers).toEqual([])
  const getScenes = () => getSceneBook(simulator.world).scenes
  const findScene = (name: string) => getScenes().find((scene) => scene['name'] === name)
  // This scene loses one operation but has another, so it's kept, unlike the scenes with nothing
  // left.
  await expect.poll(() => findScene('Both keys')?.['operations']).toHaveLength(1)
  await expect.poll(() => findScene('Cellar alarm closes the blind')).toBeUndefined()
  await expect.poll(() => findScene('Only the second key')).toBeUndefined()
  await expect.poll(() => findScene('Alarm by night')!['condition'].disable).toBe(true)
  // After a reload the page must build its list from what was stored, not from what it remembers.
  await phone.reload()
  await openDevice(phone, 'Remotes', 'Bench bridge')
  await phone.getByRole('heading', { name: 'Remotes: 1' }).waitFor()
  await press(phone, 'Back')

  // On a bridge that belongs to someone else, the button still sends its command, while deleting
  // is refused.
  await openDevice(phone, 'Remotes', 'Neighbour’s bridge')
  await press(phone, 'Door')
  await expect.poll(() => getRadioCommands(simulator.world)[0]).toMatchObject({ rfChl: 0 })
  await press(phone, 'Mia’s key, Delete')
  await phone.getByText('Only the owner can do this').waitFor()
})

test('the user chooses which devices a gateway controls; devices that the app doesn’t list stay linked', async () => {
  const phone = await openHome(simulator, 'Showroom')
  const getGatewayParams = () => getDeviceRecord('Smart gateway')['params']
  // Links a device that the app doesn't know, before the page opens. Saving must send it back
  // together with the chosen lamp, or the gateway would lose it.
  simulator.world.report(find('Smart gateway'), { subDevices: [{ deviceid: 'other', uiid: 3026 }] })
  await openDevice(phone, 'Hubs', 'Smart gateway')
  await press(phone, 'Settings')
  await press(phone, 'Linked devices')
  await press(phone, 'White lamp')
  await press(phone, 'Save')
  const { deviceid } = getDeviceRecord('White lamp')
  await expect
    .poll(() => getGatewayParams().subDevices)
    .toEqual([
      { deviceid: 'other', uiid: 3026 },
      { deviceid, uiid: 123 },
    ])
})

test('the user tries a TV’s power button until a remote from the library fits, and names it', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Den', 'Infrared blaster')
  await press(phone, 'Add')
  // Picks the kind of device, then the brand, then tries the first remote's power button.
  for (const name of ['TV', 'Lumora', 'Power']) await press(phone, name)
  await press(phone, 'No, nothing happened')
  await phone.getByText('2/2').waitFor()
  for (const name of ['Power', 'Yes, it did']) await press(phone, name)
  // Saying yes leaves a single remote that fits, hence 1/1, and the text after "Try another" says
  // that there's no other.
  await see(phone, '1/1')
  await press(phone, 'Volume up')
  // The part before the colon is the remote's id, which is stored as `rid` at the end; the part
  // after it is the button.
  await expect.poll(() => getKit(simulator.world).sent[0]).toMatchObject({ rc_command: '2-101-b:vol+' })
  await press(phone, 'Try another')
  await phone.getByText('No other remote fits').waitFor()
  await press(phone, 'Use this one')
  await phone.getByRole('textbox').last().fill('Guest television')
  await press(phone, 'Done')
  await expect.poll(() => getDeviceRecord('Guest television')?.['params'].rid).toBe('2-101-b')
})

test('an infrared blaster sends an air conditioner all its settings at once, and uses buttons that it has learned', async () => {
  const phone = await openHome(simulator)
  const getLastInfraredCode = () => getKit(simulator.world).sent[0]
  await openDevice(phone, 'Den', 'Den cooler')
  for (const name of ['Mode', 'Fan speed', 'Fan speed', 'Up and down']) await press(phone, name)
  const cooler = phone.getByRole('button', { name: 'One degree cooler' }).last()
  // Two clicks of one degree each end at 24°, so the display began at 26°.
  await cooler.click({ clickCount: 2 })
  await phone.getByText('24°').waitFor()
  await expect.poll(() => phone.getByText('Auto', { exact: true }).count()).toBe(0) // neither mode nor speed
  // A single command carries all the settings: `s2` follows two presses of Fan speed, `u1` one
  // press of Up and down, and 24 is the temperature shown.
  await expect.poll(() => getLastInfraredCode()?.['rc_command']).toBe('7-101-b:r_s2_24_u1_l0_p0')
  // Eight more clicks: 24 − 8 = 16.
  await cooler.click({ clickCount: 8 })
  await phone.getByText('16°').waitFor()
  await expect.poll(() => getLastInfraredCode()?.['rc_command']).toBe('7-101-b:r_s2_16_u1_l0_p0')
  await press(phone, 'Power')
  // Turning it off sends a code of its own, without the other settings.
  await expect.poll(() => getLastInfraredCode()?.['rc_command']).toBe('7-101-b:off')
  await press(phone, 'Back')

  await openDevice(phone, 'Den', 'Den television')
  await holdKeyUntil(phone, findKey(phone, 'Menu'), () => phone.getByText('Press “Menu” on the old remote').waitFor())
  await phone.getByText('Learned', { exact: true }).waitFor()
  await press(phone, 'Menu')
  // A learned button sends the recorded signal itself instead of the id of a remote in the
  // library.
  await expect
    .poll(getLastInfraredCode)
    .toMatchObject({ rc_command_type: 2, zip: 2, rc_command: expect.stringMatching(/^learned-/) })

  getDeviceRecord('Infrared blaster')['online'] = false // the app’s cloud doesn’t report it
  await press(phone, 'Menu')
  await see(phone, 'This device is offline')
  getDeviceRecord('Infrared blaster')['online'] = true
})

test('a radio bridge sends locally or through the cloud; holding a button teaches it from the old remote', async () => {
  const phone = await openHome(simulator)
  const getLastRadioCommand = () => getRadioCommands(simulator.world)[0]
  const { deviceid: id } = getDeviceRecord('Radio bridge')
  await openDevice(phone, 'Den', 'Radio bridge')
  await press(phone, 'Garage')
  // The path in `cmd` shows that the command went straight to the bridge; through the cloud it's
  // plain `transmit`.
  await expect.poll(getLastRadioCommand).toEqual({ id, cmd: '/zeroconf/transmit', rfChl: 4 })
  await settle(phone)
  runPanelCommand('transport', 'Radio bridge', { transport: 'mdns', open: false })
  // Each round presses the button again, because only a new command shows which way the phone
  // sends now. It may need a moment to notice that the local connection is gone.
  await expect
    .poll(async () => {
      await press(phone, 'Garage')
      return getLastRadioCommand()
    })
    .toEqual({ id, cmd: 'transmit', rfChl: 4 })

  await holdKeyUntil(phone, findKey(phone, 'Gate'), async () => {
    // The countdown must be seen in this order while the button is down; letting go early would
    // end it.
    for (const left of [3, 2, 1]) await phone.getByText(`Keep holding: ${left}`).waitFor()
    await phone.getByText('Press “Gate” on the old remote').waitFor()
  })
  await expect.poll(getLastRadioCommand).toEqual({ id, cmd: 'capture', rfChl: 3 })
  // another phone teaches the next key: the first one gives way, and doesn't end that
  const other = await openHome(simulator)
  await openDevice(other, 'Den', 'Radio bridge')
  await holdKeyUntil(other, findKey(other, 'Garage'), () =>
    other.getByText('Press “Garage” on the old remote').waitFor(),
  )
  await phone.getByText('Another phone is teaching the hub a button now').waitFor()
  await phone.getByText('Press “Gate” on the old remote').waitFor({ state: 'detached' })
  // The newest command comes first. It's still the other phone's capture of channel 4, so the
  // first phone sent nothing after it when it gave way.
  await expect.poll(getLastRadioCommand).toEqual({ id, cmd: 'capture', rfChl: 4 })
  runPanelCommand('pressRadio', 'Radio bridge', { rfChl: 9 })
  await other.getByText('Learned', { exact: true }).waitFor()
  await expect.poll(() => getDeviceRecord('Radio bridge')['params'].rfList).toHaveLength(3)
})

test('the user creates a radio remote, teaches it a button and adds a timer that presses it', async () => {
  const phone = await openHome(simulator)
  const getRadioBridge = () => getDeviceRecord('Radio bridge')
  await openDevice(phone, 'Den', 'Radio bridge')
  await press(phone, 'Add')
  await phone.getByRole('textbox').last().fill('Awning')
  await phone.getByRole('radio', { name: 'Curtain' }).click()
  // Breaks just one request, so the first Save fails and the second gets through.
  await phone.route('**/device-tags', (route) => route.abort(), { times: 1 })
  await press(phone, 'Save')
  await phone.getByText(/^That didn.t work/).waitFor()
  simulator.forgetProblems()
  // meanwhile another phone takes the channels that this one has tried to get
  getRadioBridge()['tags'].zyx_info.push({
    name: 'Shed',
    remote_type: '2',
    buttonName: [{ 0: 'Door' }, { 1: 'Light' }],
  })
  await press(phone, 'Save')
  // The new remote must avoid channels taken since the first attempt. Shed now has 0 and 1, Gate
  // has 3, Garage 4, and a visitor's ring uses 6, which leaves 2, 5 and 7.
  await expect
    .poll(() => getRadioBridge()['tags'].zyx_info.slice(-2))
    .toMatchObject([{ name: 'Shed' }, { buttonName: [{ 2: 'Open' }, { 5: 'Stop' }, { 7: 'Close' }] }])
  await press(phone, 'Open, Not learned yet')
  await phone.getByText('The hub hasn’t learned this button yet. Hold it to start.').waitFor()
  // A tap on this button merely explains what to do; holding it starts the teaching.
  await holdKeyUntil(phone, findKey(phone, 'Open, Not learned yet'), () =>
    phone.getByText('Press “Open” on the old remote').waitFor(),
  )
  await settle(phone)
  runPanelCommand('pressRadio', 'Radio bridge', { rfChl: 2 })
  // The name loses its "Not learned yet" once the bridge has heard channel 2, and the exact match
  // waits for that.
  await findKey(phone, 'Open').waitFor()

  await press(phone, /^Schedule/)
  await press(phone, /^(Add|New)/)
  await phone.getByRole('radio', { name: /^Open/ }).click()
  await press(phone, 'Save')
  // The timer holds the same command that a tap would send, for the channel given to Open.
  await expect.poll(() => getRadioBridge()['params'].timers?.[0]?.do).toEqual({ rfChl: 2, cmd: 'transmit' })
  await see(phone, /Awning Open/)
})

test('when a visitor rings, the radio bridge’s page shows the time and the automation for it runs', async () => {
  const { world } = simulator
  const home = world.homes.find(({ id }) => id === getDeviceRecord('Radio bridge')['family'].familyid)!
  const expression = "update.params.cmd=='trigger'&&update.params.rfTrig6!=null"
  // The scene starts when the bridge reports channel 6. Its time range covers the whole day on all
  // seven days, so the test doesn't depend on when it's run.
  getSceneBook(world).add(home, {
    name: 'Light for guests',
    sceneType: 'condition',
    condition: {
      type: 'or',
      disable: false,
      triggers: [
        { triggerType: 'device', deviceInfo: { deviceid: getDeviceRecord('Radio bridge')['deviceid'], expression } },
      ],
    },
    operations: [
      {
        actionType: 'device',
        deviceInfo: { deviceid: getDeviceRecord('Desk lamp')['deviceid'], params: { switch: 'on' } },
      },
    ],
    optRanges: [{ optTime: 'any', startHour: 0, startMin: 0, endHour: 23, endMin: 59, week: [1, 2, 3, 4, 5, 6, 7] }],
  })
  const phone = await openHome(simulator)
  await openDevice(phone, 'Den', 'Radio bridge')
  // The last ring may be from today or yesterday. After the new one, the text must start with
  // Today and differ from this.
  const before = await phone.getByText(/^Today, |^Yesterday, /).textContent()
  runPanelCommand('pressRadio', 'Radio bridge', { rfChl: 6 })
  await expect.poll(() => phone.getByText(/^Today, /).textContent()).not.toBe(before)
  await expect.poll(() => getDeviceRecord('Desk lamp')['params'].switch).toBe('on')
})

test('a scene remote’s page shows its last press, and the history names the button', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Den', 'Scene remote')
  // Outlet 1 is the button that the history calls Film, and key 1 is a double press.
  runPanelCommand('pressButton', 'Scene remote', { outlet: 1, key: 1 })
  await phone.getByText(/^Pressed twice, /).waitFor()
  await press(phone, 'History')
  await see(phone, 'Film, pressed twice')
})

test('a switch learns remotes from its settings, and says so when no remote was pressed', async () => {
  const phone = await openHome(simulator)
  const { world } = simulator
  await openDevice(phone, 'Bedroom', 'Wardrobe light')
  await press(phone, 'Not now')
  await press(phone, 'Settings')
  await press(phone, /^Remotes, 1\/32/)
  await press(phone, 'Learn a remote')
  await phone.getByRole('textbox').last().fill('Bedside')
  await press(phone, 'Save')
  await phone.getByText('Bedside', { exact: true }).waitFor()
  await settle(phone)
  // Set before learning starts, so that the simulator doesn't provide a remote by itself.
  panelCommands['remoteFaults']!(world, { noRemotePressed: true })
  await press(phone, 'Learn a remote')
  // A signal learned by another device must not count for this one: the page still has to report
  // that it heard nothing.
  runPanelCommand('learnRemote', 'Hall dimmer') // of another user
  await phone.getByText('No signal received from a remote').waitFor() // after ten seconds
  panelCommands['remoteFaults']!(world, { noRemotePressed: false })
  // Goes back three times, once for each letter.
  for (const _ of 'abc') await press(phone, 'Back')

  await openDevice(phone, 'Hall', 'Hall dimmer')
  await press(phone, 'Settings')
  await press(phone, /^Scene remotes, /)
  await press(phone, 'Add a remote')
  await expect.poll(() => getPairingCommands(world)).toEqual(['on'])
  // Moves the simulator's clock on by five seconds, in which the new remote joins, without a real
  // wait.
  world.clock.step(5000)
  await phone.getByText('Added: 1').waitFor()
  await press(phone, 'Back')
  await phone.getByRole('button', { name: 'New scene remote' }).waitFor() // the page that is left names it, too
  await settle(phone)
  // Leaving the page must end the pairing. This list is in the order of sending, so `off` comes
  // last.
  await expect.poll(() => getPairingCommands(world)).toEqual(['on', 'off'])
})
