/*
 * Checks how a device's type, its cloud record and its firmware together decide its template,
 * features, timers and pictures. The tests share one module-wide registry, and nothing here takes
 * types out of it again, so they use numbers from 90,000 up and a new test needs a number of its
 * own. Templates are built from the unknown type with a few parts replaced. Tables of cases cover
 * the rules that have many exceptions.
 */
import { act, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { afterEach, expect, it, vi } from 'vitest'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator, LOCAL_FUNCTION_CONFIG } from './DeviceFunctionCreator'
import { DeviceTemplateRegistry } from './DeviceTemplateRegistry'
import { knownDevices } from '../model/knownDevices'
import { FirmWareFunctionConfig, MdnsCapabilityFilter } from './FirmWareFunctionConfig'
import { getDeviceIcon, getDeviceIconName, PlugPicture, UnknownPicture } from './pictures'
import type { DeviceTemplate, Params, TemplateRow } from './template'
import { TimerSwitchOperation } from './TimerSwitchOperation'
import { getTypePicture } from './typePicture'
import { un_support_template } from './unsupported'

/**
 * A value may be called `unknown`, since types have a namespace of their own; `as unknown as
 * Thing` below still means the built-in type.
 */
const { default: unknown } = un_support_template
/** A device type that differs from the unknown one by `parts`. */
const row = (uiid: number, parts: Partial<DeviceTemplate> = {}, variants = {}) =>
  ({ uiid, default: { ...unknown, ...parts }, ...variants }) as TemplateRow
const { getDeviceTemplate } = DeviceTemplateRegistry
/**
 * Bound so that `this` stays the registry when the method is called as a bare function.
 */
const getTemplate = getDeviceTemplate.bind(DeviceTemplateRegistry)

// Puts back `knownDevices.find` after each firmware case. It undoes spies only, not registered
// types or entries in `LOCAL_FUNCTION_CONFIG`.
afterEach(() => vi.restoreAllMocks())

it('finds each device type by its number, and has one template for all unknown types', () => {
  const special = { ...unknown, name: 'special' }
  const lamp = row(90_020, { name: 'lamp' }, { shop_red: special, red: { ...unknown, name: 'red' } })
  DeviceTemplateRegistry.add('lights', [lamp])
  expect([getTemplate('90020'), getTemplate(90_020)]).toEqual([lamp.default, lamp.default])
  // Both words joined are tried before the second alone: "shop" and "red" find `shop_red`, while
  // "bar" and "red" have no joint entry and fall back to `red`.
  expect(['shop', 'bar'].map((word) => getTemplate(90_020, word, 'red').name)).toEqual(['special', 'red'])
  expect([getTemplate(90_021), getTemplate(90_021, '', '', true)]).toEqual([
    unknown,
    DeviceTemplateRegistry.pluginTemplate,
  ])
  // Unlike `getDeviceTemplate`, this lookup answers false for a number that isn't registered, in
  // place of the unknown template.
  expect(DeviceTemplateRegistry.findDeviceTemplateByUiid(90_021)).toBe(false)
  // One number can't belong to two families; the error must name the number, then the family that
  // has it, then the newcomer.
  expect(() => DeviceTemplateRegistry.add('climate', [row(90_020)])).toThrow(/90020.*lights.*climate/)
})

it('shows the picture of a type that the home lacks once it is loaded', async () => {
  // Asked for before the type is registered, so the fallback has to be drawn first.
  const NewPicture = getTypePicture(90_023, () => <Text>usual</Text>)
  render(<NewPicture size={40} />)
  screen.getByText('usual')
  // `act` lets React finish the update that the registration causes before the next line looks for
  // the new text.
  act(() => DeviceTemplateRegistry.add('late', [row(90_023, { icon: () => <Text>own</Text> })]))
  screen.getByText('own')
})

/**
 * `as const` keeps each value the literal `true`; widened to boolean, the object wouldn't fit
 * `FunctionTemplate`.
 */
const features = { PULSE: true, LOCAL_CTL: true, TIME_ZONE: true } as const
/**
 * The given fields replace whole top-level entries, so a `protocol` or `template` passed here
 * isn't merged with the default one.
 */
const aSwitch = (fields: Params = {}): Thing => {
  // Runs on every call, so adding the same row again under the same family must not throw.
  DeviceTemplateRegistry.add('functions', [switchRow])
  return { uiid: 90_022, template: switchRow.default, protocol: {}, denyFeatures: [], ...fields } as unknown as Thing
}
/**
 * Can stand below `aSwitch`, as that function first runs inside a test, when the module has been
 * evaluated.
 */
const switchRow = row(90_022, { functionTemplate: features })

it('has the features of its type, unless the cloud denies them or its hardware lacks them', () => {
  const { isSupportLocalCtl, isSupportRemote } = DeviceFunctionCreator
  expect([isSupportLocalCtl(aSwitch()), isSupportRemote(aSwitch())]).toEqual([true, false])
  expect(isSupportLocalCtl(aSwitch({ denyFeatures: ['LOCAL_CTL'] }))).toBe(false)
  // The thing still carries the switch's template here, but its number isn't registered: the
  // answer depends on the registry.
  expect(isSupportLocalCtl(aSwitch({ uiid: 90_099 }))).toBe(false)
  expect(isSupportLocalCtl(undefined as never)).toBe(false)

  const has = (rule: object, productModel: string, fwVersion = '3.0.0') => {
    // The table is shared by the whole module, so the rule is set for one question and deleted
    // before the answer is returned.
    LOCAL_FUNCTION_CONFIG['LOCAL_CTL'] = rule
    const answer = isSupportLocalCtl(aSwitch({ productModel, firewareName: 'fw', fwVersion }))
    delete LOCAL_FUNCTION_CONFIG['LOCAL_CTL']
    return answer
  }
  expect([has({ excludeProduct: ['a'] }, 'a'), has({ excludeProduct: ['a'] }, 'b')]).toEqual([false, true])
  expect([has({ includeProduct: ['a'] }, 'a'), has({ includeProduct: ['a'] }, 'b')]).toEqual([true, false])
  // The rule maps a firmware's name to its lowest version. For version 3.0.0, an empty text and
  // 3.0.0 itself pass and 3.0.1 fails; firmware that the rule doesn't name fails too.
  const lowest = ['', '3.0.0', '3.0.1'].map((version) => has({ includeModel: { fw: version } }, 'a'))
  expect([...lowest, has({ includeModel: { other: '' } }, 'a')]).toEqual([true, true, false, false])
})

// A lock or sharing takes pulses away, unless the pulses are independent of the lock. In the last
// case the check throws, and pulses are still offered.
it.each<[boolean, string, Params]>([
  [true, 'Free', {}],
  [false, 'locked', { protocol: { lockObject: { lock: 1 } } }],
  [false, 'shared with the user', { sharedBy: {} }],
  [true, 'locked with pulses of their own', { protocol: { lockObject: { lock: 1 }, pulseIndepent: true } }],
  [false, 'hidden by its mode', { protocol: { checkIsHideenPulseSetting: () => true } }],
  [true, 'unreadable', { protocol: { checkIsHideenPulseSetting: () => JSON.parse('?') } }],
])('pulses are offered (%s): %s', (offered, _, fields) => {
  expect(DeviceFunctionCreator.isSupportPulse(aSwitch(fields))).toBe(offered)
})

// The cloud's text puts the enabled count first, the type's pair the total: "10/32" gives 32 in
// all and 10 enabled, and wins over [10, 5]. Text that isn't two numbers falls back to the type's
// pair, then to 20 and 8. Unlimited raises only the enabled count, to 256, where neither source
// sets a limit.
it.each<[unknown, number[] | undefined, boolean, number, number]>([
  [undefined, undefined, false, 20, 8],
  [undefined, undefined, true, 20, 256],
  [undefined, [10, 5], false, 10, 5],
  ['10/32', [10, 5], true, 32, 10],
  ['20/8', undefined, false, 20, 8],
  ['8', undefined, false, 20, 8],
  ['x/20', [10, 5], false, 10, 5],
  ['', undefined, false, 20, 8],
])(
  'timers: the cloud says %j, the type %j, unlimited %s',
  (timerCount, timerNumberLimit, isUnlimited, total, enable) => {
    const thing = aSwitch({ devConfig: { timerCount }, template: { timerTemplate: { timerNumberLimit } } })
    expect(DeviceFunctionCreator.getTimerNumberLimit(thing, isUnlimited)).toEqual({ total, enable })
  },
)

/**
 * Leaves the questions that are asked by device id alone and answered with a boolean. As the names
 * come from the object's own keys, a misspelt one in the table fails type checking.
 */
type Question = Exclude<
  keyof typeof FirmWareFunctionConfig,
  'getConfig' | 'getIsDynamicInching' | 'getCurrentDeviceParams'
>
// Rows for the same model differ in one or two fields, to show which type number, product or
// version turns the answer round.
it.each<[Question, boolean, Params]>([
  ['getDeviceInnerLock', true, { model: 'KNP-V74-JN', fwVersion: '' }],
  ['getDeviceInnerLock', false, { model: 'KNP-V74-JN', uiid: 34 }],
  ['getDeviceInnerLock', false, { model: 'KNP-V74-JN', uiid: 4, productModel: '6TR' }],
  ['getDeviceNetLightOff', false, { model: 'ZGK-K74-TU', brandName: 'Oskaro', productModel: 'GKUPPFU_MW' }],
  ['getDeviceNetLightOff', true, { model: 'ZGK-K74-TU', brandName: 'Oskaro' }],
  ['getDeviceInching', false, { model: 'ZGK-VRK-JN', fwVersion: '3.2.9' }],
  ['getDeviceInching', true, { model: 'ZGK-VRK-JN', fwVersion: '3.3.0' }],
  ['getDeviceInching', false, { model: 'ZGK-VRK-JN', uiid: 34 }],
  ['getDeviceInching', false, { model: 'AIA-Z76-JN', fwVersion: '3.10.0' }],
  ['getDevicePushNotify', true, { uiid: 5026 }],
  ['getDevicePushNotify', false, { uiid: 29 }],
  ['getDevicePushNotify', true, { uiid: 29, model: 'JGK-H76-JN' }],
  ['getDeviceTimezoneSupport', true, { brandName: 'Peravin', productModel: 'NbdyHftx' }],
  ['getDeviceSupportAllOnOff', false, { uiid: 2, productModel: 'J9' }],
  ['getDeviceSupportAllOnOff', true, {}],
  ['getDeviceDurationTimer', false, { model: 'ZGW-VMK-JN', uiid: 2 }],
  ['getDeviceSupportTriggerMode', true, { model: 'ZGW-VH4-JN', productModel: 'GK-745' }],
  ['getDeviceSupportSwitchWiFi', true, { model: 'ZGT-V03-JN', fwVersion: '3.5.1' }],
  ['getDeviceSupportSwitchWiFi', false, { model: 'ZGT-V03-JN', fwVersion: '' }],
])('%s returns %s for %o', (question, answer, { model = '', ...fields }) => {
  // A row's model goes into `extra`, its other fields on top of these defaults. A row without a
  // version gets "9", which sorts after versions such as 3.5.1.
  const thing = {
    uiid: 1,
    brandName: '',
    productModel: '',
    fwVersion: '9',
    extra: { model },
    ...fields,
  } as unknown as Thing
  // The questions take an id and look the device up, so the spy knows just one.
  vi.spyOn(knownDevices, 'find').mockImplementation((id) => (id === 'here' ? thing : undefined))
  const ask = FirmWareFunctionConfig[question] as (deviceid: string) => boolean
  // An id that finds no device must give false, even for a question that a plain device answers
  // with true.
  expect([ask('here'), ask('elsewhere')]).toEqual([answer, false])
})

it('knows what modules can do on the local network, comparing versions as texts', () => {
  const can = (model: string, modelVersion: string) => MdnsCapabilityFilter.filterInching({ model, modelVersion })
  // Compared as text, "3.10.0" comes before "3.5.0" because "1" sorts before "5". The first model
  // needs no version at all, and an unknown model fails whatever its version.
  expect([can('KNP-V74-JN', ''), can('AIA-Z76-JN', '3.5.0'), can('AIA-Z76-JN', '3.10.0'), can('?', '9')]).toEqual([
    true,
    true,
    false,
    false,
  ])
  const { getIsDynamicInching } = FirmWareFunctionConfig
  // The answer is true only within a range of versions: 2.6.0 lies below it and 3.0.0 above.
  expect(['2.6.0', '2.9.9', '3.0.0'].map((version) => getIsDynamicInching('ZGW-K76-JN', version))).toEqual([
    false,
    true,
    false,
  ])
})

it('writes a timer’s action in the form that the device needs', () => {
  const parse = TimerSwitchOperation.parse
  const operation = parse({ switch: 'off' })
  // Changes the operation passed in, so the next line reads the new state from the same object.
  operation.turnOn(operation)
  expect([operation.isOn, operation.toTimerDo(operation)]).toEqual([true, { switch: 'on' }])
  // What counts is the kind of action, not its value: "off" matches although the operation is now
  // on.
  expect([operation.filter({ switch: 'off' }), operation.filter({ switches: [] })]).toEqual([true, false])
  // The second argument builds the action for devices that use another key. Without a stored state
  // the operation counts as off and passes on undefined.
  const empty = parse({}, (state) => ({ power: state }))
  expect([empty.isOn, empty.toTimerDo(empty)]).toEqual([false, { power: undefined }])
})

it('finds the name and picture of an icon type', () => {
  // The second argument is the picture for "default"; a number without a picture of its own gets
  // `UnknownPicture`.
  expect([getDeviceIcon(2), getDeviceIcon('default', PlugPicture), getDeviceIcon(99)]).toEqual([
    PlugPicture,
    PlugPicture,
    UnknownPicture,
  ])
  expect([getDeviceIconName(2), getDeviceIconName()]).toEqual([
    { name: 'Plug', icon: PlugPicture },
    { name: 'Default' },
  ])
})

it('follows whether a device of an unknown type is online', () => {
  const thing = { deviceid: 'stranger', params: {}, online: true } as unknown as Thing
  const protocol = unknown.protocolTemplate.creator({}, thing)
  // One update is split: `online` lands on the thing itself, `brightness` in its params.
  protocol.updateParams({ online: false, brightness: 7 })
  expect([thing.online, thing.params['brightness']]).toEqual([false, 7])
})
