import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, screenHeight, VerticalSize } from '../../../core/look/measures'
import { QXActionSheet } from '../../../ui/lists/QXActionSheet'
import { openLayer } from '../../../ui/overlays/layers'

interface Options {
  title: string
  /** Called once, however the sheet goes. */
  onClosed?(): void
}

/** Something short to choose, at the foot of the screen; the page behind stays where it is. `draw` gets how to close it. */
export function openSheet({ title, onClosed }: Options, draw: (close: () => void) => ReactNode): void {
  let close = () => {}
  const layer = openLayer(
    <QXActionSheet title={title} onPressClose={() => close()} onPressBlank={() => close()}>
      <Content>{draw(() => close())}</Content>
    </QXActionSheet>,
    { onClosed },
  )
  close = () => layer.close()
}

function Content({ children }: { children: ReactNode }) {
  const styles = sheetStyles.use()
  return (
    <ScrollView style={{ maxHeight: screenHeight() * 0.7 }} showsVerticalScrollIndicator={false}>
      <View style={styles.content}>{children}</View>
    </ScrollView>
  )
}

const sheetStyles = createStyles(() => ({
  content: { gap: VerticalSize(28), paddingHorizontal: HorizontalSize(28), paddingBottom: VerticalSize(32) },
}))
