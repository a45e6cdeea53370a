import { expect, test } from 'vitest'
import type { Params } from '../../templates/template'
import { guardChannels } from './guardChannels'

// Without these rules devices could burn: a motor with power in both directions, heating beside cooling.

const switches = (...words: string[]) => ({ switches: words.map((word, outlet) => ({ outlet, switch: word })) })
const configure = (...words: string[]) => ({ configure: words.map((word, outlet) => ({ outlet, startup: word })) })
const pair = [[0, 1]]

test.each<[string, 'switches' | 'motor' | 'meter', number[][], Params, Params | undefined]>([
  ['a motor has no channels to turn on', 'motor', [], switches('on'), undefined],
  ['a motor doesn’t start when the power returns', 'motor', [], configure('on', 'on'), undefined],
  ['a motor may rest then', 'motor', [], configure('off', 'off'), configure('off', 'off')],
  [
    'a motor moves, and keeps the rest of its command',
    'motor',
    [],
    { ...switches('on'), motorTurn: 1 },
    { motorTurn: 1 },
  ],
  ['two plain switches don’t obey a motor’s command', 'switches', [], { motorTurn: 1 }, undefined],
  ['nor going to a place', 'switches', [], { ...switches('on'), location: 40 }, switches('on')],
  ['what measures isn’t switched', 'meter', [], switches('on'), undefined],
  ['what is free goes on together', 'switches', [], switches('on', 'on'), switches('on', 'on')],
  ['of two that exclude each other the first goes on', 'switches', pair, switches('on', 'on'), switches('on', 'off')],
  ['the other goes off unasked', 'switches', pair, switches('on'), switches('on', 'off')],
  ['one that only stays as it is turns none off', 'switches', pair, configure('stay', 'on'), configure('off', 'on')],
  ['nor one that keeps', 'switches', pair, switches('keep', 'on'), switches('off', 'on')],
  ['all may go off', 'switches', pair, switches('off', 'off'), switches('off', 'off')],
])('%s', (_, work, groups, params, left) => expect(guardChannels(params, work, groups)).toEqual(left))
