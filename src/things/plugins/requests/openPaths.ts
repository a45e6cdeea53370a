import { getHttpContext } from '../../../connectivity/http/context'
import { V1ApiPaths, type V2Path, V2ApiPaths } from '../../../connectivity/http/paths'

// The cloud's paths that plug-ins may use: about a device, its group, its history, and the people it is shared with.

const ofDevice: readonly V2Path[] = ['UPDATE_DEVICE_STATUS', 'CHANGE_STATE', 'DEVICE_TIMER', 'DEVICE_TIMER_ENABLE']
const changingPaths: readonly V2Path[] = ['UPDATE_DEVICE_INFO', 'DEVICE_TAGS', 'DEVICE_SETTINGS', 'SHARE_DEVICE']
const ofGroup: readonly V2Path[] = ['GROUP_ADD', 'GROUP_DELETE', 'DEVICE_GROUP_UPDATE']
const history: readonly V2Path[] = [
  'GET_DEVICE_HISTORY',
  'SENSOR_HISTORY',
  'ALARM_LIST',
  'DEVICE_ALARM_HISTORY',
  'OPERATE_HISTORY',
  'GET_DEVICE_TEMP_HUM_HISTORY',
  'DEVICE_USAGE',
]
const information: readonly V2Path[] = ['THING', 'DEVICE_OTA_QUERY', 'USER_MANUAL', 'GET_DEVICE_SUPPORT_ICONTYPE']
const ofFirstVersion: readonly (keyof typeof V1ApiPaths)[] = [
  'TAGS_SUFFIX',
  'DEVICE_NOTIFY_SETTINGS_SUFFIX',
  'QUERY_DEVICE_OPERATE_HISTORY_SUFFIX',
  'DELETE_DEVICE_HISTORY',
  'QUERY_RFBRIDGE_ALARM_HISTORY_SUFFIX',
  'DEVICE_OTA_QUERY_SUFFIX',
]
const paths: readonly string[] = [
  ...[...ofDevice, ...changingPaths, ...ofGroup, ...history, ...information, 'DEVICE' as const].map(
    (key) => V2ApiPaths[key],
  ),
  ...ofFirstVersion.map((key) => V1ApiPaths[key]),
]

/** Paths whose param `id` is that of a device or a group. */
const pathsWithThingId = (
  ['UPDATE_DEVICE_STATUS', 'CHANGE_STATE', 'GROUP_DELETE', 'DEVICE_GROUP_UPDATE', 'THING', 'USER_MANUAL'] as const
).map((key): string => V2ApiPaths[key])

/** The path of an address of the cloud, if plug-ins may use it. */
export function findOpenPath({ origin, pathname }: URL, method: string): string | undefined {
  const bases = Object.values(getHttpContext().config).filter((base) => /^https?:/.test(base))
  const own = bases.map((base) => new URL(base)).filter((base) => base.origin === origin)
  const found = paths.find((path) => own.some((base) => base.pathname.replace(/\/$/, '') + path === pathname))
  // "POST" asks for single devices, while "GET" would list all devices of the home
  return found === V2ApiPaths.THING && method !== 'POST' ? undefined : found
}

/** Paths that only read, also with "POST". */
const readingPaths: readonly string[] = [
  ...(['THING', 'DEVICE_OTA_QUERY', 'USER_MANUAL'] as const).map((key) => V2ApiPaths[key]),
  V1ApiPaths.QUERY_DEVICE_OPERATE_HISTORY_SUFFIX,
  V1ApiPaths.QUERY_RFBRIDGE_ALARM_HISTORY_SUFFIX,
  V1ApiPaths.DEVICE_OTA_QUERY_SUFFIX,
]
const commands = ofDevice.map((key) => V2ApiPaths[key])

/** Whether a request changes nothing. */
export const isReading = (method: string, path: string): boolean =>
  readingPaths.includes(path) || (method === 'GET' && path !== V1ApiPaths.DELETE_DEVICE_HISTORY)
/** Whether requests to this path contain commands for a device. */
export const carriesCommands = (path: string): boolean => commands.includes(path)
/** Whether the param `id` of this path is that of a device or a group. */
export const takesThingId = (path: string): boolean => pathsWithThingId.includes(path)
