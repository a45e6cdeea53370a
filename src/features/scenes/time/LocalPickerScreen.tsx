/*
 * Shows a list of cities and hands the chosen one, with this screen's own navigation, to the
 * caller, which decides whether to go back.
 */
import type { ScreenProps } from '../../../core/module'
import { CityPicker } from '../../../things/places/CityPicker'
import { Page } from '../../../ui/page/Page'

/** Chooses the city whose sunrise and sunset are used. */
export default function LocalPickerScreen({ navigation, route }: ScreenProps<'LocalPickerScreen'>) {
  const { title, onPressSubmit } = route.params
  return (
    <Page {...{ navigation, title }}>
      <CityPicker onChoose={(place) => onPressSubmit(place, navigation)} />
    </Page>
  )
}
