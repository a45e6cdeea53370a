import type { QXTouchableOpacityProps } from './QXTouchableOpacity'

/** Makes a button's area for presses larger in browsers. Here it renders nothing, as phones support `hitSlop` themselves. */
export const HitArea = (_: Pick<QXTouchableOpacityProps, 'hitSlop'>) => null
