import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { VerticalSize } from '../../../core/look/measures'

/** What stands above the rows of a list, and scrolls away with them. */
export function ListHead({ children }: { children: ReactNode }) {
  const styles = headStyles.use()
  return <View style={styles.head}>{children}</View>
}

const headStyles = createStyles(() => ({ head: { gap: VerticalSize(28), marginBottom: VerticalSize(28) } }))
