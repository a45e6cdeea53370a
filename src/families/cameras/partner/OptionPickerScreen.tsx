/*
 * Lets the user pick one option on a wheel and hands its index to the caller's `onSubmitData` when
 * the page saves its draft.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { Group } from '../../../ui/page/Group'
import { Wheels } from '../../../ui/pickers/Wheels'

/** Chooses one of several options on a wheel. */
export default function OptionPickerScreen({ navigation, route }: ScreenProps<'OptionPickerScreen'>) {
  const { title = '', options, defaultIndex = 0, extra, onSubmitData } = route.params
  // An index into `options`. Turning the wheel back to `defaultIndex` makes the draft count as
  // unchanged again.
  const [chosen, setChosen] = useState(defaultIndex)
  const save = () => {
    onSubmitData(options, extra, chosen)
    return true
  }
  return (
    <Page navigation={navigation} title={title} draft={{ isChanged: chosen !== defaultIndex, save }}>
      <Group>
        <Wheels
          list={[options]}
          value={[defaultIndex]}
          accessibilityLabel={title || I18n.t('Save')}
          onChange={(_, index) => setChosen(index)}
        />
      </Group>
    </Page>
  )
}
