/*
 * Gives a panel that has reported no city a position and the city found for it, both in one
 * command. The phone's position comes first, the one that the panel reported earlier second;
 * without either, nothing is sent. A failed lookup or command only ends in the log, so callers can
 * start this without waiting.
 */
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { getCurrentLocationWithSelfDialog, isPlace, type Position } from '../../../connectivity/region/location'
import { getCityListByKeyWord } from '../../../connectivity/region/regionHttp'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { readGeo, writeGeo } from '../shared/geo'

/**
 * A failed request becomes undefined instead of a rejection; otherwise the fallback to the panel's
 * own `geo` would never be reached.
 */
const getPhonePosition = (): Promise<Position | undefined> =>
  getCurrentLocationWithSelfDialog().then(
    (position) => (isPlace(position) ? position : undefined),
    () => undefined,
  )

const needsCity = (panel: Thing | undefined): panel is Thing => Boolean(panel && !panel.protocol.getReported('cityStr'))

/** Sends a panel that has no city the position and the city of its owner's phone. Runs in the background. */
export async function miravoIndexSetGeo(panel: Thing): Promise<void> {
  if (!needsCity(panel)) return
  try {
    const position = (await getPhonePosition()) ?? readGeo(panel.protocol.getReported('geo'))
    if (!position) return
    const { adm2: cityStr } = await getCityListByKeyWord({ ...position, getCityStr: true })
    const now = findCurrent(panel) // another phone may have sent it a city meanwhile
    // Also stops if the panel can no longer be found, since `needsCity` is false for undefined.
    if (!needsCity(now)) return
    const { error } = await OperatorUtils.handle(now, { geo: writeGeo(position), cityStr })
    if (error) LogUtil.info('miravoIndexSetGeo ', error)
  } catch (error) {
    LogUtil.info('miravoIndexSetGeo ', nameFailure(error))
  }
}
