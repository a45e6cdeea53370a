/*
 * Checks how devices with one or several channels keep what they report, and which params their
 * toggles, timers and scenes send. Cases for the state create a device with `aSwitch`, feed
 * reports through `updateParams` and read the result from its protocol. Cases for timers and
 * scenes read a stored record, change it where needed, and compare what goes back out. The last
 * two render pickers and press their radio buttons, so they also cover the path from a press to
 * the operation's value.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, test, vi } from 'vitest'
import { VERIFY_CODE } from '../../scenes/sceneContract'
import { aSwitch } from '../aSwitch'
import { ChannelSwitchOperation } from './ChannelSwitchOperation'
import { MULTIPLE_CHANNEL_PROTOCOL } from './MULTIPLE_CHANNEL_PROTOCOL'
import { MultiChannelSwitchTask } from './MultiChannelSwitchTask'
import { channelTimers } from '../timers'
import { MultiChannelTimerOperation } from './MultiChannelTimerOperation'
import { NewChannelSwitchOperation } from './NewChannelSwitchOperation'
import type { Channel } from './records'
import { SelectSwitchesOperation } from './SelectSwitchesOperation'
import { OnOffSceneOperation } from './OnOffSceneOperation'
import { SINGLE_CHANNEL_PROTOCOL } from './SINGLE_CHANNEL_PROTOCOL'

/**
 * The position of a word becomes its channel, so `channels('on', 'off')` means channel 0 on and
 * channel 1 off. A list made this way can't skip a channel; cases that need a gap write their
 * entries out.
 */
const channels = (...words: string[]): Channel[] => words.map((word, outlet) => ({ outlet, switch: word }))
/**
 * Takes params rather than a list, so a command can be passed in as it is. Without `switches` the
 * result is undefined, which keeps a missing list apart from an empty one.
 */
const describeChannels = ({ switches }: { switches?: Channel[] }) =>
  switches?.map(({ outlet, switch: word }) => `${outlet} ${word}`)

test('an update changes only the channels that it names', () => {
  const { protocol } = aSwitch(MULTIPLE_CHANNEL_PROTOCOL, 3, { switches: channels('on', 'off', 'off') })
  // The text '2' must count as channel 2. The entry 'x' has to be dropped: if it were read as 0,
  // channel 0 would go off and the first value expected below would be false.
  protocol.updateParams({
    switches: [
      { outlet: '2', switch: 'on' },
      { outlet: 'x', switch: 'off' }, // not the first one
    ],
    pulses: [{ outlet: 0, pulse: 'on', width: 0 }],
    brand: 'x',
  })
  protocol.updateParams({ switches: null, pulses: {}, locks: 'none' }) // no lists: nothing that could be shown
  // Read after both updates, so these values also prove that null, an object and a text in place
  // of lists have erased nothing.
  expect(protocol.indexOnSwitches(3)).toEqual([true, false, true])
  // A reported width of 0 comes back as 500 milliseconds, while the rest of the entry stays as
  // reported.
  expect(protocol.pulses).toEqual([{ outlet: 0, pulse: 'on', width: 500 }])
  expect(protocol.params['brand']).toBe('x')
  // Channels 0 and 2 are on and channel 1 is off: `isOn` doesn't need all of them to be on.
  // `isAllOff` judges the list that it is given.
  expect([protocol.isOn(), protocol.isAllOff(protocol.indexOnSwitches(3), 3)]).toEqual([true, false])
})

// Each row holds a group, the states before, the channel to flip and the entries that the command
// must have. With channels 0 and 1 in an enabled group and 0 on, flipping 1 sends "0 off" and "1
// on"; channel 2 is outside the group and isn't named. Going off never needs the others, so that
// sends one entry.
test.each([
  ['alone without a group', undefined, ['off', 'off', 'on'], 1, ['1 on']],
  ['alone in a group that is not in force', { enabled: false, outlets: [0, 1] }, ['off', 'off', 'on'], 0, ['0 on']],
  [
    'and turns the others of its group off',
    { enabled: true, outlets: [0, 1] },
    ['on', 'off', 'on'],
    1,
    ['0 off', '1 on'],
  ],
  ['off alone in its group', { enabled: true, outlets: [0, 1] }, ['on', 'off', 'on'], 0, ['0 off']],
  ['beside a group without channels', { enabled: true }, ['on', 'off', 'on'], 0, ['0 off']],
  ['beside a group', { enabled: true, outlets: [0, 1] }, ['on', 'off', 'on'], 2, ['2 off']],
])('a channel flips %s', (_, group, words, index, sent) => {
  // With `lock` at 0 there is no lock over all channels, so the group alone decides. In the row
  // without a group, `locks` is undefined instead of a list.
  const { protocol } = aSwitch(MULTIPLE_CHANNEL_PROTOCOL, 3, {
    switches: channels(...words),
    lock: 0,
    locks: group && [group],
  })
  expect(describeChannels(protocol.toggleIndex(index))?.slice(0, 3)).toEqual(sent)
  // `toggleIndex` only builds a command. The stored states must stay as they were, since they
  // follow what the device reports.
  expect(protocol.indexOnSwitches(3)).toEqual(words.map((word) => word === 'on'))
})

test('a lock reported later keeps the groups that were reported before', () => {
  const { protocol } = aSwitch(MULTIPLE_CHANNEL_PROTOCOL, 2, { locks: [{ enabled: true, outlets: [0, 1] }] })
  // Names `lock` alone. The groups from the first report must survive it, and the locked channels
  // 0 and 1 are still derived from them.
  protocol.updateParams({ lock: 1 })
  expect(protocol.lockObject).toMatchObject({ lock: 1, hasEnableLock: true, hasLockedChannels: [0, 1] })
})

test('a device with one channel has single values', () => {
  // `startup` arrives as a single word, and `updateParam` turns it into a list with one entry for
  // channel 0. `toggle` is given the present state, not the wanted one, so `toggle(true)` answers
  // with 'off'.
  const { protocol } = aSwitch(SINGLE_CHANNEL_PROTOCOL, 1, { switch: 'on', startup: 'stay' })
  expect([protocol.isOn(), protocol.toggle(true), protocol.powerOnOffParams[0]]).toEqual([
    true,
    { switch: 'off' },
    { outlet: 0, startup: 'stay' },
  ])
  protocol.updateParams({ switch: 'off' })
  expect(protocol.isOn()).toBe(false)
})

test('timers store their channel in the device’s format', () => {
  // This format keeps the channel as a number beside the word, and turning the operation on must
  // not lose that number.
  const byNumber = ChannelSwitchOperation.parse({ switch: 'off', outlet: 2 }, 4)
  byNumber.turnOn(byNumber)
  expect(byNumber.toTimerDo(byNumber)).toEqual({ switch: 'on', outlet: 2 })
  // Here the key carries the channel and the value is a boolean: `switch_01: false` is read as
  // channel 1 and 'off', then written back under the same key.
  const byKey = NewChannelSwitchOperation.parse({ switch_01: false }, 3)
  expect([byKey.outlet, byKey.switch, byKey.toTimerDo(byKey)]).toEqual([1, 'off', { switch_01: false }])
  // With a size of 1 the key is plain `switch`, without a number, but the value is still a
  // boolean.
  const only = NewChannelSwitchOperation.parse({ switch: true }, 1)
  expect(only.toTimerDo(only)).toEqual({ switch: true })

  // A channel that stays as it is gets left out of the stored action. If all of them stay, the
  // timer would do nothing, so `valid` refuses it.
  const several = MultiChannelTimerOperation.parse({ switches: channels('stay', 'on') })
  expect(describeChannels(several.toTimerDo())).toEqual(['1 on'])
  expect([several.valid({ switches: channels('stay') }), several.valid(several)]).toEqual([false, true])
})

test('one timer sets several channels, also when another client has stored it in another format', () => {
  const { thing } = aSwitch(MULTIPLE_CHANNEL_PROTOCOL, 3)
  const { operation: parse, listItemDescription: describe, startOperation } = channelTimers
  const stored = { switches: channels('on', 'off') }
  // Only channels named in the record are described: Shelf is missing from the first text because
  // the record doesn't mention channel 2.
  expect([describe!(stored, thing), describe!({ switch: 'off', outlet: 2 }, thing)]).toEqual([
    'Lamp on, Fan off',
    'Shelf off',
  ])
  // The record names channels 0 and 1, but the parsed operation has an entry for channel 2 as
  // well. Without it, the next line would have nothing to change.
  const several = parse!(stored, thing)
  several.switches![2]!.switch = 'on'
  expect(describeChannels(several.toTimerDo(several))).toEqual(['0 on', '1 off', '2 on'])
  // A record for a single channel keeps its own format and isn't rewritten as a list.
  const one = parse!({ switch: 'off', outlet: 1 }, thing)
  expect(one.toTimerDo(one)).toEqual({ switch: 'off', outlet: 1 })
  // A cycle works on one channel, which is taken from the list's entry: its `outlet` is 2,
  // whatever its position.
  const cycle = startOperation!({ switches: [{ outlet: 2, switch: 'on' }] }, thing)
  expect([cycle.outlet, cycle.isOn]).toEqual([2, true])
})

it('a scene’s action for channels is described, checked and sent', () => {
  const { thing: device } = aSwitch(MULTIPLE_CHANNEL_PROTOCOL, 3)
  // The value 'on' is no list of channels, so the task starts with "keep" for each of the three.
  const task = new MultiChannelSwitchTask({ key: 'switches', value: 'on', device })
  expect(describeChannels({ switches: task.value })).toEqual(['0 keep', '1 keep', '2 keep'])
  // A task that changes nothing is refused. The pattern asks for some text in the message, not for
  // a certain wording.
  expect(task.verify()).toMatchObject({ error: VERIFY_CODE.ALL_CHANNEL_IS_KEEP, msg: expect.stringMatching(/\w/) })
  // "keep" shows up in the description as "no change", but is left out of what is sent.
  task.value = channels('on', 'keep', 'flip')
  expect(task.getDesc()).toBe('Lamp on, Fan no change, Shelf toggle')
  expect(describeChannels(task.getSendOperationParams())).toEqual(['0 on', '2 flip'])
  expect(task.verify().error).toBe(VERIFY_CODE.SUCCESS)
})

it('reads a stored condition', () => {
  const { thing: device } = aSwitch(MULTIPLE_CHANNEL_PROTOCOL, 3)
  const value = [
    { outlet: 1, switch: 'on' },
    { outlet: 2, switch: 'off' },
  ]
  const text = new SelectSwitchesOperation({ key: 'switches', value, device }).getServerStr()
  // The index in the text is the channel's number, not its position in `value`, which starts at
  // channel 1.
  expect(text).toBe("update.params.switches[1].switch=='on'&&update.params.switches[2].switch=='off'")
  const [condition] = SelectSwitchesOperation.createWithString(text, device)
  expect([condition!.value, condition!.disable]).toEqual([value, false])
  // Text about something other than channels still gives an operation, but a disabled one.
  expect(SelectSwitchesOperation.createWithString('update.params.power>100', device)[0]!.disable).toBe(true)
})

it('the only choice of a device can be changed, but not removed', () => {
  const { thing: device } = aSwitch(SINGLE_CHANNEL_PROTOCOL, 1)
  const task = new OnOffSceneOperation({ key: 'switch', device })
  render(task.renderTaskPicker())
  fireEvent.click(screen.getByRole('radio', { name: 'On' }))
  // The device offers no second choice, so the task has to remain enabled after the press.
  expect([task.value, task.disable]).toEqual(['on', false])
})

it('the user chooses a state for each channel', () => {
  const { thing: device } = aSwitch(MULTIPLE_CHANNEL_PROTOCOL, 2)
  // A radio's accessible name joins the channel and the choice, as in "Fan, Toggle", which tells
  // apart equal choices of different channels.
  const press = (name: string) => fireEvent.click(screen.getByRole('radio', { name }))
  const onChange = vi.fn()
  const task = new MultiChannelSwitchTask({ key: 'switches', device, otherProps: { supportFlip: () => true } })
  const { unmount } = render(task.renderTaskPicker(onChange))
  press('Fan, Toggle')
  expect(describeChannels({ switches: task.value })).toEqual(['0 keep', '1 flip'])
  // The first picker has to go before the second is rendered: its "No change" radios would
  // otherwise be found by the query below.
  unmount()

  const condition = new SelectSwitchesOperation({ key: 'switches', device })
  render(condition.renderConditionPicker(onChange))
  expect(screen.queryByRole('radio', { name: /No change/ })).toBeNull()
  // The second press on the same state takes the channel out again. That leaves an empty list,
  // which disables the condition, and `onChange` gets the key, the value and the disabled flag in
  // this order.
  press('Lamp, On')
  press('Lamp, On')
  expect([condition.value, condition.disable, onChange.mock.lastCall]).toEqual([[], true, ['switches', [], true]])
})
