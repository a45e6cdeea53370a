import type { QXTouchableOpacityProps } from './QXTouchableOpacity'

/** Draws nothing: phones support `hitSlop` by themselves. */
export const HitArea = (_: Pick<QXTouchableOpacityProps, 'hitSlop'>) => null
