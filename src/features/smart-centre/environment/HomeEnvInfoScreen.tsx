import { observer } from 'mobx-react-lite'
import { SectionList, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ThingItem } from '../../../things/cards/ThingItem'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { Pencil } from '../../../ui/icons'
import { useHeader } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ConnectionNotice } from '../core/ConnectionNotice'
import { groupByRoom } from '../core/rooms'
import { smartCenterStore } from '../core/smartCenterStore'
import { HomeEnvInfoCard } from './HomeEnvInfoCard'

function edit(navigation: ScreenNavigation): void {
  if (homeStore.isCurrentHomeMember()) ToastUtil.showToast(I18n.t('SMART_CENTER_MODULE_ENV_HUMI_SET_NO_PER'))
  else if (smartCenterStore.tempAndHumiSources.length) navigation.navigate('HomeEnvInfoEditScreen')
  else ToastUtil.showToast(I18n.t('SMART_CENTER_NO_DEVICE_TO_USE'))
}

const Head = observer(function Head({ navigation }: { navigation: ScreenNavigation }) {
  const styles = pageStyles.use()
  return (
    <View style={styles.head}>
      <ConnectionNotice />
      <View style={styles.home}>
        <QXText role="heading" numberOfLines={1} style={styles.name}>
          {homeStore.currentHome.name ?? ''}
        </QXText>
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('SMART_CENTER_MODULE_ENV_HUMI_SET')}
          style={styles.edit}
          onPress={() => edit(navigation)}
        >
          <Pencil size={HorizontalSize(38)} color={styles.icon.color} />
        </QXTouchableOpacity>
      </View>
      <HomeEnvInfoCard navigation={navigation} nextScreen={false} />
    </View>
  )
})

/** What every device that measures the air says, by room. */
export default observer(function HomeEnvInfoScreen({ navigation }: ScreenProps<'HomeEnvInfoScreen'>) {
  const styles = pageStyles.use()
  const { bottom } = useSafeAreaInsets()
  useHeader(navigation, I18n.t('SMART_CENTER_MODULE_ENV'))
  const rooms = groupByRoom(smartCenterStore.tempAndHumiSources)
  return (
    <SectionList<Thing, (typeof rooms)[number]>
      sections={rooms}
      stickySectionHeadersEnabled
      showsVerticalScrollIndicator={false}
      keyExtractor={({ deviceid }) => deviceid}
      ListHeaderComponent={<Head navigation={navigation} />}
      renderSectionHeader={({ section }) => (
        <QXText role="note" accessibilityRole="header" style={styles.room}>
          {section.name}
        </QXText>
      )}
      renderItem={({ item }) => (
        <View style={styles.row}>
          <ThingItem thing={item} navigation={navigation} asCard={false} />
        </View>
      )}
      style={styles.page}
      contentContainerStyle={{ paddingBottom: bottom + VerticalSize(40) }}
    />
  )
})

const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  head: { padding: HorizontalSize(28), paddingBottom: VerticalSize(12) },
  home: { flexDirection: 'row', alignItems: 'center', paddingStart: HorizontalSize(8) },
  name: { flexShrink: 1 },
  edit: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.highLightTextColor },
  room: {
    paddingVertical: VerticalSize(14),
    paddingHorizontal: HorizontalSize(58),
    fontWeight: '500',
    backgroundColor: colors.appBackgroundColor,
  },
  row: { marginBottom: VerticalSize(16), marginHorizontal: HorizontalSize(28) },
}))
