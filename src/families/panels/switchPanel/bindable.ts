import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { LogUtil } from '../../../core/log/LogUtil'
import { isRecord, toList } from '../../../core/util/outside'
import { compareVersions } from '../../../things/firmware/compareVersions'

/** What a panel uses other devices for. */
export const BIND_TYPE = { BIND_THERMOSTAT: 'miravo-thermostat', BIND_WIDGET: 'miravo-resource' } as const
export type BindType = (typeof BIND_TYPE)[keyof typeof BIND_TYPE]

const switches = [1, 2, 3, 4, 5, 6, 7, 8, 9, 14, 15, 24, 27, 29, 30, 31, 32]
const newer = [138, 139, 140, 141, 160, 161, 162, 163, 1009, 1256, 7004]
/** The device types that each version of a panel's firmware has added. */
const since: Record<BindType, readonly (readonly [version: string, uiids: readonly number[]])[]> = {
  [BIND_TYPE.BIND_THERMOSTAT]: [
    ['1.0.0', [...switches, 77, 78, 81, 82, 83, 84, 107, 133]],
    ['1.1.0', newer],
    ['1.2.0', [182, 126, 165]],
  ],
  [BIND_TYPE.BIND_WIDGET]: [
    ['1.0.0', [...switches, 59, 77, 78, 81, 82, 83, 84, 103, 104, 107, 137]],
    ['1.0.1', [11, 151]],
    ['1.1.0', [135, 136, 145, 147, ...newer]],
    ['1.2.0', [182, 173, 44, 126, 165]],
  ],
}
/** From this firmware version on, the list comes from the cloud. */
const cloudListSince = '1.3.0'

/** The device types that a firmware version supports, as far as the app knows without the cloud. */
const listKnown = (kind: BindType, version: string): number[] =>
  since[kind].flatMap(([from, uiids], place) => (place === 0 || compareVersions(from, version) <= 0 ? uiids : []))

/** The device types that a panel with this firmware can switch, or show. */
export async function supportBindMiravo(kind: BindType, version: string): Promise<readonly number[]> {
  const known = listKnown(kind, version)
  if (!version || compareVersions(version, cloudListSince) < 0) return known
  try {
    const { error, data } = await ThingHttp.getSupportUiids({ type: kind, version })
    if (error || !Array.isArray(data?.uiids)) return known
    return toList<unknown>(data.uiids).map((one) => Number(isRecord(one) ? one['uiid'] : one))
  } catch (failure) {
    LogUtil.warn('ExchangeUnit ', (failure as { error?: number })?.error)
    return known
  }
}
