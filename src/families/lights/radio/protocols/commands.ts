/** The values that commands can contain, in the lamp's units. */
export interface CommandValues {
  bright: number
  /** White from warm (0) to cold, and the other way round. */
  colorTemperature: number
  colorTemp: number
  r: number
  g: number
  b: number
  /** One of the lamp's six presets. */
  scene: number
  /** For how long the lamp gets brighter when it is turned on, and darker when it is turned off. */
  slowStartTime: number
  slowCloseTime: number
  /** How long the lamp waits before it turns on or off. */
  setDelayOn: number
  setDelayOff: number
  /** Sent with on and off. */
  delay: number
}
type Byte = number | keyof CommandValues
/** The command's number and up to six bytes; the rest are zeros. */
export type CommandRow = readonly [command: number, ...bytes: Byte[]]
/** Commands by their names. */
export type CommandTable<Name extends string = string> = Readonly<Record<Name, CommandRow>>

/** A command as it goes into a frame. */
export interface Command {
  cmd: number
  param: number[]
}
const length = 6
const toByte = (value: number): number => Math.min(255, Math.max(0, Math.round(value)))

/** Puts the values into a command. */
export function fillCommand([cmd, ...bytes]: CommandRow, values: CommandValues): Command {
  const known = bytes.map((byte) => toByte(typeof byte === 'number' ? byte : values[byte]))
  return { cmd, param: [...known, ...Array<number>(length - known.length).fill(0)] }
}
