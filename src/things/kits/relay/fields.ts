/** A relay's params: field, param name, and default. */
const ofDevice = {
  /** What the relay works as, see `WorkMode`. */
  WORK_MODE: ['workMode', 2],
  /** 1 once the user has set up what is connected. */
  INIT_SETTING: ['initSetting', 0],
  /** 1 if the wall switch for the motor is connected the other way round. */
  MOTOR_SW_REVERSE: ['motorSwReverse', 0],
  /** The kind of wall switch for the motor; 0 until the user has chosen one. */
  MOTOR_SW_MODE: ['motorSwMode', 0],
  /** Whether the motor knows its end positions. */
  CALIB_STATE: ['calibState', 0],
  /** 1 if the motor itself is connected the other way round. */
  OUTPUT_REVERSE: ['outputReverse', 0],
  /** The last command to the motor: 1 opens, 0 stops, 2 closes. */
  MOTOR_TURN: ['motorTurn', 3],
  /** Where the motor is, in percent. */
  CURRENT_LOCATION: ['currLocation', undefined as unknown],
  /** Where the motor was sent, in percent. */
  LOCATION: ['location', 0],
  /** Sent as 1 to let the motor find its end positions. */
  CALIBRATION: ['calibration', 0],
  /** The brightness of the relay's own indicator lamp, in percent. */
  SLED_BRIGHT: ['sledBright', 100],
} as const

/** The params of each of the two channels. Field and param name end in `_00` or `_01`. */
const ofChannel = {
  /** The kind of wall switch at the channel. */
  SW_MODE: ['swMode', 2],
  /** 1 if that wall switch works the other way round. */
  SW_REVERSE: ['swReverse', 0],
  /** The limits of power, current and voltage at which the channel switches off. */
  OVER_LOAD: ['overload', {} as Record<string, unknown>],
  // readings are undefined until the relay reports them, as 0 would look measured
  CURRENT: ['current', undefined as unknown],
  VOLTAGE: ['voltage', undefined as unknown],
  // active, reactive and apparent power
  ACTPOW: ['actPow', undefined as unknown],
  REACTPOW: ['reactPow', undefined as unknown],
  APPARENTPOW: ['apparentPow', undefined as unknown],
  /** From when to when the user has measured the consumption. */
  START_TIME: ['startTime', ''],
  END_TIME: ['endTime', ''],
  /** The consumption in that time, in kWh. */
  ONE_KWH_DATA: ['oneKwhData', ''],
  /** The consumption of each day, today first. */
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
