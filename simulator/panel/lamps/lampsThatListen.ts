import { type LampLooks, rgb, type Shining, white } from './lights'
import type { Params } from '../../world/types'

const party = ['#ff4d6d', '#ffd23f', '#3bceac', '#7a5cff']
/** The look of a lamp that reports nothing. It is off until the first command. */
function look({ switch: word, bright = 100, kind, r, g, b, warmth = 50, mode }: Params): Shining {
  const own = kind === 'color' ? rgb(r, g, b) : white(100 - warmth)
  return {
    isOn: word !== 'off' && (word === 'on' || Boolean(kind ?? mode)),
    strength: bright / 100,
    color: mode ? party : own,
  }
}
const looks: LampLooks = Object.fromEntries([123, 124, 125, 148, 164, 166, 183, 184].map((uiid) => [uiid, look]))
export default looks
