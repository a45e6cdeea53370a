import { type LampLooks, rgb, type Light, white } from './lights'
import type { Params } from '../../world/types'

const partyColors = ['#ff4d6d', '#ffd23f', '#3bceac', '#7a5cff']
/** Computes the light of a lamp that only receives advertisements. It is off until the first command. */
function getLight({ switch: word, bright = 100, kind, r, g, b, warmth = 50, mode }: Params): Light {
  const own = kind === 'color' ? rgb(r, g, b) : white(100 - warmth)
  return {
    isOn: word !== 'off' && (word === 'on' || Boolean(kind ?? mode)),
    strength: bright / 100,
    color: mode ? partyColors : own,
  }
}
/** How the panel draws these lamps, by device type. */
const looks: LampLooks = Object.fromEntries([123, 124, 125, 148, 164, 166, 183, 184].map((uiid) => [uiid, getLight]))
export default looks
