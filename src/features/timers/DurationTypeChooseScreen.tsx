/*
 * Puts the two kinds of cycle, each with a name and a description, into the shared `Choices` page.
 * It keeps no state of its own: the route brings the type that is chosen so far, and `Choices`
 * gets the route's `_typeCallback` directly to report the choice.
 */
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { DurationType } from '../../things/timers/timerTypes'
import { Choices } from './Choices'

/** Chooses between one repeated action and two alternating ones. */
export default function DurationTypeChooseScreen({ navigation, route }: ScreenProps<'DurationTypeChooseScreen'>) {
  const { type, _typeCallback } = route.params
  return (
    <Choices<DurationType>
      navigation={navigation}
      title={I18n.t('DEVICE_TIMER_METHOD_TITLE')}
      options={[
        { value: DurationType.Repeat, name: I18n.t('REPEAT'), desc: I18n.t('TIMER_KIND_REPEAT_DESC') },
        {
          value: DurationType.Alternately,
          name: I18n.t('DEVICE_TIMER_METHOD_EXCHANGE'),
          desc: I18n.t('TIMER_KIND_EXCHANGE_DESC'),
        },
      ]}
      chosen={type}
      onChoose={_typeCallback}
    />
  )
}
