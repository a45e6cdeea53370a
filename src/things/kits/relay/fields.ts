/** A relay's params: field, param name, and default. */
const ofDevice = {
  WORK_MODE: ['workMode', 2],
  INIT_SETTING: ['initSetting', 0],
  MOTOR_SW_REVERSE: ['motorSwReverse', 0],
  MOTOR_SW_MODE: ['motorSwMode', 0],
  CALIB_STATE: ['calibState', 0],
  OUTPUT_REVERSE: ['outputReverse', 0],
  MOTOR_TURN: ['motorTurn', 3],
  CURRENT_LOCATION: ['currLocation', undefined as unknown],
  LOCATION: ['location', 0],
  CALIBRATION: ['calibration', 0],
  SLED_BRIGHT: ['sledBright', 100],
} as const

/** The params of each of the two channels. Field and param name end in `_00` or `_01`. */
const ofChannel = {
  SW_MODE: ['swMode', 2],
  SW_REVERSE: ['swReverse', 0],
  OVER_LOAD: ['overload', {} as Record<string, unknown>],
  CURRENT: ['current', 0],
  VOLTAGE: ['voltage', 0],
  ACTPOW: ['actPow', 0],
  REACTPOW: ['reactPow', 0],
  APPARENTPOW: ['apparentPow', 0],
  START_TIME: ['startTime', ''],
  END_TIME: ['endTime', ''],
  ONE_KWH_DATA: ['oneKwhData', ''],
  KWH_HISTORIES: ['kwhHistories', ''],
} as const

/** The type of a field, from that of its default: `number` for 2. */
type Plain<V> = V extends number ? number : V extends string ? string : V
/** The fields of a relay's state object: those of the device, and those of both channels. */
export type RelayFields = { -readonly [F in keyof typeof ofDevice]: Plain<(typeof ofDevice)[F][1]> } & {
  -readonly [F in keyof typeof ofChannel as `${F}_00` | `${F}_01`]: Plain<(typeof ofChannel)[F][1]>
}

const rows = [
  ...Object.entries(ofDevice).map(([field, [param, value]]) => ({ field, param, value })),
  ...['_00', '_01'].flatMap((end) =>
    Object.entries(ofChannel).map(([field, [param, value]]) => ({ field: field + end, param: param + end, value })),
  ),
]

/** The fields of a relay before its first report. */
export const defaults = Object.fromEntries(rows.map(({ field, value }) => [field, value])) as RelayFields
/** The field in which each param is kept. */
export const fieldOf = new Map(rows.map(({ param, field }) => [param, field as keyof RelayFields]))
