/*
 * Shows a strip of pictures, one to a screen width, with dots for the page in view. Each render
 * asks `getPictures()` for the list, so the one thing kept in state is the page number that
 * scrolling sets. A press on a picture passes its link to `openPage`, and the close button passes
 * its content to `closeNotice`. Neither edits the list here: it shrinks when `getPictures()`
 * returns fewer.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ScrollView } from 'react-native'
import { closeNotice } from '../../../connectivity/content/closedNotices'
import type { DirectionalNotice } from '../../../connectivity/http/requests/region'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, screenWidth } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Image, X } from '../../../ui/icons'
import { Dots } from '../../../ui/small/Dots'
import { LtrView, ReadingView } from '../../../ui/small/LtrView'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getPictures } from './notices'
import { openPage } from '../../../things/notices/openPage'

interface Props {
  navigation: ScreenNavigation
}

/**
 * `content` is the picture's address, its key in the list and what `closeNotice` gets. Without a
 * `url` the picture can't be pressed, but the close button still works, as it is a sibling of the
 * picture's button and not inside it.
 */
function Card({ card: { content, url }, navigation }: Props & { card: DirectionalNotice }) {
  const styles = swiperStyles.use()
  const name = I18n.t('HOME_OFFER')
  return (
    <ReadingView style={styles.page}>
      <QXTouchableOpacity
        accessibilityLabel={name}
        disabled={!url}
        disabledStyle={styles.noVeil}
        onPress={() => openPage(navigation, url, name)}
      >
        <QXImage source={{ uri: content }} imgErr={Image} resizeMode="cover" style={styles.picture} />
      </QXTouchableOpacity>
      <QXTouchableOpacity
        accessibilityLabel={I18n.t('CLOSE_LABEL')}
        hitSlop={12}
        style={styles.close}
        onPress={() => void closeNotice(content)}
      >
        <X size={HorizontalSize(24)} color={styles.closeIcon.color} />
      </QXTouchableOpacity>
    </ReadingView>
  )
}

/** Pictures of what the service offers, to turn over, follow or close. They stand below the devices. */
export const HomePageSwiperCardComponent = observer(function HomePageSwiperCardComponent({ navigation }: Props) {
  const styles = swiperStyles.use()
  const [page, setPage] = useState(0)
  const cards = getPictures()
  // Stands after the hooks, which must run in the same order on each render.
  if (!cards.length) return null
  // `page` isn't reset when the list gets shorter: after a scroll to page 2 of three cards, two
  // remaining cards give min(2, 1) = 1.
  const current = Math.min(page, cards.length - 1)
  return (
    <LtrView style={styles.strip}>
      <ScrollView
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onScroll={({ nativeEvent }) => setPage(Math.round(nativeEvent.contentOffset.x / screenWidth()))}
      >
        {cards.map((card) => (
          <Card key={card.content} card={card} navigation={navigation} />
        ))}
      </ScrollView>
      <Dots count={cards.length} current={current} />
    </LtrView>
  )
})

/**
 * `strip` and `page` are as wide as `screenWidth()`, by which the scroll handler divides: at a
 * width of 400 an offset of 620 gives 1.55, so page 2. With other widths the dots would get out of
 * step.
 */
const swiperStyles = createStyles((colors) => ({
  strip: { width: screenWidth(), height: HorizontalSize(150), marginBottom: HorizontalSize(20) },
  page: { width: screenWidth(), alignItems: 'center' },
  picture: { width: HorizontalSize(690), height: HorizontalSize(150), borderRadius: HorizontalSize(15) },
  noVeil: { display: 'none' },
  close: {
    position: 'absolute',
    top: HorizontalSize(10),
    end: HorizontalSize(50),
    width: HorizontalSize(40),
    height: HorizontalSize(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.cardOnlineBackgroundColor,
  },
  closeIcon: { color: colors.descColor },
}))
