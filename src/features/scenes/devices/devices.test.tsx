/*
 * Tests how a scene's devices are offered, edited and saved. The first test runs the device filter
 * on scenes built from server data, the next two take operations through beginOperations,
 * createEntry and refuseEntry, and the last one renders the picker page and presses its button.
 * They use made-up devices from aDevice, which carry only the fields that the code under test
 * reads.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, it } from 'vitest'
import { openPage } from '../../../things/detail/openPage'
import type { Thing } from '../../../things/model/Thing'
import { DynamicFunctionTemplates } from '../../../things/plugins/functions/DynamicFunctionTemplates'
import { SceneOperation } from '../../../things/scenes/sceneContract'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import type { Params } from '../../../things/templates/template'
import { _filterUnSupportDevice } from './deviceFilter'
import { beginOperations, createEntry, refuseEntry } from './entry'
import SceneDeviceInfoPickerScreen from './SceneDeviceInfoPickerScreen'

/** The simplest scene operation: its value is a word. */
class Word extends SceneOperation<string> {
  override getDefaultValue() {
    return 'on'
  }
}
/**
 * `fan` is an action only, so a device has one possible condition and two possible actions.
 */
const sceneOperations = { conditionOperations: { switch: Word }, taskOperations: { switch: Word, fan: Word } }
/**
 * `scenes` adds to or replaces the default scene operations, while null gives a type without
 * scenes. Other fields go straight onto the device and come last, so they can override the
 * defaults, as the groups do with groupId.
 */
function aDevice(id: string, { scenes = {}, isLocal = false, device = {}, ...more }: Params = {}): Thing {
  const sceneTemplate = scenes && { ...sceneOperations, ...scenes }
  // The scene template is set on the device and on its template, as the filter reads it from both
  // places.
  return {
    deviceid: id,
    groupId: '',
    unwatchedParams: {},
    protocol: { isLocalDevice: () => isLocal },
    sceneTemplate,
    template: { sceneTemplate, device },
    ...more,
  } as unknown as Thing
}
const trigger = (deviceid: string) => ({ triggerType: 'device', deviceInfo: { deviceid, expression: '' } })
const task = (deviceid: string) => ({ actionType: 'device', deviceInfo: { deviceid, params: {} } })
const automation = (...triggers: Params[]): Params => ({ sceneType: 'condition', condition: { type: 'or', triggers } })
/**
 * One shared object, since the test recognises a tap scene by identity (`fields === tap`). A copy
 * such as `{ ...tap, operations }` therefore counts as not normal.
 */
const tap: Params = { sceneType: 'manual' }

// Each row gives a device, the scene's fields and whether the device is offered as a condition and
// as an action. A plain trigger gets [false, false], because it can't be added twice nor act in
// the scene it starts; with meanWhile, the second becomes true.
it.each<[string, Thing, Params, [asCondition: boolean, asTask: boolean]]>([
  ['a lamp', aDevice('a'), tap, [true, true]],
  [
    'a group',
    aDevice('', { groupId: 'g', groupThing: true, scenes: { sceneSupportGroupThing: true } }),
    tap,
    [false, true],
  ],
  ['a group of a type without', aDevice('', { groupId: 'g', groupThing: true }), tap, [false, false]],
  [
    'a group with a shared device',
    aDevice('', { groupThing: true, scenes: { sceneSupportGroupThing: true }, deviceList: [{ sharedBy: {} }] }),
    tap,
    [false, false],
  ],
  ['what only the phone reaches', aDevice('a', { isLocal: true }), tap, [true, true]],
  ['the same in an automation', aDevice('a', { isLocal: true }), automation(), [false, false]],
  ['a shared device', aDevice('a', { sharedBy: {} }), tap, [false, false]],
  ['one without Wi-Fi yet', aDevice('a', { scenes: { configureWifi: true } }), tap, [false, false]],
  ['a type without scenes', aDevice('a', { scenes: null }), tap, [false, false]],
  ['a trigger', aDevice('a'), automation(trigger('a')), [false, false]],
  [
    'a trigger that may act too',
    aDevice('a', { scenes: { meanWhile: true } }),
    automation(trigger('a')),
    [false, true],
  ],
  ['one that acts', aDevice('a'), { ...tap, operations: [task('a')] }, [false, true]],
  ['for tap scenes only', aDevice('a', { scenes: { onlySupportNormalScene: true } }), automation(), [true, false]],
])('%s is offered as a trigger and as an action only where that is possible', (_, device, fields, offered) => {
  const scene = SceneEntity.createFromServerData({ id: 's', ...fields })
  // Goes through the filter twice with the same scene, so only the part that the device takes
  // differs between the two results.
  const isOffered = (isCondition: boolean) =>
    _filterUnSupportDevice(device, { scene, isCondition, isNormal: fields === tap, supportLocalDevice: true })
  expect([isOffered(true), isOffered(false)]).toEqual(offered)
})

it('editing a device’s action begins with the stored values, and doesn’t change the stored action', () => {
  const device = aDevice('a')
  // Only `fan` is stored, so `switch` has to begin disabled with its default value 'on', while
  // `fan` begins enabled with 'off'.
  const held = [new Word({ key: 'fan', device, value: 'off' })]
  const operations = beginOperations(device, false, held)
  expect(operations.map(({ key, value, disable }) => [key, value, disable])).toEqual([
    ['switch', 'on', true],
    ['fan', 'off', false],
  ])
  // Changes the operation that is being edited; the check below finds 'on' in the new entry and
  // still 'off' in the stored one.
  operations[1]!.value = 'on'
  const { sceneDeviceTask } = createEntry(device, operations, false)
  expect([sceneDeviceTask!.getServerData(), held[0]!.value]).toEqual([{ deviceid: 'a', params: { fan: 'on' } }, 'off'])
  // What getRest returns has to be saved along with the chosen values, even though `switch` itself
  // is disabled and adds no value of its own.
  operations[0]!.getRest = () => ({ glow: 3 }) // stored by another app
  expect(createEntry(device, operations, false).sceneDeviceTask!.getServerData()['params']).toEqual({
    fan: 'on',
    glow: 3,
  })
  // Both operations are now disabled, so nothing is chosen and the entry has to be refused.
  operations[1]!.disable = true
  expect(refuseEntry(device, operations, false)).toBeDefined()
})

it('an action that turns on a fan needs a speed or a mode', () => {
  // The type comes from a dynamic template here, so the names in the refusal can be those of its
  // functions.
  const device = aDevice('fan', { dynamicDeviceJSON: DynamicFunctionTemplates['uiid220'] })
  const power = new Word({ key: 'fSwitch', device, value: true })
  const speed = new Word({ key: 'speed', device, value: '1' })
  expect(refuseEntry(device, [power], false)).toMatchObject({ msg: 'Also choose Speed or Breeze' })
  expect(refuseEntry(device, [power, speed], false)).toBeUndefined()
})

it('a condition whose comparison alone has changed can be saved; changed back, there is nothing to save', async () => {
  /** Keeps its comparison beside its value, as conditions on readings do. */
  class Reading extends SceneOperation<number> {
    /**
     * Lies outside what the base class knows as the value, so a comparison of values alone would
     * miss a change to it.
     */
    sign = '>'
    override getServerStr = () => `power${this.sign}${this.value}`
    override renderConditionPicker = (onChange: (key: string, value: number) => void) => {
      const turnRound = () => {
        // The sign has to change before onChange is called, as that call makes the page render and
        // compare the entry. The value passed on stays 100.
        this.sign = this.sign === '>' ? '<' : '>'
        onChange(this.key, this.value)
      }
      return <button onClick={turnRound}>Turn round</button>
    }
  }
  const device = aDevice('a', { name: 'Meter', scenes: { conditionOperations: { power: Reading } } })
  // The same operations are passed in as the stored trigger, so the page opens in editing mode and
  // has a saved state to compare with.
  const operations = [new Reading({ key: 'power', value: 100, device })]
  const params = { device, isCondition: true, trigger: { deviceInfo: { operations } } }
  const { navigation } = openPage(SceneDeviceInfoPickerScreen, undefined, params as object)
  // Reads the last options the page has set: with the swipe back turned off, leaving has to be
  // confirmed, which stands for unsaved changes.
  const asksToLeave = () => !navigation.setOptions.mock.lastCall![0].gestureEnabled
  const found = [asksToLeave()]
  for (let press = 0; press < 2; press++) {
    await act(async () => void fireEvent.click(screen.getByText('Turn round')))
    found.push(asksToLeave())
  }
  // The condition goes from power>100 to power<100 and back, so only the state after the first
  // press differs from the opened one.
  expect(found).toEqual([false, true, false])
})
