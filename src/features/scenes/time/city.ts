/*
 * Opens the city picker and passes the chosen place on before closing it; a place without
 * coordinates brings up a toast instead, and the picker stays open for another choice.
 */
import { isPlace } from '../../../connectivity/region/location'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Place } from '../../../things/places/ownPlace'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Lets the user choose a city; one without coordinates is refused. */
export function chooseCity(navigation: ScreenNavigation, onChosen: (place: Place) => void): void {
  navigation.navigate('LocalPickerScreen', {
    title: I18n.t('default_current_city'),
    onPressSubmit(place: Place, picker: ScreenNavigation) {
      if (!isPlace(place.location)) return toast('PLEASE_SELECT_A_CITY')
      onChosen(place)
      picker.goBack()
    },
  })
}
