/*
 * Builds a page that offers a fixed list of words as choices, marks the one given in the route's
 * params and passes on the callback found there.
 */
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { Choices } from './Choices'

/**
 * The keys are the values of the choices, the entries their text keys.
 */
const names = { on: 'ON', off: 'OFF', stay: 'KEEP' } as const

/** A page that chooses what becomes of one channel. */
export const createActionChoice = (words: readonly (keyof typeof names)[]) =>
  function ActionChoice({ navigation, route }: ScreenProps<'ActionChooseScreen'>) {
    const { title = I18n.t('TIMER_ACTION'), dafaultValue, _actionSelectCallBack } = route.params
    return (
      <Choices
        navigation={navigation}
        title={title}
        options={words.map((value) => ({ value: value as string, name: I18n.t(names[value]) }))}
        chosen={dafaultValue}
        onChoose={_actionSelectCallBack}
      />
    )
  }
