import {
  getCurrentLocationWithSelfDialog,
  isLocationRefused,
  isPlace,
  type Position,
} from '../../../connectivity/region/location'
import { getCityListByKeyWord } from '../../../connectivity/region/regionHttp'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'

export interface Place {
  location: Position
  cityStr: string
}

interface Missing {
  /** The user keeps the position back, or the phone doesn't look for it. */
  isRefused: boolean
  /** The system has asked just now. */
  isSysRequest: boolean
}

/** Where the phone is, named after the district or after the place itself. */
export async function findOwnPlace(nameBy: 'adm2' | 'name'): Promise<Place | Missing> {
  try {
    const location = await getCurrentLocationWithSelfDialog()
    if (!isPlace(location)) return { isRefused: false, isSysRequest: false }
    const city = await getCityListByKeyWord({ ...location, getCityStr: true })
    return { location, cityStr: city[nameBy] || city.name }
  } catch (error) {
    LogUtil.info('LocalPickerScreen ', 'no position ', (error as Error)?.message)
    const { isSysRequest = false } = error as { isSysRequest?: boolean }
    return { isRefused: isLocationRefused(error), isSysRequest }
  }
}

/** Lets the user choose a city; only one that stands somewhere is taken. */
export function chooseCity(navigation: ScreenNavigation, take: (place: Place) => void): void {
  navigation.navigate('LocalPickerScreen', {
    title: I18n.t('default_current_city'),
    onPressSubmit(place: Place, picker: ScreenNavigation) {
      if (!isPlace(place.location)) return ToastUtil.showToast(I18n.t('PLEASE_SELECT_A_CITY'))
      take(place)
      picker.goBack()
    },
  })
}
