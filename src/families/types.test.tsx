/*
 * Holds all device types to the same rules, so that a new one is checked without a test of its
 * own. The types come from the module of each family; aHome turns them into things, whose cards,
 * pages, timers and scenes are tried one type after another. Later tests put one device of each
 * type into a single home and use typesThat to collect the numbers of those that pass a condition.
 * These are compared with lists kept by hand in the app and the simulator.
 */
import { render, screen } from '@testing-library/react'
import { expect, it, test } from 'vitest'
import { isMatterSupportHub } from '../connectivity/matter/MatterPairUtils'
import { getRemoteGroups } from '../features/pairing/bluetooth/remoteTypes'
import { sendsForRemotes } from '../features/sharing/devices/parts'
import { meterTypes } from '../../simulator/cloud/smartCentre'
import type { DeviceFile } from '../../simulator/createWorld'
import type { LampLooks } from '../../simulator/panel/lamps/lights'
import { motors } from '../../simulator/panel/sections/motors'
import { neverReports } from '../things/cards/state'
import { findUnobserved } from '../things/detail/findUnobserved'
import { openPage } from '../things/detail/openPage'
import { aHome } from '../things/kits/aHome'
import { alike, compareLists } from '../things/kits/compareLists'
import { countsConsumption } from '../things/kits/meter/countsPower'
import { RangeOperation } from '../things/kits/readings/conditions'
import type { Thing } from '../things/model/Thing'
import { waitForParts, loadSceneTypes } from '../things/templates/later'
import type { SettingItem } from '../things/settings/SettingItem'
import { CameraPicture, PanelPicture } from '../things/templates/pictures'
import type { Family, SceneOperationClass, TimerTemplate } from '../things/templates/template'
import { CameraThingUtils } from './cameras/binding/CameraThingUtils'
import { findTemperature } from './panels/miravoPro/thermostat/scenePairs'
import { isMeter, meterOf } from './switches/metering/isMeter'
import meterSettings from './switches/settings'

/**
 * A new family folder is found by its module.ts alone. Vite resolves the pattern at build time, so
 * it has to be a literal.
 */
const manifests = import.meta.glob<Family>('./*/module.ts', { eager: true, import: 'default' })
const families = Object.values(manifests)
/**
 * Loaded at the top level, because it.each below needs the whole list while the tests are still
 * being collected.
 */
const deviceTypes = (await Promise.all(families.map(async ({ templates }) => (await templates()).default))).flat()
/**
 * Merges the screens by name; if two families used the same name, the later one would win.
 * Families without screens add nothing.
 */
const screens = Object.assign({}, ...families.map((family) => family.screens)) as NonNullable<Family['screens']>

test('each device type is defined once', () => {
  const uiids = deviceTypes.map(({ uiid }) => uiid)
  // Keeps each repeat after the first: 5, 7, 5 would give [5], so a failure names the number that
  // is used twice.
  expect(uiids.filter((uiid, index) => uiids.indexOf(uiid) !== index)).toEqual([])
})

/** Channels that are shown as things of their own are no devices; the device they belong to has the rest. */
const devices = deviceTypes.filter(({ uiid }) => uiid < 1_000_000)

/** Checks that a new timer of the device can be described. */
function checkTimers({ operation, listItemDescription }: TimerTemplate, thing: Thing): void {
  if (!operation) return
  // No action is given, so the template has to come up with its own proposal.
  const fresh = operation(undefined, thing)
  // Describes the stored form, which leaves out what the timer doesn't change, and not the
  // editor's complete one.
  expect(listItemDescription!(fresh.toTimerDo(fresh), thing)).toEqual(expect.any(String))
}
/** Checks that each condition or action that the device offers to scenes has a sentence of its own. */
function checkScenes(device: Thing, section: 'conditionOperations' | 'taskOperations'): void {
  const operations: Record<string, SceneOperationClass> = device.sceneTemplate?.[section] ?? {}
  const sentences = Object.entries(operations).map(([key, Operation]) => {
    const operation = new Operation({ key, device })
    expect(operation.getDesc()).toEqual(expect.any(String))
    // The key under which the class is registered must also be in its own table ACTION_PARAMS.
    if (operation instanceof RangeOperation)
      expect(Object.keys((Operation as unknown as typeof RangeOperation).ACTION_PARAMS)).toContain(key)
    // All sentences are about the same "It", so two of them can differ only in what they say.
    // Empty ones are not compared.
    return operation.getSentence('It', section === 'conditionOperations')
  })
  // it names the device alone: what is said of one part must not sound like another
  expect(sentences.filter((one, place) => one && sentences.indexOf(one) !== place)).toEqual([])
}

/** Texts that no user should read: failed calculations, missing values, and keys of texts. */
const nonsense = /NaN|undefined|\bnull\b|Infinity|\[object|^[A-Z\d]+(_[A-Z\d]+)+$/
/** A device that is fresh from the factory has reported nothing yet, so its card and page may not say "on" or "off". */
it.each(devices.map(({ uiid, default: template }) => [uiid, template.name, template] as const))(
  '%i, %s: its card, its page and what it can do',
  async (uiid, _, { device, icon, detailTemplate, listItemTemplate, timerTemplate }) => {
    expect([device.size > 0, device.wave.length > 0, Boolean(icon)]).toEqual([true, true, true])
    const [thing] = aHome(deviceTypes, { uiid }).things
    const navigation = {} as any
    // Looks for "on" or "off" only as a whole text, so a label such as "Power off delay" is no
    // claim. Types that never report are exempt from this, but not from the search for nonsense.
    // It uses queryAllBy, because finding nothing is the good case and getAllBy would throw.
    const findClaims = () => [
      ...(neverReports(thing!) ? [] : screen.queryAllByText(/^(?:on|off)$/i)),
      ...screen.queryAllByText(nonsense),
    ]
    for (const draw of [listItemTemplate.listItemComponent, listItemTemplate.standaloneRowListItemComponent]) {
      const { unmount } = render(<>{draw(thing!, navigation)}</>)
      expect(screen.getByText('Device 0')).toBeTruthy()
      expect(findClaims()).toEqual([])
      // Clears the first card away, as getByText fails if it finds "Device 0" twice.
      unmount()
    }

    // The template only names its page; the name must be a key in the screens of some family.
    const load = screens[detailTemplate.name as keyof typeof screens]
    expect(load, `a screen for ${detailTemplate.name}`).toBeTruthy()
    const { default: page } = await load!()
    // The page is opened inside this call and stays on the screen, so the checks of its heading
    // and its texts below depend on it.
    expect(findUnobserved(() => openPage(page, thing))).toEqual([])
    expect(screen.getByRole('heading', { name: 'Device 0' })).toBeTruthy()
    expect(findClaims()).toEqual([])

    if (timerTemplate) checkTimers(timerTemplate, thing!)
    // Scene types may be imported on demand. Without this wait sceneTemplate could still be empty,
    // and checkScenes would pass without having checked anything.
    await loadSceneTypes([thing!])
    checkScenes(thing!, 'conditionOperations')
    checkScenes(thing!, 'taskOperations')
    await waitForParts()
  },
)

test('every device that measures the air offers its temperature to scenes', async () => {
  const measuring = aHome(deviceTypes, ...devices.map(({ uiid }) => ({ uiid }))).things.filter(
    ({ protocol }) => protocol.roomAir,
  )
  await loadSceneTypes(measuring)
  // Guards the next check, which an empty list would pass as well.
  expect(measuring.length).toBeGreaterThan(5)
  expect(measuring.filter((thing) => !findTemperature(thing)).map(({ uiid }) => uiid)).toEqual([])
})

/** The numbers of all device types whose devices pass a check. */
const typesThat = (is: (thing: Thing) => boolean): number[] =>
  aHome(deviceTypes, ...devices.map(({ uiid }) => ({ uiid })))
    .things.filter(is)
    .map(({ uiid }) => uiid)
    .toSorted((one, other) => one - other)

test('for all types, a second press reverses the first one, whatever the device has reported meanwhile', () => {
  // Compares the commands as JSON, since two calls give two different objects even if their
  // content is the same.
  const isSame = (turn: (isOn: boolean) => unknown) => JSON.stringify(turn(true)) === JSON.stringify(turn(false))
  // Collects the types that send the same command for on and off. After such a command a second
  // press could not undo the first. Types that never report, or that have no toggle, are left out.
  const deaf = typesThat((thing) => {
    const { protocol } = thing
    if (neverReports(thing) || !protocol.toggle) return false
    // With several channels, the first one stands for the rest.
    const isDeafChannel = protocol.indexOnSwitches && isSame((isOn) => protocol.toggleIndex!(0, isOn))
    return isDeafChannel || isSame((isOn) => protocol.toggle!(isOn))
  })
  expect(deaf).toEqual([])
})

test('every device that measures its consumption has a page for that, and limits', () => {
  // A setting without a condition of its own gives undefined here and is left out, so only labels
  // that depend on the device count.
  const labelsOf = (thing: Thing) =>
    (meterSettings as SettingItem[]).filter(({ when }) => when?.(thing)).map(({ label }) => label)
  // A whole meter has both: a way to its readings through meterOf, and at least one of the two
  // settings for limits.
  const isWhole = (thing: Thing) => {
    const labels = labelsOf(thing)
    const hasLimits = labels.includes('POWER_SOCLET_ALARM_TITLE') || labels.includes('PROTECTION_SETTINGS')
    return Boolean(meterOf(thing)) && hasLimits
  }
  const lightRelay = 165 // it has no meter to speak of
  expect(
    typesThat((thing) => countsConsumption(thing) && !isWhole(thing)),
    'what leads to its pages? families/switches/metering/isMeter.ts',
  ).toEqual([lightRelay])
  const withoutCost = [5, 126, 130, 190] // none of their pages would use a price
  const priced = typesThat((thing) => labelsOf(thing).includes('POWER_PRICE'))
  // Works in one direction: these four types must not ask for a price, but nothing is said about
  // types that are missing from the list.
  expect(priced.filter((uiid) => withoutCost.includes(uiid))).toEqual([])
})

/** Some code goes by lists of type numbers. The types in none of them are named here, so that a new one isn't forgotten. */
test('lists of type numbers contain all cameras, all hubs and all devices that only receive Bluetooth commands', () => {
  const isCamera = ({ template }: Thing) => template.icon === CameraPicture
  // The comparison is exact, so it fails both when a new camera is left out of the app's list and
  // when one of these four has been added to it. typesThat sorts by number, so the expected
  // numbers have to ascend.
  expect(
    typesThat((thing) => isCamera(thing) && !CameraThingUtils.isCamera(thing)),
    'can it watch over another device? cameras/binding/CameraThingUtils.ts',
  ).toEqual([35, 171, 217, 224])

  // Either sign is enough: a protocol with a limit for sub-devices, or the picture of a panel.
  const isHub = ({ protocol, template }: Thing) => 'subDevMaxNum' in protocol || template.icon === PanelPicture
  expect(
    typesThat((thing) => isHub(thing) && !isMatterSupportHub(thing.uiid) && !sendsForRemotes(thing)),
    'does it take in Matter devices, connectivity/matter/MatterPairUtils.ts, or send for infrared remotes, features/sharing/devices/parts.ts?',
  ).toEqual([66, 111, 128, 133, 149, 168, 170, 172, 191, 203, 204, 20000, 30002])

  // Devices that receive Bluetooth commands, without those that are marked as sub-devices of a
  // remote.
  const onlyHears = ({ template: { device } }: Thing) => device.wave.includes('bleRemote') && !device.isRemoteSubDevice
  const offered = getRemoteGroups().flatMap(({ types }) => types.map(({ uiid }) => uiid))
  expect(
    typesThat((thing) => onlyHears(thing) && !offered.includes(thing.uiid)),
    'by what name is it offered? features/pairing/bluetooth/remoteTypes.ts',
  ).toEqual([])
})

/** The simulator runs without the app's device types, so it has lists of its own. */
test('the simulator knows which types are motors, lamps and meters', () => {
  const files = import.meta.glob<LampLooks>('../../simulator/panel/lamps/*.ts', { eager: true, import: 'default' })
  // Object keys are texts, and includes compares strictly: without Number, "5" would never match
  // the type 5.
  const looks = Object.values(files).flatMap((file) => Object.keys(file).map(Number))
  // A motor shows either by a drive in its protocol or by a template that can tell whether it is
  // closed.
  const moves = ({ protocol, template }: Thing) => 'drive' in protocol || Boolean(template.getClosed)
  // Zigbee meters are left out, so the simulator's list must not contain them either.
  const isCounted = (thing: Thing) => isMeter(thing) && !thing.template.device.wave.includes('zigbee')
  // all at once: a new type may be missing in several
  expect.soft(compareLists(motors, typesThat(moves)), 'simulator/panel/sections/motors.ts').toEqual(alike)
  // Only looks for lamps that lack an entry; an entry for a type that is no lamp goes unnoticed.
  expect
    .soft(
      typesThat(({ template, uiid }) => Boolean(template.getLight) && !looks.includes(uiid)),
      'simulator/panel/lamps lacks them',
    )
    .toEqual([])
  expect.soft(compareLists(meterTypes, typesThat(isCounted)), 'simulator/cloud/smartCentre.ts').toEqual(alike)
})

test('the simulated home has a device of each type', () => {
  const files = import.meta.glob<DeviceFile | undefined>(['../../simulator/devices/*.ts', '!**/*.test.ts'], {
    eager: true,
    import: 'default',
  })
  // A device counts wherever a file places it: in the home itself, its showroom or its workbench.
  // Files without a default export or without things add nothing.
  const standing = Object.values(files)
    .flatMap((file) => [file, file?.showroom, file?.workbench])
    .flatMap((home) => home?.things?.map(({ uiid }) => uiid) ?? [])
  const missing = typesThat(({ uiid }) => !standing.includes(uiid))
  const ownOfPhone = [6666, 6667, 6668] // no home can have them
  expect(missing, 'put one into the `showroom` of a file in simulator/devices').toEqual(ownOfPhone)
})
