/*
 * Takes devices of simulated homes offline and reads from the rendered app whether the things that
 * depend on them say so. One simulated world is built when the module loads; `enter` copies a home
 * from it into `ThingsStore`, and `readText` renders a view and returns its words. The first test
 * goes through the things of four homes with their hubs and group members, the second through the
 * table `promises`. Both collect what is wrong, so one run shows the failures of a whole home or
 * case.
 */
import { act, cleanup, render } from '@testing-library/react'
import { runInAction } from 'mobx'
import type { ReactNode } from 'react'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { HomeFile } from '../../simulator/createWorld'
import type { Params } from '../../simulator/world/types'
import { World } from '../../simulator/world/World'
import { registerModules } from '../../src/core/registry'
import { currentUserStore } from '../../src/core/session/CurrentUserStore'
import { modules } from '../../src/start/modules'
import { neverReports } from '../../src/things/cards/state'
import { openPage } from '../../src/things/detail/openPage'
import type { GroupEntity } from '../../src/things/model/GroupEntity'
import type { Thing } from '../../src/things/model/Thing'
import { ThingsStore } from '../../src/things/model/ThingsStore'
import { DeviceTemplateRegistry } from '../../src/things/templates/DeviceTemplateRegistry'
import { waitForParts, loadSceneTypes } from '../../src/things/templates/later'
import { getPage } from '../oddRecords/getPage'
import { deviceFiles } from '../simulatedTypes'
import { rows } from '../typeRows'

// Some functions of a device need another device. When that one is offline, the app has to say so.

const homeFiles = import.meta.glob<HomeFile>('../../simulator/homes/*.ts', { eager: true, import: 'default' })
/**
 * Shared by all tests and not rebuilt between them: what a case changes in a record stays changed
 * for the cases after it.
 */
const world = new World()
for (const behaviour of deviceFiles.flatMap(({ behaviours = [] }) => behaviours)) world.learn(behaviour)
const things = deviceFiles.flatMap((file) => file.things ?? [])
const groups = deviceFiles.flatMap((file) => file.groups ?? [])
// Each home file exports a function that returns plans for homes. It gets the things and groups of
// the device files, so these have to be collected first.
for (const describe of Object.values(homeFiles))
  for (const plan of describe(world, things, groups, deviceFiles)) world.addHome(plan)
world.clock.stop()
/**
 * Returns the world's own record, not a copy, so cases can change it before `enter`. It searches
 * all homes, and the first match wins: a name that is used twice could give the wrong device.
 */
const recordOf = (name: string): Params => world.things.find(({ itemData }) => itemData['name'] === name)!.itemData
const idOf = (name: string): string => recordOf(name)['deviceid']
const { owner } = world.homes.find(({ name }) => name === 'Maple Street')!

/** Loads a simulated home into the app. */
async function enter(name: string): Promise<void> {
  const { id } = world.homes.find((home) => home.name === name)!
  // The load that is begun here is passed to both calls below, which ties the saved things to it.
  const load = ThingsStore.beginLoad()
  const here = world.things.filter(({ itemData }) => itemData['family'].familyid === id)
  // The things are cloned, so that what the app does to its params doesn't reach the world's
  // records, which later tests load again.
  ThingsStore.saveThings(
    here.map(({ itemType, index, itemData }) => ({ itemType, index, itemData: structuredClone(itemData) })),
    load,
  )
  ThingsStore.onFinishPage(load)
  // Some parts of templates are loaded on demand. Waiting for them here keeps a page from being
  // read before its parts are there.
  await loadSceneTypes(ThingsStore.thingsList)
  await waitForParts()
}
const find = (name: string): Thing => ThingsStore.thingsList.find((thing) => thing.name === name)!
/** Takes devices offline, or back online. */
const setOffline = (silent: readonly Thing[], isSilent = true) =>
  runInAction(() => silent.forEach((thing) => (thing.online = !isSilent)))

/** Returns the text that a user reads on what is rendered. */
async function readText(view: ReactNode | (() => unknown)): Promise<string> {
  // A function opens its page itself, and anything else is rendered here. `act` lets effects and
  // updates finish before the text is read.
  await act(async () => void (typeof view === 'function' ? view() : render(view)))
  const text = document.body.innerText
  // Unmounts what was rendered, or its words could count for the next place too.
  cleanup()
  return text
}
/** Returns the text on a page of a thing, by the page's route. */
const readPage = async (thing: Thing, name: string, params: Params = {}) => {
  const Page = (await getPage(name))!
  return readText(() => openPage(Page, thing, params))
}
/** Where a user sees a thing, each with a function that returns its text there. */
const places = {
  // The names of these entries appear in the messages of `findUnsaid`.
  card: (thing: Thing) => readText(thing.template.listItemTemplate.listItemComponent(thing, {} as never)),
  row: (thing: Thing) => readText(thing.template.listItemTemplate.standaloneRowListItemComponent(thing, {} as never)),
  page: (thing: Thing) => readPage(thing, thing.template.detailTemplate.name),
}

beforeAll(() => {
  registerModules(modules)
  DeviceTemplateRegistry.add('test', rows)
})
beforeEach(() => {
  // The user is the owner of “Maple Street”, also in tests that enter another home.
  currentUserStore.apikey = owner
  vi.spyOn(console, 'error').mockReturnValue()
  // Each request fails, so what a page says comes from the loaded records and not from an answer.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no network')))
})
afterEach(async () => {
  await ThingsStore.clear()
  vi.restoreAllMocks()
})

/** The places where a thing says none of these words while other devices are offline. */
async function findUnsaid(thing: Thing, silent: readonly Thing[], words: RegExp): Promise<string[]> {
  const wrong: string[] = []
  setOffline(silent)
  for (const [place, look] of Object.entries(places)) {
    // The words are tested once per place, so the expression must not have the `g` flag: it would
    // go on from its last match and miss words in the next text.
    const text = await look(thing)
    if (!words.test(text)) wrong.push(`${thing.name} (${thing.uiid}), ${place}: ${text}`)
  }
  // The silent things belong to the same store as those that are checked next, so they have to be
  // back online first.
  setOffline(silent, false)
  return wrong
}

const testTimeout = 300_000 // each device’s page is drawn
test.each(['Maple Street', 'Lake cabin', 'Showroom', 'Workbench'])(
  'in “%s” each device says when its hub or its group is offline',
  async (home) => {
    await enter(home)
    const wrong: string[] = []
    for (const thing of ThingsStore.thingsList) {
      if (neverReports(thing)) continue // promises nothing
      const members = (thing as Partial<GroupEntity>).deviceList ?? []
      // A group depends on its members, another thing on its hub. If no hub is found,
      // `[[]].flat()` gives an empty list, and the thing is skipped below.
      const carriers = thing.groupThing
        ? members
        : [ThingsStore.findDeviceEntityById(thing.parentid ?? '') ?? []].flat()
      if (carriers.length) wrong.push(...(await findUnsaid(thing, carriers, /offline|can’t be reached|connecting/i)))
      // Now the first member still answers: of three members, two are silent. The group works in
      // part, so it has to speak of the missing ones instead of being offline as a whole.
      if (members.length > 1) wrong.push(...(await findUnsaid(thing, members.slice(1), /No word from/)))
    }
    expect(wrong).toEqual([])
  },
  testTimeout,
)

/** A function of a thing that another device has to help with. */
interface Promised {
  /**
   * “Maple Street” if it is left out.
   */
  home?: string
  /** The thing that needs another device, and the change that makes it do so. */
  by: string
  /**
   * Gets the params and the whole record, as some settings lie outside the params. What it returns
   * is ignored.
   */
  record?: (params: Params, item: Params) => unknown
  /** The device that it needs. */
  silent: string
  /** The pages that have to say so; the device’s own page without it. */
  pages?: readonly string[]
}
const thermostatPages = ['ThemostatListScreen', 'ThemostatDetailScreen']
/** Turns on a panel’s first thermostat. */
const keepWarm = ({ temp_control: [thermostat] }: Params) => (thermostat.enable = true)
/** Lets a panel use another device's thermometer and heater. */
const goByOther = (params: Params) =>
  Object.assign(params, {
    tempsource: 1,
    sDeviceid: idOf('Office air'),
    HMI_ATCDevice: { id: idOf('Fan heater'), outlet: 0, type: 'heat', precision: 1 },
  })
/**
 * Each key is the start of a test's title. `record` first puts the thing into a state in which it
 * needs the other device; without that, a page would have no reason to mention it.
 */
const promises: Record<string, Promised> = {
  'a hub for which the cloud guards': {
    by: 'House guard',
    // This state lies in `deviceFeature`, beside the params, so the second argument is used.
    record: (_, { deviceFeature: [modes] }) => (modes.trigger.current = 3),
    silent: 'Cellar smoke',
  },
  'a hub that guards by itself': {
    by: 'Home hub',
    // Spreads the old `security_2`, so that only `enable` changes and its other settings stay.
    record: (params) => Object.assign(params, { arm_state: 1, security_2: { ...params['security_2'], enable: true } }),
    silent: 'Office door',
  },
  'a large panel that guards': {
    by: 'Large panel',
    record: (params) => (params['securityType'] = 3),
    silent: 'Office smoke',
    pages: ['Uiid195_MiravoPro_SubDeviceScreen'],
  },
  'a thermostat and its thermometer': {
    home: 'Showroom',
    by: 'Flat panel',
    record: keepWarm,
    silent: 'Flat: kitchen air',
    pages: thermostatPages,
  },
  'a thermostat and its heater': {
    home: 'Showroom',
    by: 'Flat panel',
    record: keepWarm,
    silent: 'Flat: kitchen heater',
    pages: thermostatPages,
  },
  'a panel that goes by another thermometer': {
    by: 'Office panel',
    record: goByOther,
    silent: 'Office air',
    pages: ['Uiid133_HMISwitch_DetailScreen', 'HMIThermostatDetailScreen'],
  },
  'a panel and its heater': {
    by: 'Office panel',
    record: goByOther,
    silent: 'Fan heater',
    pages: ['HMIThermostatDetailScreen'],
  },
  'a camera that films what a sensor notices': {
    by: 'Front door camera',
    // Replaces all features by a single rule whose trigger names the door sensor. The id is looked
    // up when the case runs, after the world has been built.
    record: (_, item) =>
      (item['deviceFeature'] = [
        {
          sceneId: 'rule',
          trigger: {
            disable: false,
            triggers: [{ deviceInfo: { deviceid: idOf('Back door'), expression: 'update.params.lock==1' } }],
          },
        },
      ]),
    silent: 'Back door',
    pages: ['CameraEventDetectionScreen'],
  },
}

test.each(Object.entries(promises))(
  '%s: the page says when the needed device is offline',
  async (_, { home = 'Maple Street', by, record, silent, pages }) => {
    const item = recordOf(by)
    // Has to happen before `enter`, which clones the records: a later change wouldn't reach the
    // app.
    record?.(item['params'], item)
    await enter(home)
    const thing = find(by)
    // The thermostat pages get the panel's first thermostat as their route param. For things
    // without `temp_control` it is undefined.
    const params = { detailInfo: item['params'].temp_control?.[0] }
    const wrong: string[] = []
    for (const page of pages ?? [thing.template.detailTemplate.name]) {
      const words = /No word from|offline/i
      // The page is read twice, because a page that speaks of something offline even while all is
      // well proves nothing. It passes only if the words are absent before and present after.
      const before = await readPage(thing, page, params)
      setOffline([find(silent)])
      const after = await readPage(thing, page, params)
      // Back online, or the first reading of the next page would already find the words.
      setOffline([find(silent)], false)
      if (words.test(before) || !words.test(after)) wrong.push(`${page}: ${before} → ${after}`)
    }
    expect(wrong).toEqual([])
  },
)
