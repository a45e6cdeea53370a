import Svg, { Circle, Path, Rect } from 'react-native-svg'
import type { Drawing } from '../../../ui/touch/QXImage'

/** A remote and its lamp, drawn like `ui/icons`. */
export const LampRemoteIcon: Drawing = ({ size, color, strokeWidth = 2 }) => (
  <Svg
    width={size}
    height={size}
    viewBox="0 0 24 24"
    fill="none"
    stroke={color}
    strokeWidth={strokeWidth}
    strokeLinecap="round"
    strokeLinejoin="round"
  >
    <Rect x={2} y={3} width={7} height={18} rx={2} />
    <Circle cx={5.5} cy={7.5} r={0.4} />
    <Path d="M5.5 12v0M5.5 16v0" />
    <Path d="M19.1 14.4c.1-.7.5-1.2 1-1.8.7-.6 1.1-1.5 1.1-2.4a4.2 4.2 0 0 0-8.4 0c0 .7.1 1.5 1 2.4.5.5 1 1.1 1.1 1.8M15.4 18h3.2" />
  </Svg>
)
