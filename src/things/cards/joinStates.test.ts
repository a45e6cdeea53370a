/*
 * Checks the wording of part states, joined or named singly, with the language reset after each
 * case.
 */
import { afterEach, expect, it } from 'vitest'
import { I18n } from '../../core/texts/I18n'
import { joinStates, sayPart } from './joinStates'

// The language is shared state: German would otherwise stay set for later cases.
afterEach(() => I18n.setLanguage('en'))

it.each([
  ['en', ['Fan off', 'Light off'], 'Fan off, light off'],
  ['en', ['On', 'LED 50%'], 'On, LED 50%'],
  ['de', ['Ventilator aus', 'Licht aus'], 'Ventilator aus, Licht aus'],
])('joins states in small letters if the language does so (%s, %j)', (language, states, line) => {
  I18n.setLanguage(language)
  expect(joinStates(states)).toBe(line)
})

// "-5°C" has a digit before any letter, so its C stays large.
it.each([
  ['Off', 'Heater off'],
  ['-5°C', 'Heater -5°C'],
])('names a part of a thing with its state, %s', (state, words) => expect(sayPart('Heater', state)).toBe(words))
