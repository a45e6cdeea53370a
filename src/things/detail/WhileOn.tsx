import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { pale } from '../../core/look/surfaces'

interface Props {
  /** Or a finger still lies on what stands here. Absent for a device that never tells: all of it can be used. */
  isOn?: boolean
  /** They can't be seen at all until then, but keep their place. */
  isEmpty?: boolean
  children: ReactNode
}

/** What can be set only while the device is on. It stays in its place, greyed, so that nothing moves when it goes on. */
export function WhileOn({ isOn = true, isEmpty, children }: Props) {
  const styles = whileOnStyles.use()
  return (
    <View aria-hidden={!isOn} style={[styles.parts, !isOn && (isEmpty ? styles.empty : styles.off)]}>
      {children}
    </View>
  )
}

const whileOnStyles = createStyles(() => ({
  parts: { gap: HorizontalSize(28) },
  off: { ...pale, pointerEvents: 'none' },
  empty: { opacity: 0, pointerEvents: 'none' },
}))
