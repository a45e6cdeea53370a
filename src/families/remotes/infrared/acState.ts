import {
  AC_KEY_MODE,
  AC_KEY_SPEED,
  AC_KEY_TEMP_D,
  AC_KEY_TEMP_U,
  AC_KEY_WIND_L,
  AC_KEY_WIND_U,
  AC_MODE_ARRAY,
  AC_SPEED_ARRAY,
  AC_WIND_L_ARRAY,
  AC_WIND_U_ARRAY,
  type AcStatus,
} from '../../../connectivity/infrared/InfraredConstants'

// Each press sends an air conditioner its whole state. The remote's table has a code for each state, under a key like
// `r_s2_24_u1_l0_p0`.

/** The state before anything was sent to the air conditioner. */
export const firstStatus: AcStatus = { POWER: false, TEMP: 26, MODE: 'a', SPEED: 's0', WIND_U: 'u0', WIND_L: 'l0' }

const [coldest, warmest] = [16, 30]
/** The values through which each button goes, one with each press. */
const steps = {
  [AC_KEY_MODE]: AC_MODE_ARRAY,
  [AC_KEY_SPEED]: AC_SPEED_ARRAY,
  [AC_KEY_WIND_U]: AC_WIND_U_ARRAY,
  [AC_KEY_WIND_L]: AC_WIND_L_ARRAY,
} as const

/** The state after presses on a button. Each button also turns the air conditioner on. */
export function pressAc(status: AcStatus, key: string, count = 1): AcStatus {
  const next = { ...status, POWER: true }
  if (key === AC_KEY_TEMP_D) next.TEMP = Math.max(coldest, status.TEMP - count)
  if (key === AC_KEY_TEMP_U) next.TEMP = Math.min(warmest, status.TEMP + count)
  if (key in steps) {
    const values: readonly string[] = steps[key as keyof typeof steps]
    const place = values.indexOf(status[key as 'MODE']) + count // after an unknown value comes the first
    Object.assign(next, { [key]: values[place % values.length] })
  }
  // the fan mode has no automatic speed
  return next.MODE === 'w' && next.SPEED === 's0' ? { ...next, SPEED: 's1' } : next
}

/** Whether a temperature can be set: the modes "automatic" and "drying" choose it themselves. */
export const hasTemperature = ({ MODE }: AcStatus): boolean => MODE !== 'a' && MODE !== 'd'

/** The key under which the remote's table has the code for this state. */
export function toAcKey(status: AcStatus): string {
  const { MODE, SPEED, TEMP, WIND_U, WIND_L } = status
  const speed = MODE === 'd' ? 's1' : SPEED
  const temperature = hasTemperature(status) ? Math.round(TEMP) : ''
  return `${MODE}_${speed}_${temperature}_${WIND_U}_${WIND_L}_p0`
}
