/*
 * Makes changes to lists that a simulated cloud stores while its answers lack the very list, and
 * checks that nothing in it gets lost. Each entry of the table names a request, the field to leave
 * out, the way to the last press, that press, and how to read the list from the simulator. One
 * shared test runs every entry: it writes against the incomplete answer and expects a failure,
 * then restores the answer and expects the same press to add one entry. The rooms have a test of
 * their own, because there the change succeeds even though the list is left out.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getPeriods } from '../../simulator/cloud/climate'
import { getRelation } from '../../simulator/cloud/panels'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { getRecord } from '../../simulator/cloud/smartCentre'
import { timer } from '../../simulator/devices/timers'
import type { Params } from '../../simulator/world/types'
import type { V2Path } from '../../src/connectivity/http/paths'
import { carry, openDevice, openHome, openSettings, pick, press, save, see, worldOf } from './atHome'
import { panel } from './largePanel'
import { getSwitch, morning } from './porchLight'
import { called, scrollTo, settle, useSimulator } from './phone'

// A record that comes back without the list that a page is about to write is half an answer, and no empty list.

const simulator = useSimulator({ staysOpen: true })
const { idOf, act } = worldOf(simulator)
const { find } = simulator
const getHome = () => simulator.world.homes.find(({ name }) => name === 'Maple Street')!
/** The weekly schedule of the office panel's thermostat, as the cloud has stored it. */
const getPanelWeek = () => getPeriods(simulator.world, idOf('Office panel'), 'ATC')!
const tickCheckbox = async (phone: Page, name: string) =>
  (await scrollTo(phone, phone.getByRole('checkbox', { name: called(name) }).last())).click()

/**
 * A new entry has to meet two conditions of the shared test: `list` reads the simulator and not
 * the page, and a successful `write` makes that list exactly one longer.
 */
interface Writing {
  /** The field that the cloud's answers lack. */
  lacking: string
  /** The request to which these answers belong. */
  of: V2Path
  /** All but the last press. */
  prepare(phone: Page): Promise<unknown>
  /** The last press, which sends the change. */
  write(phone: Page): Promise<unknown>
  /** The names or ids in the simulated home's list that the write could empty. */
  list(): string[]
}
/**
 * The keys become the names of the tests, through the `%s` in the title.
 */
const pages: Record<string, Writing> = {
  'a new timer': {
    lacking: 'params',
    of: 'THING',
    async prepare(phone) {
      await openDevice(phone, 'Hall', 'Porch light')
      await press(phone, 'Schedule')
      await press(phone, 'Add')
    },
    write: save,
    list() {
      const { params, tags } = find('Porch light').itemData
      // A timer whose id stands in both lists counts once: ids a and b among the timers and b
      // among the disabled ones give two entries, not three.
      return [...new Set<string>([...params.timers, ...tags.disable_timers].map(({ mId }: Params) => mId))]
    },
  },
  'a timer that is turned off': {
    lacking: 'tags',
    of: 'THING',
    async prepare(phone) {
      // Nothing that the app clears away by itself: when it does depends on how quick the machine is.
      const { params, tags } = find('Porch light').itemData
      params.timers = params.timers.filter(({ mId }: Params) => mId === 'weekdays')
      // The list that the write could empty needs something to lose. It starts with this one
      // timer, so after the successful write it has two.
      tags.disable_timers = [timer('was off', 'repeat', '0 9 * * *', { enabled: 0 })]
      await openDevice(phone, 'Hall', 'Porch light')
      await press(phone, 'Schedule')
    },
    // There is no Save here: the tap on the switch itself sends the change. After the failure the
    // same tap has to find the switch again.
    write: (phone) => getSwitch(phone, morning, true).click(),
    list: () => find('Porch light').itemData['tags'].disable_timers.map(({ mId }: Params) => mId),
  },
  'a sensor of a security mode': {
    lacking: 'deviceFeature',
    of: 'THING',
    async prepare(phone) {
      await openDevice(phone, 'Porch', 'House guard')
      await press(phone, 'Night, settings')
      await tickCheckbox(phone, 'Back door')
    },
    write: save,
    // The mode is part of each entry, so a sensor that belongs to both modes counts twice. A write
    // to one mode that empties the other is noticed too.
    list: () =>
      ['defences_1', 'defences_3'].flatMap((mode) =>
        find('House guard').itemData['deviceFeature'][0].trigger[mode].sensors.map(
          ({ deviceid }: Params) => `${mode} ${deviceid}`,
        ),
      ),
  },
  'a device on the large panel': {
    lacking: 'relation',
    of: 'DEVICE_RELATION',
    async prepare(phone) {
      // The panel reports its list before its page is opened, so the page starts from a list that
      // already holds the fan heater.
      act('report', { id: idOf(panel), params: { screenList1: [idOf('Fan heater')], screenName1: 'Warm' } })
      await openDevice(phone, 'Office', panel)
      await press(phone, 'Devices on the panel')
      await press(phone, 'Page 2')
      await press(phone, 'Add or remove')
      await tickCheckbox(phone, 'Desk lamp')
    },
    write: save,
    list: () => getRelation(find(panel)).map(({ id }) => id),
  },
  'an action of a scene': {
    lacking: 'operations',
    of: 'SMART_SCENE_V2_MY_SCNE',
    async prepare(phone) {
      await phone.getByRole('tab', { name: 'Scenes' }).click()
      await (await scrollTo(phone, phone.getByRole('button', { name: 'Edit Party', exact: true }))).click()
      await press(phone, 'Add an action')
      await press(phone, 'Control a device')
      await (await scrollTo(phone, phone.getByRole('button', { name: called('Kettle') }).last())).click()
      await pick(phone, 'Off')
      // This save only brings the action into the scene’s page, where the next line sees it. The
      // scene itself goes to the cloud with the save in `write`.
      await save(phone)
      await see(phone, 'Turn off Kettle')
    },
    write: save,
    list: () =>
      getSceneBook(simulator.world)
        .scenes.find(({ name }) => name === 'Party')!
        ['operations'].map(({ actionType, deviceInfo }: Params) => `${actionType} ${deviceInfo?.deviceid}`),
  },
  'what a borrower may do': {
    lacking: 'shareTo',
    of: 'THING',
    async prepare(phone) {
      await openSettings(phone, 'Hall', 'Garden gate')
      await press(phone, 'Share device')
      await press(phone, 'Mia')
      await phone.getByRole('switch', { name: called('Change timers') }).click()
    },
    write: save,
    // A right that is taken away has to count as an added entry, since the shared test expects one
    // more. A borrower k gives [k] at first, and [k, “k sets no timers”] once `updateTimers` is
    // false, so the length goes from 1 to 2.
    list: () =>
      find('Garden gate').itemData['shareTo'].flatMap(({ apikey, authority }: Params) =>
        authority?.updateTimers === false ? [apikey, `${apikey} sets no timers`] : apikey,
      ),
  },
  'a remote that a hub learns': {
    lacking: 'tags',
    of: 'THING',
    async prepare(phone) {
      await openDevice(phone, 'Den', 'Radio bridge')
      await press(phone, 'Add')
      await phone.getByRole('textbox').last().fill('Awning')
      await pick(phone, 'Curtain')
    },
    write: save,
    list: () => find('Radio bridge').itemData['tags'].zyx_info.map(({ name }: Params) => name),
  },
  'a time of a panel’s week': {
    lacking: 'spanInfo',
    of: 'DEVICE_TIMER',
    async prepare(phone) {
      // The week starts with exactly one known time, so the list is [“mornings”] before the write
      // and must still contain it afterwards, beside the new one.
      getPanelWeek().spanInfo = { timers: [{ tid: 'mornings', week: [2], allDay: false, from: '06:00', to: '08:00' }] }
      const heater = { id: idOf('Fan heater'), outlet: 0, type: 'heat', precision: 1 }
      act('report', { id: idOf('Office panel'), params: { HMI_ATCDevice: heater } })
      await openDevice(phone, 'Office', 'Office panel')
      await press(phone, 'Thermostat')
      await pick(phone, 'By schedule')
      await press(phone, 'Weekly schedule')
      await press(phone, 'Add')
      await phone.getByRole('checkbox', { name: 'Monday' }).click()
    },
    write: save,
    list: () => getPanelWeek().spanInfo!.timers.map(({ tid }) => tid),
  },
  'a rule for an empty home': {
    lacking: 'randomSwitches',
    of: 'SMART_CENTER_PRESENCE_SIMULATION',
    async prepare(phone) {
      const known = { id: 'mornings', name: 'Mornings', enable: false, executors: [] }
      // One known rule is stored before the page opens, so that there is something an incomplete
      // answer could delete.
      getRecord(getHome())['presenceSimulation'] = { randomSwitches: [known] }
      await phone.getByRole('tab', { name: 'Smart' }).click()
      await press(phone, 'Look like you’re home')
      await press(phone, 'OK')
      await press(phone, 'Add a rule')
      await phone.getByRole('textbox', { name: 'Name' }).fill('Evenings')
      await press(phone, 'Devices')
      await tickCheckbox(phone, 'Desk lamp')
      // As with the scene, this save only takes the ticked lamp into the rule; the save in `write`
      // sends the rule.
      await save(phone)
      await see(phone, 'Desk lamp')
    },
    write: save,
    // If the record or its list is gone, this gives an empty list instead of throwing, so a
    // deletion shows up as a plain difference from `before`.
    list: () => (getRecord(getHome())['presenceSimulation']?.randomSwitches ?? []).map(({ name }: Params) => name),
  },
}

/** The message that something has failed. */
const findFailure = (phone: Page): Locator => phone.getByText(/didn’t work|couldn’t|try again/i).last()

test.each(Object.entries(pages))('%s: an incomplete answer from the cloud deletes nothing', async (_, writing) => {
  const { lacking, of, prepare, write, list } = writing
  const phone = await openHome(simulator)
  await prepare(phone)
  await settle(phone)
  // Read only after `prepare`, because several entries put their own data into the simulator
  // there.
  const before = list()
  act('answers', { of, lacking })
  await write(phone)
  // The failure has to be awaited first. The list equals `before` until a write arrives, so the
  // poll below would otherwise pass at once and prove nothing.
  await findFailure(phone).waitFor()
  await expect.poll(list).toEqual(before)
  // Without `lacking` the answers are whole again. The next press comes from the same page with
  // nothing entered anew, so the user’s input must have outlived the failure.
  act('answers', { of })
  await settle(phone)
  await write(phone)
  await expect.poll(() => list().length).toBe(before.length + 1)
  // The length alone would not notice an old entry that was replaced by another, so the old
  // entries are looked for too. Their order doesn’t matter here.
  await expect.poll(list).toEqual(expect.arrayContaining(before))
  simulator.forgetProblems()
})

test('rooms stay, in their order, if the cloud’s answer leaves them out', async () => {
  const phone = await openHome(simulator)
  const getRoomNames = () => getHome().rooms.map(({ name }) => name)
  const before = getRoomNames()
  // Set only after the home has opened, so the phone already knows the rooms when the answers
  // begin to leave them out.
  act('answers', { of: 'GET FAMILY', lacking: 'roomList' })
  await press(phone, 'More')
  await phone.getByRole('menuitem', { name: 'Rooms' }).click()
  await press(phone, 'New room')
  await phone.getByRole('textbox').fill('Attic')
  await save(phone)
  for (const name of ['Attic', 'Kitchen']) await phone.getByRole('button', { name }).waitFor()
  await press(phone, 'Reorder')
  const findRow = (name?: string) => phone.getByRole('listitem').filter({ hasText: name })
  await carry(phone, findRow(before[0]), findRow(before[1]))
  await save(phone)
  // Moving the first row to the second place swaps these two and leaves the rest. Rooms A, B, C
  // with the new Attic become B, A, C, Attic.
  await expect.poll(getRoomNames).toEqual([before[1], before[0], ...before.slice(2), 'Attic'])
  act('answers', { of: 'GET FAMILY' })
})
