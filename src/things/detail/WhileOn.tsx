import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { pale } from '../../core/look/surfaces'
import { useFocusWithin } from '../../ui/overlays/useFocusWithin'

interface Props {
  /** Whether the device is on, or a finger is on one of these controls. Leave it out for devices that never report a state. */
  isOn?: boolean
  /** Hides the controls while the device is off, and keeps their place free. */
  isEmpty?: boolean
  children: ReactNode
}

/** Holds controls that work only while the device is on. Otherwise they are greyed, so that nothing moves when it goes on. */
export function WhileOn({ isOn = true, isEmpty, children }: Props) {
  const styles = whileOnStyles.use()
  return (
    <View
      ref={useFocusWithin(isOn)}
      aria-hidden={!isOn}
      style={[styles.parts, !isOn && (isEmpty ? styles.empty : styles.off)]}
    >
      {children}
    </View>
  )
}

const whileOnStyles = createStyles(() => ({
  parts: { gap: HorizontalSize(28) },
  off: { ...pale, pointerEvents: 'none' },
  empty: { opacity: 0, pointerEvents: 'none' },
}))
