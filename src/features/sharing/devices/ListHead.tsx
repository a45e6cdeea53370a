import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { VerticalSize } from '../../../core/look/measures'

/** Content above the rows of a list, which scrolls with them. */
export function ListHead({ children }: { children: ReactNode }) {
  const styles = headStyles.use()
  return <View style={styles.head}>{children}</View>
}

const headStyles = createStyles(() => ({ head: { gap: VerticalSize(28), marginBottom: VerticalSize(28) } }))
