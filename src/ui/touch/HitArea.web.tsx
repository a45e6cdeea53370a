import { View } from 'react-native'
import type { QXTouchableOpacityProps } from './QXTouchableOpacity'

/** Supports `hitSlop` in browsers: a small control then takes touches from around it. */
export function HitArea({ hitSlop }: Pick<QXTouchableOpacityProps, 'hitSlop'>) {
  if (!hitSlop) return null
  const all = typeof hitSlop === 'number' ? hitSlop : 0
  const { top = all, bottom = all, left = all, right = all } = typeof hitSlop === 'number' ? {} : hitSlop
  return <View style={{ position: 'absolute', top: -top, bottom: -bottom, left: -left, right: -right }} />
}
