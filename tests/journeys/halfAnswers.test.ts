import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getRelation } from '../../simulator/cloud/panels'
import { getRecord } from '../../simulator/cloud/smartCentre'
import type { Params } from '../../simulator/world/types'
import type { V2Path } from '../../src/connectivity/http/paths'
import { openDevice, openHome, press, see, worldOf } from './atHome'
import { panel } from './largePanel'
import { getSwitch, morning } from './porchLight'
import { called, scrollTo, settle, useSimulator } from './phone'

// A record that comes back without the list that a page is about to write is half an answer, and no empty list.

const simulator = useSimulator()
const { idOf, act } = worldOf(simulator)
const { find } = simulator
const home = () => simulator.world.homes.find(({ name }) => name === 'Maple Street')!
const save = (phone: Page) => phone.getByRole('button', { name: 'Save', exact: true }).last().click()
const tick = async (phone: Page, name: string) =>
  (await scrollTo(phone, phone.getByRole('checkbox', { name: called(name) }).last())).click()

interface Writing {
  /** What the answers lack, and whose they are. */
  lacking: string
  of: V2Path
  /** All but the last press. */
  prepare(phone: Page): Promise<unknown>
  write(phone: Page): Promise<unknown>
  /** What is in danger, by something that names each entry. */
  list(): string[]
}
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
      return [...new Set<string>([...params.timers, ...tags.disable_timers].map(({ mId }: Params) => mId))]
    },
  },
  'a timer that is turned off': {
    lacking: 'tags',
    of: 'THING',
    async prepare(phone) {
      await openDevice(phone, 'Hall', 'Porch light')
      await press(phone, 'Schedule')
    },
    write: (phone) => getSwitch(phone, morning, true).click(),
    list: () => find('Porch light').itemData['tags'].disable_timers.map(({ mId }: Params) => mId),
  },
  'a sensor of a security mode': {
    lacking: 'deviceFeature',
    of: 'THING',
    async prepare(phone) {
      await openDevice(phone, 'Porch', 'House guard')
      await press(phone, 'Night, settings')
      await tick(phone, 'Back door')
    },
    write: save,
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
      act('report', { id: idOf(panel), params: { screenList1: [idOf('Fan heater')], screenName1: 'Warm' } })
      await openDevice(phone, 'Office', panel)
      await press(phone, 'Devices on the panel')
      await press(phone, 'Page 2')
      await press(phone, 'Add or remove')
      await tick(phone, 'Desk lamp')
    },
    write: save,
    list: () => getRelation(find(panel)).map(({ id }) => id),
  },
  'a rule for an empty home': {
    lacking: 'randomSwitches',
    of: 'SMART_CENTER_PRESENCE_SIMULATION',
    async prepare(phone) {
      const known = { id: 'mornings', name: 'Mornings', enable: false, executors: [] }
      getRecord(home())['presenceSimulation'] = { randomSwitches: [known] }
      await phone.getByRole('tab', { name: 'Smart' }).click()
      await press(phone, 'Look like you’re home')
      await press(phone, 'OK')
      await press(phone, 'Add a rule')
      await phone.getByRole('textbox', { name: 'Name' }).fill('Evenings')
      await press(phone, 'Devices')
      await tick(phone, 'Desk lamp')
      await save(phone)
      await see(phone, 'Desk lamp')
    },
    write: save,
    list: () => (getRecord(home())['presenceSimulation']?.randomSwitches ?? []).map(({ name }: Params) => name),
  },
}

const failed = (phone: Page): Locator => phone.getByText(/didn’t work|couldn’t|try again/i).last()

test.each(Object.entries(pages))('%s takes nothing away with half an answer', async (_, writing) => {
  const { lacking, of, prepare, write, list } = writing
  const phone = await openHome(simulator)
  await prepare(phone)
  await settle(phone)
  const before = list()
  act('halfAnswers', { lacking, of })
  await write(phone)
  await failed(phone).waitFor()
  await expect.poll(list).toEqual(before)
  act('halfAnswers', { lacking: undefined })
  await settle(phone)
  await write(phone)
  await expect.poll(() => list().length).toBe(before.length + 1)
  await expect.poll(list).toEqual(expect.arrayContaining(before))
  simulator.forgetProblems()
})
