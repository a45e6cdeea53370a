/*
 * Runs the pages for channel names, button names and pictures against a pretend cloud that keeps
 * its tags in `stored`. `aThing` gives the phone its own view of a device and fills `stored`,
 * possibly with different tags, so it has to run before a page opens. Reads hand out a clone of
 * `stored` and writes merge into it, which lets a test compare the result with what another phone
 * had set. The save button sits in the page's header, so the navigation object here catches the
 * header options and `save` renders that button by itself.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType, ReactNode } from 'react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import type { ScreenNavigation } from '../../../core/module'
import { aHome, type Item } from '../../../things/kits/aHome'
import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { UnknownPicture } from '../../../things/templates/pictures'
import type { Params } from '../../../things/templates/template'
import EditButtonSettingScreen from './EditButtonSettingScreen'
import MultiChannelModifyDeviceNameScreen from './MultiChannelModifyDeviceNameScreen'
import ShowIconTypeScreen from './ShowIconTypeScreen'

// Vitest moves this call above the imports, so the pages below already get these empty functions
// and a save can't start a reload of the home.
vi.mock('../../../things/model/homepage', () => ({ reloadHome: () => undefined, homepage: async () => undefined }))

/**
 * `size: 3` gives the device three channels, so the tests can expect a “Channel 3”. The `uiid` has
 * to equal the one in `aThing`, which looks the type up by it.
 */
const type = deviceType({
  uiid: 92_001,
  name: 'test',
  page: 'Uiid_Unsupport_DetailScreen',
  protocol: PROTOCOL,
  icon: UnknownPicture,
  device: { size: 3 },
  list: oneChannelItems,
})

const goBack = vi.fn()
let header: { headerRight?(): ReactNode } = {}
const navigation = {
  goBack,
  // Each call replaces the earlier options instead of merging them, so `save` finds only a button
  // from the page's latest call.
  setOptions: (options: typeof header) => void (header = options),
  isFocused: () => true,
  pop: () => undefined,
} as unknown as ScreenNavigation
const openPage = (Page: ComponentType<any>, params: object) =>
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <Page navigation={navigation} route={{ params }} />
    </SafeAreaInsetsContext>,
  )

/** What the cloud has, which another phone may have changed since this one read it. */
let stored: Params
/** A device of this phone, whose tags in the cloud may differ. */
function aThing(item: Omit<Item, 'uiid'>, inCloud: Params): Thing {
  stored = inCloud
  return aHome([type], { uiid: 92_001, ...item }).things[0]!
}
beforeEach(() => {
  goBack.mockClear()
  // The clone keeps a page from changing the cloud merely by editing what it has read.
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => ({
    thingList: [{ itemType: 1, index: 0, itemData: { tags: structuredClone(stored) } }] as never,
  }))
  // Merges by tag, not within a tag: writing `channelSplitIcon` replaces the whole record, so a
  // page that leaves out the other channels' entries loses them here. The trip through JSON cuts
  // references to the page's own objects.
  const write = async (tags: Params) => {
    Object.assign(stored, JSON.parse(JSON.stringify(tags)))
    return { error: 0 }
  }
  // Both ways of writing tags end in the same `stored`, so the tests needn't know which one a page
  // takes.
  vi.spyOn(ThingHttp, 'saveBatchTags').mockImplementation(({ devices: [{ tags }] }: any) => write(tags))
  vi.spyOn(ThingHttp, 'saveTags').mockImplementation((_, { tags } = {}) => write(tags!))
  vi.spyOn(ThingHttp, 'renameDeviceEntity').mockResolvedValue({ error: 0 })
})

const enter = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } })
const save = async () => {
  const { unmount } = render(header.headerRight!())
  await press('Save', () => screen.getByText('Save'))
  unmount()
}
/**
 * The timer inside `act` lets the chain of already resolved promises behind a click run out before
 * the test goes on.
 */
const press = (name: string, button = () => screen.getByLabelText(name)) =>
  act(async () => {
    fireEvent.click(button())
    await new Promise((done) => setTimeout(done))
  })

// The phone still believes that channel 3 is “Door” while the cloud says “Gate”; as the field
// wasn't touched, “Gate” must win. The emptied field is stored as null and shown as “Channel 1”,
// and “ Heater ” loses its spaces.
it('only changed names are written; the others stay as another phone has set them', async () => {
  const thing = aThing(
    { tags: { qx_channel_name: ['Lamp', 'Fan', 'Door'] } },
    { qx_channel_name: ['Lamp', 'Fan', 'Gate'] },
  )
  openPage(MultiChannelModifyDeviceNameScreen, { thing })
  enter('Channel 1', '')
  enter('Channel 2', ' Heater ')
  await save()
  expect(stored['qx_channel_name']).toEqual([null, 'Heater', 'Gate'])
  expect(thing.tags.channelName.map(({ name }) => name)).toEqual(['Channel 1', 'Heater', 'Gate'])
  expect(ThingHttp.renameDeviceEntity).not.toHaveBeenCalled()
  expect(goBack).toHaveBeenCalledOnce()
})

it('typed names stay on the page when the cloud refuses', async () => {
  const thing = aThing({}, {})
  // Only the write is refused; reading the tags still works. `beforeEach` puts the accepting
  // version back for the next test.
  vi.mocked(ThingHttp.saveTags).mockResolvedValue({ error: 500 })
  openPage(MultiChannelModifyDeviceNameScreen, { thing })
  enter('Name', 'Wall')
  enter('Channel 3', 'Door')
  await save()
  expect(screen.getByLabelText<HTMLInputElement>('Channel 3').value).toBe('Door')
  expect([goBack, ThingHttp.renameDeviceEntity].map((call) => vi.mocked(call).mock.calls.length)).toEqual([0, 0])
})

// The cloud already has picture 5 for channel 0. A picture for the device goes into a tag of its
// own, while one for channel 1 must join channel 0's entry in the shared tag.
it.each([
  ['a device', undefined, { deviceIconType: 4, channelSplitIcon: { 0: 5 } }],
  ['a channel', 1, { channelSplitIcon: { 0: 5, 1: 4 } }],
])('%s gets a picture', async (_, outlet, expected) => {
  const thing = aThing({}, { channelSplitIcon: { 0: 5 } })
  const setValue = vi.fn()
  const params = { thing, outlet, setValue, type: '', supportIconTypeArr: { uiid: 92_001, iconTypes: [4, 5] } }
  openPage(ShowIconTypeScreen, params)
  // Three choices for two allowed types: the default picture comes first, and it is picked because
  // this phone knows of no other.
  expect(screen.getAllByRole('radio').map((one) => one.getAttribute('aria-checked'))).toEqual([
    'true',
    'false',
    'false',
  ])
  await press('Lamp')
  expect(stored).toEqual(expected)
  expect(setValue).toHaveBeenCalledWith(4, outlet)
  expect(outlet === undefined ? thing.tags.deviceIconType : thing.tags.channelSplitIcon[outlet]).toBe(4)
  expect(goBack).toHaveBeenCalledOnce()
})

it('changes of other buttons by another phone stay, and default names aren’t stored', async () => {
  // A field that the page doesn't know; it must come through a save unchanged.
  const own = { own: 'x' }
  const buttons = [
    { id: 0, name: 'Open', iconIndex: 2 },
    { id: 1, iconIndex: 4, ...own },
    { id: 2, iconIndex: 0 },
  ]
  // Another phone has renamed the first button to “Up”. This phone edits only the second one, so
  // “Up” must stay, and the third must not get the name that its field shows by default.
  const theirs = [{ ...buttons[0], name: 'Up' }, ...buttons.slice(1)]
  const thing = aThing({ tags: { qx_button_config: buttons } }, { qx_button_config: theirs })
  openPage(EditButtonSettingScreen, { thing })
  enter('Button 2', ' Stop ')
  await save()
  expect(stored['qx_button_config']).toEqual([theirs[0], { ...buttons[1], name: 'Stop' }, buttons[2]])
})
