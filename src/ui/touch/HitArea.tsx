import type { QXTouchableOpacityProps } from './QXTouchableOpacity'

/** Phones widen the area of a touchable by themselves. */
export const HitArea = (_: Pick<QXTouchableOpacityProps, 'hitSlop'>) => null
