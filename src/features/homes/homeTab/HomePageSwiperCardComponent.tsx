import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ScrollView, View } from 'react-native'
import { directionalPushManager } from '../../../connectivity/content/directionalPush'
import type { DirectionalNotice } from '../../../connectivity/http/requests/region'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, screenWidth, Size } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ChevronRight, X } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { getMirror, QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { openPage } from './openPage'

const isPicture = (content: string): boolean => /^https?:\S+\.(png|jpe?g|webp|gif)(\?\S*)?$/i.test(content)

interface CardProps {
  card: DirectionalNotice
  navigation: ScreenNavigation
}

function Card({ card, navigation }: CardProps) {
  const styles = swiperStyles.use()
  const { content, url } = card
  const close = () => {
    directionalPushManager.operationPush = directionalPushManager.operationPush.filter((one) => one !== card)
  }
  const isImage = isPicture(content)
  return (
    <View style={styles.page}>
      <QXTouchableOpacity
        accessibilityLabel={isImage ? I18n.t('HOME_OFFER') : content}
        disabled={!url}
        style={styles.card}
        onPress={() => openPage(navigation, url)}
      >
        {isImage ? (
          <QXImage source={{ uri: content }} resizeMode="cover" style={styles.picture} />
        ) : (
          <>
            <QXText numberOfLines={2} style={styles.text}>
              {content}
            </QXText>
            {!!url && (
              <View style={getMirror(true)}>
                <ChevronRight size={HorizontalSize(36)} color={styles.text.color} />
              </View>
            )}
          </>
        )}
      </QXTouchableOpacity>
      <QXTouchableOpacity accessibilityLabel={I18n.t('CLOSE_LABEL')} hitSlop={10} style={styles.close} onPress={close}>
        <X size={HorizontalSize(26)} color={styles.closeIcon.color} />
      </QXTouchableOpacity>
    </View>
  )
}

/** What the service offers this user: cards to turn over, follow or close. */
export const HomePageSwiperCardComponent = observer(function HomePageSwiperCardComponent({
  navigation,
}: {
  navigation: ScreenNavigation
}) {
  const styles = swiperStyles.use()
  const [page, setPage] = useState(0)
  const cards = directionalPushManager.operationPush
  if (!cards.length) return null
  const current = Math.min(page, cards.length - 1)
  return (
    <View style={styles.strip}>
      <ScrollView
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onScroll={({ nativeEvent }) => setPage(Math.round(Math.abs(nativeEvent.contentOffset.x) / screenWidth()))}
      >
        {cards.map((card, index) => (
          <Card key={`${index} ${card.content}`} card={card} navigation={navigation} />
        ))}
      </ScrollView>
      {cards.length > 1 && (
        <View style={styles.dots}>
          {cards.map((_, index) => (
            <View key={index} style={[styles.dot, index === current && styles.currentDot]} />
          ))}
        </View>
      )}
    </View>
  )
})

const swiperStyles = createStyles((colors) => ({
  strip: { width: screenWidth(), height: HorizontalSize(150) },
  page: { width: screenWidth(), alignItems: 'center' },
  card: {
    width: HorizontalSize(710),
    height: HorizontalSize(150),
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    paddingStart: HorizontalSize(36),
    paddingEnd: HorizontalSize(88),
    borderRadius: HorizontalSize(30),
    overflow: 'hidden',
    backgroundColor: colors.introImgBackcolor,
  },
  picture: { position: 'absolute', top: 0, start: 0, width: HorizontalSize(710), height: HorizontalSize(150) },
  text: { flex: 1, color: colors.highLightTextColor, fontSize: Size(30), fontWeight: '600', lineHeight: Size(42) },
  close: {
    position: 'absolute',
    top: HorizontalSize(14),
    end: HorizontalSize(36),
    width: HorizontalSize(44),
    height: HorizontalSize(44),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: HorizontalSize(22),
    backgroundColor: colors.cardOnlineBackgroundColor,
  },
  closeIcon: { color: colors.descColor },
  dots: {
    position: 'absolute',
    bottom: HorizontalSize(12),
    start: 0,
    end: 0,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 5,
    pointerEvents: 'none',
  },
  dot: { width: 5, height: 5, borderRadius: 3, backgroundColor: colors.highLightTextColor, opacity: 0.3 },
  currentDot: { opacity: 1 },
}))
