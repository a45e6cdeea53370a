import { keepOrder } from '../../../things/kits/readings/format'
import { formatTarget, type Point } from '../programs/openPointPicker'
import { formatTime } from '../programs/ProgramPage'
import type { ProgramPoint } from './protocol'

export const toPoint = ({ start, target }: ProgramPoint): Point => ({
  hour: Math.floor(start / 100),
  minute: start % 100,
  target,
})
/** "06:30 21.0℃ · 22:00 17.0℃" */
export const describePoints = (points: readonly ProgramPoint[]): string =>
  [...points]
    .sort((a, b) => a.start - b.start)
    .map((point) => keepOrder(`${formatTime(toPoint(point))} ${formatTarget(point.target)}`))
    .join(' · ')
