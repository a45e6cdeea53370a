import { afterEach, expect, it } from 'vitest'
import { I18n } from '../../core/texts/I18n'
import { joinStates } from './joinStates'

afterEach(() => I18n.setLanguage('en'))

it.each([
  ['en', ['Fan off', 'Light off'], 'Fan off, light off'],
  ['en', ['On', 'LED 50%'], 'On, LED 50%'],
  ['de', ['Ventilator aus', 'Licht aus'], 'Ventilator aus, Licht aus'],
])('goes on in small letters where the language does (%s, %j)', (language, states, line) => {
  I18n.setLanguage(language)
  expect(joinStates(states)).toBe(line)
})
