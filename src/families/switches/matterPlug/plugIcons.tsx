import { Circle, G } from 'react-native-svg'
import { paint, Plate } from '../../../things/templates/pictures/paint'
import type { Picture } from '../../../things/templates/template'

/** Where one to four sockets sit on a field of 300 by 300, and their share of the usual size. */
const layouts = [
  [[150, 150, 1.35]],
  [85, 215].map((x) => [x, 150, 0.8] as const),
  [
    [85, 90, 0.75],
    [215, 90, 0.75],
    [150, 212, 0.75],
  ],
  [85, 215].flatMap((y) => [85, 215].map((x) => [x, y, 0.78] as const)),
] as const satisfies readonly (readonly (readonly [number, number, number])[])[]

const icons = layouts.map((places) =>
  paint((tones) => (
    <>
      <Plate tones={tones} round={12} />
      {places.map(([x, y, scale]) => {
        const [left, top, r] = [5 + x / 8, 5 + y / 8, 9.5 * scale]
        return (
          <G key={`${x} ${y}`}>
            <Circle cx={left} cy={top} r={r} fill={tones.shade} />
            {[-0.38, 0.38].map((side) => (
              <Circle key={side} cx={left + r * side} cy={top} r={r * 0.2} fill={tones.ink} />
            ))}
          </G>
        )
      })}
    </>
  )),
)

/** Draws four sockets at most, and none before the device has reported them. */
export const getPlugIcon = (sockets: number): Picture | undefined => icons[Math.min(sockets, icons.length) - 1]
