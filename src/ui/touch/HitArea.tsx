import type { QXTouchableOpacityProps } from './QXTouchableOpacity'

/** Renders nothing: phones support `hitSlop` by themselves. */
export const HitArea = (_: Pick<QXTouchableOpacityProps, 'hitSlop'>) => null
