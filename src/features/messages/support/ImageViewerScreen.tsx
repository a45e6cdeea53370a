/*
 * Shows pictures side by side in a paging scroller, each as large as the measured area. Layout
 * sets the size, scrolling records which picture is on screen, and a change of content width
 * scrolls back to that picture. The same path brings `defaultIndex` into view at the start.
 */
import { useRef, useState } from 'react'
import { ScrollView, useWindowDimensions } from 'react-native'
import type { ScreenProps } from '../../../core/module'
import { Image } from '../../../ui/icons'
import { Page } from '../../../ui/page/Page'
import { LtrView } from '../../../ui/small/LtrView'
import { QXImage } from '../../../ui/touch/QXImage'

/** Pictures one by one, as large as the phone; a swipe shows the next. */
export default function ImageViewerScreen({ navigation, route }: ScreenProps<'ImageViewerScreen'>) {
  const { images, defaultIndex = 0, title = '' } = route.params
  const { width: wide } = useWindowDimensions()
  // The window's width serves until the first layout reports the real area.
  const [size, setSize] = useState({ width: wide, height: 0 })
  const scroll = useRef<ScrollView>(null)
  // A ref rather than state, as scrolling needn't draw the page again. With a width of 400, an
  // offset of 790 rounds to picture 2; after a turn to width 800 the scroller goes to 1600.
  const shown = useRef(defaultIndex)
  /** Keeps the same image on screen when the phone is turned, which changes the width of all images. */
  const scrollToShownImage = () => scroll.current?.scrollTo({ x: shown.current * size.width, animated: false })
  return (
    <Page navigation={navigation} title={title} scrolls={false}>
      <LtrView
        style={{ flex: 1 }}
        onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
      >
        <ScrollView
          ref={scroll}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={32}
          onScroll={({ nativeEvent: { contentOffset } }) => (shown.current = Math.round(contentOffset.x / size.width))}
          onContentSizeChange={scrollToShownImage}
        >
          {images.map((uri, place) => (
            <QXImage
              key={uri}
              accessibilityLabel={`${place + 1} / ${images.length}`}
              source={{ uri }}
              imgErr={Image}
              style={size}
            />
          ))}
        </ScrollView>
      </LtrView>
    </Page>
  )
}
