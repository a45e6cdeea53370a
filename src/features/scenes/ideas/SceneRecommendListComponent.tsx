import { ScrollView, View } from 'react-native'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { isLocationRefused } from '../../../connectivity/region/location'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { mayChangeHome } from '../../../things/model/homeRights'
import { requireWholeHome } from '../../../things/model/wholeHome'
import { Users } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { spoken } from '../../../ui/text/spoken'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { tellWhyNoScene } from '../sceneTab/openScene'
import { buildIdea } from './buildIdea'
import { _getRecommendData, type Idea, RECOMMEND_KEY } from './ideas'
import { IdeaPicture } from './pictures'

/** Builds the idea's scene from the devices of the current home, and shows it. */
async function _onPressItem(item: Idea, navigation: ScreenNavigation): Promise<void> {
  const { UmengKey } = item
  StatisticsUtil.onSubmitStatisticsEvent('RECOMMEND_SCENE', UmengKey, 'RECOMMEND_SCENE_CLICK')
  if (!mayChangeHome()) return tellWhyNoScene()
  const things = await requireWholeHome()
  if (!things) return
  try {
    const building = buildIdea(item.key, things)
    // indoors the phone may look for its place for long
    const isSlow = item.key === RECOMMEND_KEY.WINDOW
    if (isSlow && !(await LoadingUtil.during(building, I18n.t('CANCEL')))) return
    const scene = await building
    navigation.navigate('SceneRecommendDetailScreen', { scene, recommendItem: item, UmengKey })
  } catch (error) {
    LogUtil.error('SceneRecommendListComponent ', item.key, ' ', nameFailure(error))
    toast(isLocationRefused(error) ? 'SCENE_IDEA_NO_ACCESS' : 'SCENE_PLACE_NOT_FOUND')
  }
}

/** How many people use an idea. */
export function Visitors({ count }: { count: string }) {
  const styles = ideaStyles.use()
  return (
    <View accessible accessibilityLabel={I18n.t('SCENE_IDEA_USERS', { count })} style={styles.visitors}>
      <Users size={HorizontalSize(28)} color={styles.count.color} />
      <QXText role="small" digits style={styles.count}>
        {count}
      </QXText>
    </View>
  )
}

/** Ideas for scenes that many people use. */
export function SceneRecommendListComponent({ navigation }: { navigation: ScreenNavigation }) {
  const styles = ideaStyles.use()
  return (
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.list}>
      {_getRecommendData().map((item) => (
        <QXTouchableOpacity
          key={item.key}
          accessibilityLabel={spoken(item.name, item.desc)}
          onPress={() => void _onPressItem(item, navigation)}
          style={styles.card}
        >
          <IdeaPicture name={item.key} height={HorizontalSize(230)} />
          <View style={styles.foot}>
            <View style={styles.texts}>
              <QXText role="heading">{item.name}</QXText>
              <QXText role="note">{item.desc}</QXText>
            </View>
            <Visitors count={item.visitorStr} />
          </View>
        </QXTouchableOpacity>
      ))}
    </ScrollView>
  )
}

const ideaStyles = createStyles((colors) => ({
  list: { gap: HorizontalSize(24), padding: HorizontalSize(30), paddingTop: HorizontalSize(16) },
  card: { borderRadius: radius.card, overflow: 'hidden', backgroundColor: colors.cardOnlineBackgroundColor },
  foot: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(20), padding: HorizontalSize(28) },
  texts: { flex: 1, gap: VerticalSize(4) },
  visitors: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(8) },
  count: { color: colors.descColor },
}))
