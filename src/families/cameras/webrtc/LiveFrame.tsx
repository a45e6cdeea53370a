/*
 * Lays out a page with the live picture on top and, outside full screen, scrolling tools beneath
 * it. The caller owns the full-screen state: `isFull` hides the navigation header and unmounts the
 * children, while `stage` keeps its place in the tree, so switching doesn't restart the picture.
 */
import { type ReactNode, useEffect } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { useHeader } from '../../../ui/page/Page'

interface Props {
  navigation: ScreenNavigation
  title: string
  /** Full screen: no header. */
  isFull: boolean
  stage: ReactNode
  children: ReactNode
}
/** A page for a live picture that isn't a device's main page: the picture on top, tools below. */
export function LiveFrame({ navigation, title, isFull, stage, children }: Props) {
  const styles = frameStyles.use()
  const { bottom } = useSafeAreaInsets()
  useHeader(navigation, title)
  // The header belongs to the navigator, not to this tree, so an effect sets it after rendering,
  // again when `isFull` changes.
  useEffect(() => navigation.setOptions({ headerShown: !isFull }), [navigation, isFull])
  return (
    <View style={styles.page}>
      {stage}
      {!isFull && (
        <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + VerticalSize(40) }]}>
          {children}
        </ScrollView>
      )}
    </View>
  )
}

const frameStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  content: { gap: HorizontalSize(44), padding: HorizontalSize(30), paddingTop: HorizontalSize(44) },
}))
