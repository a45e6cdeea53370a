/*
 * Checks split channels from the loaded home to the rendered card: names and rooms, cards that
 * outlive a reload, toggling, a busy hub and opening the device. The homes are built from the
 * templates of this family, and aSplitHome routes thingWorld to the imported prepareSplitChannels
 * before loading. Channels are then read from SplitChannelStore, so a home must be loaded first.
 * Commands are observed through the sent list that comes back with the home.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, onTestFinished, test, vi } from 'vitest'
import { openThing } from '../../../things/cards/openThing'
import { helperWorld } from '../../../things/model/DeviceHelper'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { thingWorld } from '../../../things/model/thingWorld'
import { prepareSplitChannels, SplitChannelStore } from '../../../things/split/SplitChannelStore'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { aHome, type Item } from '../../../things/kits/aHome'
import templates from '../templates'

/** A switch whose four channels are listed as things of their own. */
const splitSwitch = (fields = {}) => ({
  uiid: 4,
  family: { roomid: 'hall' },
  params: { switches: [{ outlet: 1, switch: 'on' }] },
  tags: {
    qx_channel_name: ['Television', 'Speakers'],
    channelSplit: { 0: { roomId: 'living' }, 1: { roomId: 'bed' }, 7: {}, '-1': {}, foo: {} }, // other clients write it, too
  },
  ...fields,
})
/** Loads a home in which channels can be things of their own, as in the running app. */
function aSplitHome(...items: Item[]) {
  // The spy is set before the home is loaded and restored when the calling test finishes, so that
  // later tests get thingWorld as it was.
  const spy = vi.spyOn(thingWorld, 'prepareSplitChannels').mockImplementation(prepareSplitChannels)
  onTestFinished(() => spy.mockRestore())
  return aHome(templates, ...items)
}

it('each channel has a card of its own, in its own room', () => {
  // Both devices have uiid 4; only the first carries the channelSplit tag, and only it is marked
  // as split.
  const { things } = aSplitHome(splitSwitch(), { uiid: 4 })
  expect(things.map((thing) => thing.isSplitChannelDevice)).toEqual([true, false])
  const channels = SplitChannelStore.splitChannelList
  // Outlets 2 and 3 have neither a name nor a room in the tags: they get a numbered name, counted
  // from 1, and the room of the device, hall. The keys 7, -1 and foo match no channel of a switch
  // with four and add nothing to the list.
  expect(channels.map(({ name, family, protocol }) => [name, family.roomid, protocol.isOn?.()])).toEqual([
    ['Television', 'living', false],
    ['Speakers', 'bed', true],
    ['Channel 3', 'hall', false],
    ['Channel 4', 'hall', false],
  ])
})

it('a channel’s card stays and is updated when the home is loaded again', () => {
  aSplitHome(splitSwitch())
  const before = SplitChannelStore.splitChannelList
  const { things } = aSplitHome(splitSwitch({ online: false }))
  const after = SplitChannelStore.splitChannelList
  // The same objects must come back, not equal ones, so that whatever holds a channel goes on
  // showing it.
  expect(after.every((channel, index) => channel === before[index])).toBe(true)
  // The kept channel must point to the thing of the second load and take over its online state; a
  // channel still tied to the first load would fail on both.
  expect([after[0]!.parentThing, after[0]!.online]).toEqual([things[0], false])
})

test('a press switches one channel and leaves the others alone', async () => {
  const { sent } = aSplitHome(splitSwitch())
  const channels = SplitChannelStore.splitChannelList
  const navigation = {} as any
  render(
    <>
      {channels.map((channel) => (
        <div key={channel.outlet}>{channel.template.listItemTemplate.listItemComponent(channel, navigation)}</div>
      ))}
    </>,
  )
  await act(async () => void fireEvent.click(screen.getByRole('switch', { name: 'Television' })))
  expect(sent).toEqual([{ switches: [{ outlet: 0, switch: 'on' }] }])
  // Television has just been pressed, Speakers were on from the start, and the two channels
  // without a reported state stay off.
  expect(screen.getAllByRole('switch').map((one) => one.getAttribute('aria-checked'))).toEqual([
    'true',
    'true',
    'false',
    'false',
  ])
})

it('nothing is sent while the hub of the device is busy, and the user is told', async () => {
  // Only the id hub counts as busy. The device itself doesn't, so the press can be stopped only by
  // looking at the parentid in its params.
  const busy = vi.spyOn(helperWorld, 'isUpdating').mockImplementation((id) => id === 'hub')
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  onTestFinished(() => [busy, toast].forEach((spy) => spy.mockRestore()))
  const { sent } = aSplitHome(splitSwitch({ uiid: 4256, params: { parentid: 'hub' } }))
  // Asks for the channels of one device instead of the whole list, and takes outlet 0, which is
  // Television.
  const [channel] = SplitChannelStore.getSplitChannelThingList(ThingsStore.thingsList[0]!)
  render(<>{channel!.template.listItemTemplate.standaloneRowListItemComponent(channel!, {} as any)}</>)
  await act(async () => void fireEvent.click(screen.getByRole('switch', { name: 'Television' })))
  // Both halves matter: a press that is dropped without a toast fails, and so does one that shows
  // a toast but is sent all the same.
  expect([sent, toast.mock.calls.length]).toEqual([[], 1])
})

it('a channel’s card opens the page of its device', async () => {
  const { things } = aSplitHome(splitSwitch())
  const push = vi.fn()
  openThing({ push, navigate: push } as any, SplitChannelStore.splitChannelList[1]!)
  // push stands in for both push and navigate, so the test holds whichever of them is used. The
  // second argument must carry the device, not the channel.
  await vi.waitFor(() => expect(push.mock.lastCall?.[1].thing).toBe(things[0]))
})
