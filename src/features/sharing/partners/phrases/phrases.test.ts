/*
 * Checks fill and readWelcome against tables of lines, both whole and broken. The results of fill
 * are joined to one text first, so its table proves what is said but not which pieces are marked
 * as names.
 */
import { expect, test } from 'vitest'
import { fill, readWelcome } from './fill'

const context = { device: { name: 'Lights', outlet: [{ name: 'Reading' }, { name: 'Film' }] } }
const say = (sentence: string) =>
  fill(sentence, context)
    .map(({ text }) => text)
    .join('')

// The last row gives nothing for three reasons: constructor is inherited and not the object's own,
// alert(1) is looked up as one odd name and never called, and outlet is a list, not a text or
// number.
test.each([
  ['Turn on ${device.outlet[1].name} in ${device.name}', 'Turn on Film in Lights'],
  ['Turn on the lamp for $5', 'Turn on the lamp for $5'],
  ['${device.outlet[7].name}?', '?'],
  ['${device.constructor.name}${alert(1)}${device.outlet}', ''],
])('%s', (sentence, spoken) => expect(say(sentence)).toBe(spoken))

// In the third row no > follows, so the colour stays empty and the line is given back whole.
test.each([
  ['Say <blue>Alexa</blue> first', [{ text: 'Say ' }, { text: 'Alexa', color: 'blue' }, { text: ' first' }]],
  ['<#2DADFE>Hey</#2DADFE>', [{ text: 'Hey', color: '#2DADFE' }]],
  ['Just <talk', [{ text: 'Just <talk' }]],
  ['No tag', [{ text: 'No tag' }]],
])('the colours in the welcome text %s are read', (line, parts) => expect(readWelcome(line)).toEqual(parts))
