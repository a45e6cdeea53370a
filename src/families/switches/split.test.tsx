/*
 * Loads homes with a switch whose channels are split, and checks the channel things that come of
 * it: room and state, identity across loads, the command a press sends and the device a channel
 * opens. Each test loads its home through aSplitHome and only then reads SplitChannelStore, which
 * they all share.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, onTestFinished, test, vi } from 'vitest'
import { openThing } from '../../things/cards/openThing'
import { thingWorld } from '../../things/model/thingWorld'
import { prepareSplitChannels, SplitChannelStore } from '../../things/split/SplitChannelStore'
import { aHome } from './aHome'
import { start } from './start'

/**
 * Only outlet 1 has a state here. Outlet 0 has none and reads as off, hence false for Television
 * and true for Speakers in the first test.
 */
const split = (fields = {}) => ({
  uiid: 4,
  params: { switches: [{ outlet: 1, switch: 'on' }] },
  tags: {
    qx_channel_name: ['Television', 'Speakers'],
    channelSplit: { 0: { roomId: 'living' }, 1: { roomId: 'bed' } },
  },
  ...fields,
})
/**
 * Call it inside a running test, as onTestFinished needs one. The spy has to stand before aHome
 * loads the things.
 */
function aSplitHome(...items: Parameters<typeof aHome>) {
  const spy = vi.spyOn(thingWorld, 'prepareSplitChannels').mockImplementation(prepareSplitChannels)
  onTestFinished(() => spy.mockRestore())
  return aHome(...items)
}

it('shows each channel as a thing of its own, in its own room', () => {
  // The second device has the same uiid but no channelSplit tag, so the tag and not the type makes
  // the difference.
  const { things } = aSplitHome(split(), { uiid: 4 })
  expect(things.map((thing) => thing.isSplitChannelDevice)).toEqual([true, false])
  const channels = SplitChannelStore.splitChannelList
  expect(channels.map(({ name, family, protocol }) => [name, family.roomid, protocol['isOn']()])).toEqual([
    ['Television', 'living', false],
    ['Speakers', 'bed', true],
  ])
})

it('keeps a channel’s card in place when the home is loaded again, with what is new', () => {
  aSplitHome(split())
  const before = SplitChannelStore.splitChannelList
  const { things } = aSplitHome(split({ online: false }))
  const after = SplitChannelStore.splitChannelList
  // Compares by identity: equal copies would fail. An empty list would pass here, but the next
  // line would then throw on after[0].
  expect(after.every((channel, index) => channel === before[index])).toBe(true)
  expect([after[0]!.parentThing, after[0]!.online]).toEqual([things[0], false])
})

test('a press switches one channel and leaves the others alone', async () => {
  const { sent } = aSplitHome(split())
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
  // The command names outlet 0 alone; Speakers, on from the start, isn't repeated in it.
  expect(sent).toEqual([{ switches: [{ outlet: 0, switch: 'on' }] }])
  expect(screen.getAllByRole('switch').map((one) => one.getAttribute('aria-checked'))).toEqual(['true', 'true'])
})

it('opens the device that a channel belongs to', async () => {
  // start runs at once and registers the openers; the function it returns is what waits for the
  // end of the test.
  onTestFinished(start())
  const { things } = aSplitHome(split())
  const push = vi.fn()
  openThing({ push, navigate: push } as any, SplitChannelStore.splitChannelList[1]!)
  // Until push has been called, lastCall is undefined and the expectation fails, so waitFor tries
  // again.
  await vi.waitFor(() => expect(push.mock.lastCall?.[1].thing).toBe(things[0]))
})
