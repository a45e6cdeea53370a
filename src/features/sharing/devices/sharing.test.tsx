/*
 * Tests sharing from the typed account to the end of a share: which receivers are accepted, which
 * devices go along with a hub, what a card contains, and how the stored receivers follow the
 * cloud's answers. The real functions and stores run, with spies in place of requests, native
 * modules and dialogs. `aHome` fills the home in which the functions look up hubs and the devices
 * behind them. The signed-in user and the receivers are shared state, so the user is set anew
 * before each test and `DeviceShareStore` is cleared after it.
 */
import { runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ShareHttp } from '../../../connectivity/devices/ShareHttp'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { EncourageUtil } from '../../../core/events/EncourageUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import hubs from '../../../families/panels/hub/types'
import infrared from '../../../families/remotes/infrared/type'
import { Draft } from '../../../things/changes/Draft'
import { aHome } from '../../../things/kits/aHome'
import { storeWorld } from '../../../things/model/storeWorld'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { isSharable } from '../../../things/sharing/isSharable'
import { openSharing } from '../../../things/sharing/openSharing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { SHARE_TYPE, sendCard } from './cards'
import { changeReceivers, DeviceShareStore, getReceivers } from './DeviceShareStore'
import { agreementOf, endShares } from './manage'
import { getEntries, rules, withParts } from './parts'
import { readCount } from './SetReceiverNumScreen'
import { checkReceiver, shareWith } from './share'

/**
 * Fields that aren't passed are blanked, so a phone number or region from an earlier test can't
 * decide the result of a later one.
 */
const signIn = (user: Partial<Pick<typeof currentUserStore, 'email' | 'phoneNumber' | 'userRegion'>>) =>
  runInAction(() => Object.assign(currentUserStore, { email: '', phoneNumber: '', userRegion: 'us', ...user }))
beforeEach(() => signIn({ email: 'me@orvane.test' }))
afterEach(() => {
  vi.restoreAllMocks()
  DeviceShareStore.clear()
})

// The checks run in this order: empty, Chinese characters, the region's rule, the user's own
// account. In `as` the "@" decides which rule applies: `ann@` is judged as an email address, `ann`
// as a phone number. The user's own address is recognised despite its spaces and capitals, because
// the account is tidied before it is compared.
it.each([
  ['us', '', 'RECEIVER_ACCOUNT_SHOULD_NOT_EMPTY'],
  ['us', '小明', 'RECEIVER_ACCOUNT_ERROR_FORMAT'],
  ['us', '9171234567', 'EMAIL_ERROR_INPUT_AGAIN'],
  ['us', ' Me@Orvane.TEST ', 'SHARE_FAILED_BY_SHARE_TO_SELF'],
  ['us', ' Ines@Orvane.TEST ', { email: 'ines@orvane.test' }],
  ['cn', '138a0013800', 'INVALID_PHONE_NUMBER'],
  ['cn', 'ann@orvane.test', 'INVALID_PHONE_NUMBER'],
  ['cn', '138 0013 8000', { phoneNumber: '+8613800138000', countryCode: '+86' }],
  ['as', 'ann@', 'EMAIL_ERROR_INPUT_AGAIN'],
  ['as', 'ann', 'INVALID_PHONE_NUMBER'],
])('in the region %s the account “%s” gives %o', async (userRegion, account, expected) => {
  signIn({ email: 'me@orvane.test', userRegion })
  const checked = await checkReceiver(account, '+86', { byRegion: true })
  // `checkReceiver` returns either `user` or `fault`, so one column can hold both kinds of result.
  expect('user' in checked ? checked.user : checked.fault).toEqual(expected)
})

it('an account that is neither an email address nor a number is left to the cloud to check, in regions without a rule', async () => {
  // `byRegion` is left out, so no regional rule is applied. The account is then taken for a
  // number, with the country code in front: `+1` and `ann` give `+1ann`.
  expect(await checkReceiver('ann', '+1')).toEqual({ user: { phoneNumber: '+1ann', countryCode: '+1' } })
})

it('sharing a hub also shares the devices behind it, as far as its type requires, each once and with the hub’s rights', () => {
  // `parentid` is what puts these two behind a hub; the prefix keeps their ids apart between the
  // three hubs.
  const devicesBehind = (parentid: string, names: string) => [
    { uiid: 1, deviceid: `${names}plug`, params: { parentid } },
    { uiid: 88, deviceid: `${names}remote`, params: { parentid } },
  ]
  // a hub that names a heater doesn't lend it
  const params = { subDevices: [{ deviceid: 'heater' }, null, {}], irSubDevices: [{ deviceid: 'heater' }] }
  aHome(
    [...hubs, infrared],
    { uiid: 96, deviceid: 'hub', params },
    { uiid: 149, deviceid: 'gateway', params },
    { uiid: 88, deviceid: 'blaster' },
    { uiid: 1, deviceid: 'heater' },
    ...devicesBehind('hub', ''),
    ...devicesBehind('gateway', '2'),
    ...devicesBehind('blaster', '3'),
  )
  // Joins the ids in their order, so a duplicate or a changed order would show as well.
  const getSharedIds = (id: string, rule: (typeof rules)['toAccount']) =>
    withParts([{ deviceid: id }], rule)
      .map(({ deviceid }) => deviceid)
      .join(' ')
  expect(getSharedIds('hub', rules.toAccount)).toBe('hub plug remote')
  // This type lets the user choose the parts, so `toAccount` adds none by itself; its uiid isn't
  // among `blasters` either, so the remote stays out too.
  expect(getSharedIds('gateway', rules.toAccount)).toBe('gateway')
  // On a card the user's choice isn't asked for by the rule, so all parts go along.
  expect(getSharedIds('gateway', rules.onCard)).toBe('gateway 2plug 2remote')
  // The plug is left out by the hub's type, but this rule sets `remotes` for any hub, which brings
  // in the remote.
  expect(getSharedIds('gateway', rules.ofSeveralDevices)).toBe('gateway 2remote')
  expect(getSharedIds('blaster', rules.toAccount)).toBe('blaster 3plug 3remote')

  const own = { deviceid: 'plug', authority: { updateTimers: true } }
  const hub = { deviceid: 'hub', expiredAt: 5, authority: { updateTimers: false } }
  // `plug` keeps its own terms although its hub is shared as well: `withParts` puts the given
  // entries first, and `removeDuplicates` keeps the first one for each id. `remote` has no entry
  // of its own, so it takes the hub's end and rights.
  expect(withParts([hub, own], rules.ofSeveralDevices)).toEqual([hub, own, { ...hub, deviceid: 'remote' }])

  const [thing] = ThingsStore.thingsList
  const offer = { thing: thing!, authority: false, expiredAt: null }
  // An empty list is a choice too: on a card it means that no device behind the hub goes along,
  // whereas a missing list would leave that to the rule. The `null` end is dropped, but `false` is
  // kept as a right that was refused.
  expect(getEntries({ ...offer, subDeviceidList: [] }, rules.onCard, true)).toEqual([
    { deviceid: 'hub', authority: { updateTimers: false } },
  ])
})

it('the number of people for a shared link has to be a whole number from 1', () => {
  // Whole numbers below 1 get another text than input that isn't a whole number. Leading zeros are
  // ignored, and digits of other scripts count: the last entry is an Arabic three.
  expect(['', '0', '-2', '2.5', '3a', 'x', '007', '٣'].map(readCount)).toEqual([
    'SELECT_AT_LEAST_ONE',
    'SELECT_AT_LEAST_ONE',
    'SELECT_AT_LEAST_ONE',
    'PLEASE_INPUT_INTEGER',
    'PLEASE_INPUT_INTEGER',
    'PLEASE_INPUT_INTEGER',
    7,
    3,
  ])
})

it('a link shared by WeChat contains the sender’s phone number, one shared by WhatsApp the email address', async () => {
  // `$&` has a meaning in a replacement string: it inserts the matched text, here `%url`.
  // `sendByWhatsApp` passes functions to `replace`, so the address arrives unchanged.
  signIn({ email: '$&me@orvane.test', phoneNumber: '+15550100' })
  // WeChat is missing at the first question and installed from the second one on.
  vi.spyOn(EncourageUtil, 'hasInstallWeiXin').mockResolvedValueOnce(false).mockResolvedValue(true)
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const make = vi.spyOn(ShareHttp, 'createShareCard').mockResolvedValue({ error: 0, data: { shareID: 'c1' } })
  const toWeChat = vi.spyOn(NativeModules['WXApiModule'], 'onPressShareByWx').mockReturnValue(undefined)
  // The code isn't the one for a missing app, so the general text is expected at the end.
  const toWhatsApp = vi
    .spyOn(NativeModules['AndroidReactModule'], 'shareToWhatsApp')
    .mockRejectedValue({ code: 'busy' })
  const entries = [{ deviceid: 'a', authority: { updateTimers: true } }]
  const send = (way: typeof SHARE_TYPE.WE_CHAT | typeof SHARE_TYPE.WHATSAPP) => sendCard({ way, entries })

  expect(await send(SHARE_TYPE.WE_CHAT)).toBe('refused')
  // The app is looked for before the card is made, so the cloud gets no card that can't be sent.
  expect(make).not.toHaveBeenCalled()
  expect(await send(SHARE_TYPE.WE_CHAT)).toBe('sent')
  // WeChat cards get permit 0 even though this entry allows timers.
  expect(make.mock.lastCall![0]).toMatchObject({ permit: 0, platform: 'wechat', deviceList: entries })
  expect(toWeChat.mock.lastCall!.slice(0, 2)).toEqual(['c1', '+15550100'])
  expect(await send(SHARE_TYPE.WHATSAPP)).toBe('notOpened')
  // Here the entries decide: all of them allow timers, which gives 15.
  expect(make.mock.lastCall![0]).toMatchObject({ permit: 15, platform: 'whatsapp' })
  // The values stand in the link without encoding, and `quantity` is the number of devices, not of
  // people.
  expect(toWhatsApp.mock.lastCall![0]).toContain(
    'name=$&me@orvane.test&quantity=1&type=shareDevice&shareid=c1&region=us',
  )
  expect(toast).toHaveBeenLastCalledWith('Something went wrong on our side. Please try again later.')

  make.mockResolvedValueOnce({ error: 0, data: {} as never })
  // Forgets the earlier call, so that the empty list below speaks for this card alone.
  toWeChat.mockClear()
  expect([await send(SHARE_TYPE.WE_CHAT), toWeChat.mock.calls]).toEqual(['refused', []]) // no phone could open such a card
})

it('if the cloud refuses to end a share, the receiver stays in the list', async () => {
  aHome(hubs, { uiid: 96, deviceid: 'hub', shareTo: [{ apikey: 'ann' }] })
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  // Nothing is behind this hub, so `endShares` uses `deleteShare` and not the request for several
  // devices.
  vi.spyOn(ShareHttp, 'deleteShare').mockResolvedValue({ error: 406, data: {} })
  // Reading the list again fails too, so the receiver can't have been brought back by it: they
  // must not have been removed at all.
  vi.spyOn(ShareHttp, 'listShare').mockRejectedValue({ error: 4000 })
  expect(await endShares({ deviceids: ['hub'], person: { apikey: 'ann' } })).toBe(false)
  expect(getReceivers('hub')).toHaveLength(1)
})

it('changing one right keeps another that another phone has changed; the devices behind the hub get its rights', async () => {
  const ann = (rights: object) => [{ apikey: 'ann', comment: '', authority: rights }]
  const params = { parentid: 'hub' }
  // `plug` has a third right that the hub lacks, to show what happens to the rights of a device
  // behind a hub.
  aHome(
    hubs,
    { uiid: 96, deviceid: 'hub', shareTo: ann({ updateTimers: true, other: true }) },
    { uiid: 96, deviceid: 'plug', params, shareTo: ann({ updateTimers: true, other: true, third: false }) },
  )
  // Undefined means that reading went well; `changeParts` takes anything else for a failure and
  // stops.
  vi.spyOn(DeviceShareStore, 'read').mockResolvedValue(undefined)
  // The cloud's state by now: `other` has been switched off since the app loaded the home.
  const byNow = { itemType: 1, itemData: { shareTo: ann({ updateTimers: true, other: false }) } }
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [byNow] } as never)
  const write = vi.spyOn(ShareHttp, 'modifiedShare').mockResolvedValue({ error: 0 })
  const draft = new Draft(agreementOf('hub', 'ann'))
  // The edit still carries the old `other: true`. As `authority` is listed in `records`, its
  // entries are merged one by one, so only `updateTimers` counts as changed here.
  draft.edit({ authority: { ...draft.value!.authority, updateTimers: false } })
  expect(await draft.save()).toBe(true)
  // The devices behind the hub are written first, and the hub only if that worked. `plug` gets the
  // hub's rights as a whole, so its `third` is gone.
  expect(write.mock.calls.map(([{ deviceid, authority }]) => [deviceid, authority])).toEqual([
    ['plug', { updateTimers: false, other: false }],
    ['hub', { updateTimers: false, other: false }],
  ])
})

it('changing the end of a hub’s share also changes it for the devices behind it, but not their comments', async () => {
  const ann = (expiredAt?: number) => [{ apikey: 'ann', comment: '', expiredAt }]
  // One and three hours ahead, since an end that has passed would be refused before anything is
  // written.
  const [soon, later] = [1, 3].map((hours) => Date.now() + hours * 3_600_000)
  const params = { parentid: 'hub' }
  aHome(
    hubs,
    { uiid: 96, deviceid: 'hub', shareTo: ann(soon) },
    { uiid: 96, deviceid: 'plug', params, shareTo: ann(soon) },
    { uiid: 96, deviceid: 'lamp', params, shareTo: ann() },
  )
  vi.spyOn(DeviceShareStore, 'read').mockResolvedValue(undefined)
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({
    thingList: [{ itemType: 1, itemData: { shareTo: ann(soon) } }],
  } as never)
  const write = vi.spyOn(ShareHttp, 'modifiedShare').mockResolvedValue({ error: 0 })
  const draft = new Draft(agreementOf('hub', 'ann'))
  // The spaces show that the comment is trimmed on its way to the cloud.
  draft.edit({ expiredAt: later, comment: ' Neighbour ' })
  expect(await draft.save()).toBe(true)
  // `lamp` had no end and gets the hub's new one. The comments of both parts stay empty, as
  // `changeParts` sends each part its own comment again.
  expect(write.mock.calls.map(([{ deviceid, expiredAt, comment }]) => [deviceid, expiredAt, comment])).toEqual([
    ['plug', later, ''],
    ['lamp', later, ''],
    ['hub', later, 'Neighbour'],
  ])
})

it('sharing a group shares its devices instead', () => {
  aHome(hubs, { uiid: 96, deviceid: 'a' }, { uiid: 96, deviceid: 'b', sharedBy: { apikey: 'ann' } })
  const [own, lent] = ThingsStore.thingsList
  const group = { groupThing: true, deviceList: [own, lent] } as unknown as Thing
  vi.spyOn(own!, 'belongToCurrentUser').mockReturnValue(true)
  const push = vi.fn()
  openSharing({ push } as never, group)
  // `b` belongs to somebody else, so it isn't offered for sharing.
  expect(push.mock.lastCall![1].deviceidList.map((one: Thing) => one.deviceid)).toEqual(['a'])
  // A group with nothing but lent devices can't be shared.
  expect([isSharable(group), isSharable({ ...group, deviceList: [lent] } as never)]).toEqual([true, false])
})

it('a late answer doesn’t bring back a share that the user has ended meanwhile', async () => {
  const lent = { itemType: 1, itemData: { deviceid: 'a', extra: { uiid: 96 }, shareTo: [{ apikey: 'ann' }] } }
  const free = { ...lent, itemData: { ...lent.itemData, shareTo: [] } }
  const answer = (thingList: (typeof lent)[]) => ({ error: 0, data: { thingList, receivedList: [] } })
  const list = vi.spyOn(ShareHttp, 'listShare').mockResolvedValue(answer([lent]))
  await DeviceShareStore.read()
  expect(getReceivers('a')).toHaveLength(1)
  // Takes the field out altogether, which is not the same as an empty list: an empty list says
  // that nobody has the device.
  const { shareTo: _, ...half } = lent.itemData
  list.mockResolvedValueOnce(answer([{ ...lent, itemData: half } as never]))
  await DeviceShareStore.read()
  expect(getReceivers('a')).toHaveLength(1) // half an answer removes no receiver
  // Not awaited yet, so that the share ends while the list is still on its way.
  const reading = DeviceShareStore.read()
  changeReceivers('a', () => [])
  list.mockResolvedValue(answer([free as never]))
  await reading
  // The receivers may settle only after `reading` is done, so this is checked repeatedly.
  await vi.waitFor(() => expect(getReceivers('a')).toEqual([]))

  // An answer without its lists counts as an error, and the devices that were read before stay.
  list.mockResolvedValue({ error: 0, data: {} as never })
  expect(await DeviceShareStore.read()).toEqual({ error: 5000 })
  expect(DeviceShareStore.allDeviceList).toHaveLength(1)
})

it('a share whose answer is lost counts as done if the person has the device since, but not if they had it before', async () => {
  const list = vi.spyOn(ShareHttp, 'listShare')
  // Sets what the cloud will answer from now on; the store learns of it with its next read.
  const lendTo = (...shareTo: object[]) => {
    const plug = { itemType: 1, itemData: { deviceid: 'plug', extra: { uiid: 96 }, shareTo } }
    list.mockResolvedValue({ error: 0, data: { thingList: [plug as never], receivedList: [] } })
  }
  lendTo()
  await DeviceShareStore.read()
  const ann = { email: 'ann@orvane.test' }
  // The request fails without an answer from the cloud, so `shareWith` has to find out from the
  // list whether it arrived.
  vi.spyOn(ShareHttp, 'shareDevice').mockRejectedValue(new TypeError('Failed to fetch'))
  const share = () => shareWith({ entries: [{ deviceid: 'plug' }], user: ann, comment: '', tellUnknown: vi.fn() })
  // The list still names no receiver, so the share counts as failed.
  expect(await share()).toBe(false)
  await DeviceShareStore.read()
  lendTo(ann)
  // The order matters. Before the first call the store doesn't know of Ann, and reading the list
  // then finds her: done. Before the second call she is already there, so `hadAll` is true and
  // finding her proves nothing.
  expect([await share(), await share()]).toEqual([true, false])
})

it('a list that arrives after a sign-out isn’t kept for the next user', async () => {
  runInAction(() => Object.assign(currentUserStore, { at: 'token', apikey: 'ann' }))
  const lamp = { itemType: 1, itemData: { deviceid: 'lamp', extra: { uiid: 96 }, params: {} } }
  // Signs the user out while the request is running, then answers with a device all the same.
  vi.spyOn(ShareHttp, 'listShare').mockImplementation(async () => {
    await currentUserStore.exitCurrentUser()
    return { error: 0, data: { thingList: [lamp], receivedList: [] } } as never
  })
  await DeviceShareStore.read()
  // The store is as it was before any read, neither `read` nor `failed`.
  expect([DeviceShareStore.state, DeviceShareStore.allDeviceList]).toEqual(['new', []])
})

it('if the types of shared devices can’t be loaded, the list counts as failed and can be tried again', async () => {
  vi.spyOn(ShareHttp, 'listShare').mockResolvedValue({ error: 0, data: { thingList: [], receivedList: [] } })
  // The list itself arrives, but it can't be used without the types of its devices.
  vi.spyOn(storeWorld, 'loadTypes').mockRejectedValue(new Error('no type'))
  expect(await DeviceShareStore.read()).toEqual({ error: expect.any(Number) })
  // It must not be `read`, because `hasAll` would then take the devices behind hubs for known.
  expect(DeviceShareStore.state).toBe('failed')
})
