import type { ScreenNavigation } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { AutoMode } from './AutoMode'

type HandleRule = (autoMode: AutoMode, navigation: ScreenNavigation) => unknown
/** Params of an editor for one rule. The page that opened it saves the rule, then closes the editor. */
export interface EntryParams {
  thing: Thing
  /** Days of the week, 0 is Sunday. */
  days?: readonly number[]
  /** "any" is all day. */
  type?: string
  startAt?: string
  endAt?: string
  onSubmitAutoControl: HandleRule
  onPressDelete?: HandleRule
}
