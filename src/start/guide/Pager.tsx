/*
 * Keeps the scroll position and the page index in step, in one direction: scrolling sets the
 * index, and the index drives the dots, the footer and what screen readers may reach. A button in
 * the footer only starts a scroll, so a swipe and a press take the same path back to the state.
 */
import { useRef, useState } from 'react'
import { ScrollView, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { screenWidth } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { LtrView, ReadingView } from '../../ui/small/LtrView'

interface PagerProps {
  /**
   * Keyed by position, so a page that moves within the list takes over the state of the one that
   * was there.
   */
  pages: readonly React.ReactNode[]
  /** Renders what is below the pages. `page` is the index of the current one, `turn` goes to another. */
  footer(page: number, turn: (page: number) => void): React.ReactNode
}

/** Pages side by side, turned by a swipe or by a button in the footer, with a dot for each. */
export function Pager({ pages, footer }: PagerProps) {
  const styles = pagerStyles.use()
  const scroll = useRef<ScrollView>(null)
  const [page, setPage] = useState(0)
  const width = screenWidth()
  // Rounding changes the page at half the way: with a width of 390, an offset of 190 gives 0 and
  // 200 gives 1. The sum needs the pages to run from left to right, with page 0 at offset 0.
  const noteCurrentPage = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setPage(Math.round(nativeEvent.contentOffset.x / width))
  // Doesn't set `page` itself. Until the scroll has passed half the way, a second press still
  // counts from the old page and aims at the same target.
  const turn = (next: number) => scroll.current?.scrollTo({ x: next * width, animated: true })
  return (
    <LtrView style={styles.page}>
      <ScrollView
        ref={scroll}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={noteCurrentPage}
      >
        {pages.map((content, index) => (
          <ReadingView key={index} style={{ width }} aria-hidden={index !== page}>
            {content}
          </ReadingView>
        ))}
      </ScrollView>
      <View style={styles.dots} aria-hidden>
        {pages.map((_, index) => (
          <View key={index} style={[styles.dot, index === page && styles.here]} />
        ))}
      </View>
      <ReadingView>{footer(page, turn)}</ReadingView>
    </LtrView>
  )
}

/**
 * `here` comes after `dot` in the style list, so its width of 22 replaces the 8 and the current
 * dot becomes a bar.
 */
const pagerStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 8, paddingVertical: 20 },
  dot: { width: 8, height: 8, borderRadius: radius.round, backgroundColor: colors.borderColor },
  here: { width: 22, backgroundColor: colors.highLightTextColor },
}))
