/*
 * Checks which part of a command `guardChannels` lets through, depending on the device's work and
 * on the channels that exclude each other. A table supplies the work, the groups, the command and
 * what must be left of it, and one assertion compares them. Undefined as the last value means that
 * nothing remains to be sent.
 */
import { expect, test } from 'vitest'
import type { Params } from '../../templates/template'
import { guardChannels } from './guardChannels'

// Without these rules devices could burn: a motor with power in both directions, heating beside cooling.

const switches = (...words: string[]) => ({ switches: words.map((word, outlet) => ({ outlet, switch: word })) })
/**
 * The same shape for the state after a power cut: the position is the channel, and the word goes
 * into `startup`.
 */
const configure = (...words: string[]) => ({ configure: words.map((word, outlet) => ({ outlet, startup: word })) })
/**
 * One group, in which channels 0 and 1 exclude each other.
 */
const pair = [[0, 1]]

// With `pair`, `switches('on')` names channel 0 alone, yet an entry that turns channel 1 off must
// be added. For 'keep' and 'on', the first channel isn't going on, so channel 1 wins and channel 0
// changes from 'keep' to 'off'. The motor rows show the difference between removing one key and
// losing the whole command.
test.each<[string, 'switches' | 'motor' | 'meter', number[][], Params, Params | undefined]>([
  ['a motor has no channels to turn on', 'motor', [], switches('on'), undefined],
  ['a motor doesn’t start when the power returns', 'motor', [], configure('on', 'on'), undefined],
  ['a motor may be set to stay off then', 'motor', [], configure('off', 'off'), configure('off', 'off')],
  [
    'a motor moves, and keeps the rest of its command',
    'motor',
    [],
    { ...switches('on'), motorTurn: 1 },
    { motorTurn: 1 },
  ],
  ['a relay with two switches ignores commands for a motor', 'switches', [], { motorTurn: 1 }, undefined],
  [
    'it ignores a position, but not the rest of the command',
    'switches',
    [],
    { ...switches('on'), location: 40 },
    switches('on'),
  ],
  ['the channels of a meter aren’t switched', 'meter', [], switches('on'), undefined],
  ['channels that don’t exclude each other go on together', 'switches', [], switches('on', 'on'), switches('on', 'on')],
  [
    'of two channels that exclude each other the first goes on',
    'switches',
    pair,
    switches('on', 'on'),
    switches('on', 'off'),
  ],
  [
    'a channel that goes on turns off the one that it excludes',
    'switches',
    pair,
    switches('on'),
    switches('on', 'off'),
  ],
  [
    'of “stay” and “on” after a power cut, “on” counts',
    'switches',
    pair,
    configure('stay', 'on'),
    configure('off', 'on'),
  ],
  ['of “keep” and “on”, “on” counts', 'switches', pair, switches('keep', 'on'), switches('off', 'on')],
  ['both channels may go off', 'switches', pair, switches('off', 'off'), switches('off', 'off')],
])('%s', (_, work, groups, params, left) => expect(guardChannels(params, work, groups)).toEqual(left))
