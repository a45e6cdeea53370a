/*
 * Checks `DeviceHelper` against small hand-built things: channel names, reachability, sharing
 * through a hub, filling in state, opening pages and choosing pictures. `aThing` joins a case's
 * few fields to the template for unsupported types and real `DeviceTags`. Spies stand in for the
 * device lookup and for sending, so each test decides which devices exist and sees what would be
 * sent.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import type { ScreenNavigation } from '../../core/module'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import { BulbPicture, SocketPicture } from '../templates/pictures'
import type { Params } from '../templates/template'
import { un_support_template } from '../templates/unsupported'
import { DeviceHelper } from './DeviceHelper'
import { knownDevices } from './knownDevices'
import { DeviceTags } from './DeviceTags'
import type { Thing } from './Thing'

const usual = un_support_template.default
/**
 * Found by its uiid: the hub "new" below carries only the number 90010, not this template.
 */
const hubType = { uiid: 90_010, default: { ...usual, icon: BulbPicture, functionTemplate: { SUB_DEVICE_SHARE: true } } }

/**
 * The merge is shallow, so a case that overrides `device` or `listItemTemplate` replaces that
 * whole part and must supply every field its path reads, such as `wave`.
 */
const aThing = ({ template = {}, tags = {}, ...fields }: Params = {}): Thing => {
  const whole = { ...usual, ...template }
  const params = { ...fields['params'] }
  return { params, protocol: {}, tags: new DeviceTags(tags, whole), ...fields, template: whole } as unknown as Thing
}
beforeEach(() => DeviceTemplateRegistry.add('helper test', [hubType as never]))
afterEach(() => {
  vi.restoreAllMocks()
})

// Outlets count from 0, so outlet 2 is "Channel 3" and takes the third stored name, "Fan".
it.each<[string, Params, string]>([
  ['a numbered one', { tags: undefined }, 'Channel 3'],
  ['the user’s', { tags: { qx_channel_name: ['a', 'b', 'Fan'] }, template: { device: { size: 3, wave: [] } } }, 'Fan'],
  ['the type’s', { template: { listItemTemplate: { getSwitchName: () => 'Light' } } }, 'Light'],
  ['its own', { isLocalThing: true, getChannelNameByOutlet: () => 'Up' }, 'Up'],
])('a channel has %s name', (_, fields, name) => {
  expect(DeviceHelper.getDeviceChannelName(aThing(fields), 2)).toBe(name)
})

// `foreverHighlight` counts only together with Bluetooth control or remote support. For Hue,
// `reachable` outweighs `online`, except in a group.
it.each<[boolean, Params]>([
  [false, {}],
  [true, { online: true }],
  [true, { mdns: true }],
  [true, { template: { listItemTemplate: { foreverLight: true } } }],
  [true, { template: { device: { foreverHighlight: true, bleControlSupport: true } } }],
  [false, { template: { device: { foreverHighlight: true } } }],
  [false, { online: true, template: { isHue: true }, protocol: { reachable: false } }],
  [true, { online: true, groupThing: true, template: { isHue: true }, protocol: { reachable: false } }],
])('counts as online (%s): %o', (online, fields) => {
  expect(Boolean(DeviceHelper.isOnline(aThing(fields)))).toBe(online)
})

it('shares a hub’s device only where the hub is there and allows it', () => {
  const hubs = [aThing({ deviceid: 'new', uiid: 90_010 }), aThing({ deviceid: 'old', uiid: 1 })]
  vi.spyOn(knownDevices, 'find').mockImplementation((id) => hubs.find(({ deviceid }) => deviceid === id))
  // Gives two answers: the first looks the hub up in `knownDevices`, the second in the list passed
  // in.
  const mayShare = (parentid: string | undefined, wave = 'zigbee') => {
    const thing = aThing({ parentid, template: { device: { size: 1, wave: [wave] } } })
    return [
      DeviceHelper.isGateWaySupportSubDeviceShare(thing),
      DeviceHelper.isSupportSubDeviceShareByAllThingList(thing, hubs),
    ]
  }
  expect([undefined, 'new', 'old', 'gone'].map((id) => mayShare(id)[0])).toEqual([true, true, false, false])
  // A Wi-Fi device may be shared even though its hub is gone, because the hub is looked up only
  // for Zigbee.
  expect([mayShare('new')[1], mayShare('gone')[1], mayShare('gone', 'wifi')[0]]).toEqual([true, false, true])
})

it('sends a device a value only if it has none', () => {
  const handle = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  // The value 0 shows that the presence of the key decides, not whether its value is truthy.
  const thing = aThing({ params: { known: 0 } })
  DeviceHelper.addThingState(thing, 'known', 1)
  DeviceHelper.addThingState(thing, 'missing', () => 2)
  expect(handle.mock.calls).toEqual([[thing, { missing: 2 }]])
})

it('opens each device’s page with params of its own', async () => {
  const push = vi.fn()
  const screenProps = { isCameraBindAble: true }
  const detailTemplate = { name: 'NotBuiltYet', screenProps }
  const [a, b] = [aThing({ template: { detailTemplate } }), aThing({ template: { detailTemplate } })]
  for (const thing of [a, b]) await DeviceHelper._intentDetailScreen({ push } as unknown as ScreenNavigation, thing)
  // The mock keeps references, so params shared between both calls would show `b` twice here.
  expect(push.mock.calls.map(([route, params]) => [route, params.thing])).toEqual([
    ['Uiid_Unsupport_DetailScreen', a],
    ['Uiid_Unsupport_DetailScreen', b],
  ])
  // `thing` must not be written into the template's own object, which both devices share.
  expect(screenProps).toEqual({ isCameraBindAble: true })
})

it('finds the picture of a type, or the one that the user has chosen', () => {
  const things = { chosen: aThing({ tags: { deviceIconType: 1 } }), plain: aThing() }
  vi.spyOn(knownDevices, 'find').mockImplementation((id) => things[id as 'chosen'])
  const find = DeviceHelper.getDeviceIconByUiid
  expect([find(90_010), find('90010')]).toEqual([BulbPicture, BulbPicture])
  // "plain" has no icon tag, so its type reads as "default" and, like the unknown id, yields the
  // type's picture.
  expect([find(90_010, 'chosen'), find(90_010, 'plain'), find(90_010, 'gone')]).toEqual([
    SocketPicture,
    BulbPicture,
    BulbPicture,
  ])
})
