import { I18n } from '../../core/texts/I18n'
import { joinList } from '../../core/util/joinList'

const isGerman = (): boolean => I18n.getCurrentLang() === 'de' // German nouns begin with a capital letter
/** The text with a small first letter, except for abbreviations such as "PIR", and in German. */
const withSmallLetter = (text: string): string =>
  /^\p{Lu}\p{Ll}/u.test(text) && !isGerman() ? text.charAt(0).toLocaleLowerCase() + text.slice(1) : text

const isNumber = (state: string): boolean => /^\P{L}*\p{Nd}/u.test(state)
/** Names a part with its state: "Light off". The units of a number keep their capitals. */
export const sayPart = (name: string, state: string): string =>
  `${name} ${isNumber(state) ? state : state.toLocaleLowerCase()}`

/** Joins the states of a thing's parts for the line under its name: "Fan on, light off". */
export const joinStates = (states: readonly string[]): string =>
  joinList(states.map((state, index) => (index ? withSmallLetter(state) : state)))
