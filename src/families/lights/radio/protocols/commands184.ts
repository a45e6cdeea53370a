import type { CommandTable } from './commands'
import { commands183 } from './commands183'

/** The commands of lamps of type 184, which have colours. */
export const commands184 = {
  ...commands183,
  COLOR: [18, 3, 0, 0, 'r', 'g', 'b'],
  BRIGHTNESS_COLOR: [18, 4, 'bright', 0, 'r', 'g', 'b'],
} as const satisfies CommandTable

type Command184 = keyof typeof commands184
/** The names of the commands, for pages and scenes. */
export const PARAMS_TYPE = Object.fromEntries(Object.keys(commands184).map((name) => [name, name])) as {
  [N in Command184]: N
}
