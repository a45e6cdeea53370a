import {
  getCurrentLocationWithSelfDialog,
  isLocationRefused,
  isPlace,
  type Position,
} from '../../connectivity/region/location'
import { getCityListByKeyWord } from '../../connectivity/region/regionHttp'
import { LogUtil } from '../../core/log/LogUtil'

export interface Place {
  location: Position
  cityStr: string
}

interface Missing {
  /** The user has refused the permission, or location is switched off. */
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
    LogUtil.info('ownPlace ', 'no position ', (error as Error)?.message)
    const { isSysRequest = false } = error as { isSysRequest?: boolean }
    return { isRefused: isLocationRefused(error), isSysRequest }
  }
}
