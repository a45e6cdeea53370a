import {
  getCurrentLocationWithSelfDialog,
  isLocationRefused,
  isPlace,
  type Position,
} from '../../connectivity/region/location'
import { getCityListByKeyWord } from '../../connectivity/region/regionHttp'
import { LogUtil } from '../../core/log/LogUtil'

/** A position with its name. */
export interface Place {
  location: Position
  cityStr: string
}

/** Why the phone's position wasn't found. */
interface Missing {
  /** The user has refused the permission, or location is switched off. */
  isRefused: boolean
  /** The phone has just asked the user for the permission. */
  isSysRequest: boolean
}

/** Finds the phone's position, with the name of the district ('adm2') or of the place itself. */
export async function findOwnPlace(nameBy: 'adm2' | 'name'): Promise<Place | Missing> {
  try {
    const location = await getCurrentLocationWithSelfDialog()
    const city = isPlace(location) ? await getCityListByKeyWord({ ...location, getCityStr: true }) : undefined
    const cityStr = city?.[nameBy] || city?.name
    // without an answer the place has no name, and can't be chosen
    return cityStr ? { location, cityStr } : { isRefused: false, isSysRequest: false }
  } catch (error) {
    LogUtil.info('ownPlace ', 'no position ', (error as Error)?.message)
    const { isSysRequest = false } = error as { isSysRequest?: boolean }
    return { isRefused: isLocationRefused(error), isSysRequest }
  }
}
