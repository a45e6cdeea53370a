import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { getCurrentLocationWithSelfDialog, isPlace, type Position } from '../../../connectivity/region/location'
import { getCityListByKeyWord } from '../../../connectivity/region/regionHttp'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { toText } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'

/** Latitude and longitude as the panel writes them; nothing for one that never had any. */
function readGeo(geo: unknown): Position | undefined {
  const [latitude = NaN, longitude = NaN] = toText(geo).split(',').map(Number.parseFloat)
  const position = { latitude, longitude }
  return Number.isFinite(latitude) && Number.isFinite(longitude) && isPlace(position) ? position : undefined
}
const getOwnPosition = (): Promise<Position | undefined> =>
  getCurrentLocationWithSelfDialog().then(
    (position) => (isPlace(position) ? position : undefined),
    () => undefined,
  )

const needsCity = (panel: Thing | undefined): panel is Thing => Boolean(panel && !panel.protocol.getReported('cityStr'))

/** A panel that stands in no city yet learns from its owner's phone where it is. Nobody waits for it. */
export async function miravoIndexSetGeo(panel: Thing): Promise<void> {
  if (!needsCity(panel)) return
  try {
    const position = (await getOwnPosition()) ?? readGeo(panel.protocol.getReported('geo'))
    if (!position) return
    const { adm2: cityStr } = await getCityListByKeyWord({ ...position, getCityStr: true })
    const now = findCurrent(panel) // another phone may have told it meanwhile
    if (!needsCity(now)) return
    const { error } = await OperatorUtils.handle(now, { geo: `${position.latitude},${position.longitude}`, cityStr })
    if (error) LogUtil.info('miravoIndexSetGeo ', error)
  } catch (error) {
    LogUtil.info('miravoIndexSetGeo ', nameFailure(error))
  }
}
