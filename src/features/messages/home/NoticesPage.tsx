/*
 * Shows the message list about devices, topped by a header with one row for each entry of
 * `noticeKinds`. Each row reads its kind's state from the shared `messageListStore` while it
 * renders, so as an observer it redraws when that state changes. A press navigates to the screen
 * that lists that kind. The caller passes in `isShown`, which goes on to the list unchanged.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { Routes, ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Bell, Sparkles } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { spoken } from '../../../ui/text/spoken'
import { type MainType, MainTypes } from '../centre/message'
import { MessageListView } from '../centre/MessageListView'
import { messageListStore } from '../centre/MessageListStore'

/** A kind of notices that has a list of its own. */
interface NoticeKind {
  mainType: MainType
  name: TextKey
  icon: typeof Bell
  route: keyof Routes
}
/**
 * `mainType` picks the list in the store and is also the React key of the row, so no two entries
 * may share one.
 */
const noticeKinds: readonly NoticeKind[] = [
  {
    mainType: MainTypes.SYSTEM,
    name: 'MESSAGE_CENTER_SYSTEM_NOTIFY',
    icon: Bell,
    route: 'SystemNotifyScreen',
  },
  {
    mainType: MainTypes.SCENE,
    name: 'MESSAGE_CENTER_SCENE_NOTIFY',
    icon: Sparkles,
    route: 'SceneNotifyScreen',
  },
]

/** A row that opens the list of one kind of notices, and shows the newest of them. */
const KindRow = observer(function KindRow({ kind, navigation }: { kind: NoticeKind; navigation: ScreenNavigation }) {
  const styles = pageStyles.use()
  const { messageList, hasRedPoint, hasLoaded, hasFailed } = messageListStore.getMessageListInfo(kind.mainType)
  const [newest] = messageList
  const name = I18n.t(kind.name)
  // Used only when the newest message gives no text. `hasLoaded` is asked first, so a list that
  // has loaded and failed still says that there are no messages.
  const nothing = hasLoaded ? 'MESSAGE_NONE_YET' : hasFailed ? 'LOAD_FAILED' : 'LOADING'
  // With `||` an empty title falls through to the text, and an empty text to the state. An empty
  // list leaves `newest` undefined, which leads there too.
  const line = newest?.title || newest?.text || I18n.t(nothing)
  return (
    <Row
      name={name}
      icon={kind.icon}
      description={line}
      accessibilityLabel={spoken(name, hasRedPoint && I18n.t('MESSAGE_NEW_MARK'), line)}
      control={hasRedPoint && <View style={styles.point} />}
      onPress={() => navigation.navigate(kind.route)}
    />
  )
})

/** The notices of devices by day. Those of the system and of scenes have a row each, which opens their list. */
export const NoticesPage = ({ navigation, isShown }: { navigation: ScreenNavigation; isShown: boolean }) => {
  const styles = pageStyles.use()
  const header = (
    <View style={styles.header}>
      <Group>
        {noticeKinds.map((kind) => (
          <KindRow key={kind.mainType} kind={kind} navigation={navigation} />
        ))}
      </Group>
    </View>
  )
  return <MessageListView mainType={MainTypes.DEVICE} navigation={navigation} isShown={isShown} header={header} />
}

const pageStyles = createStyles((colors) => ({
  header: { paddingTop: VerticalSize(28), paddingHorizontal: HorizontalSize(28) },
  point: { width: 8, height: 8, borderRadius: radius.round, backgroundColor: colors.errorTextColor },
}))
