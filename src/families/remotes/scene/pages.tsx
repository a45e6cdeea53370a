/*
 * Builds the screens of the scene remotes: a detail page that marks the button pressed last, and a
 * list of earlier presses. `sceneRemotePage` makes one detail page for each model, and these
 * differ only in the history route they push. The detail page takes the button from the protocol
 * and the words from `SceneRemoteListStatus`, then hands its `thing` on through the route's
 * params, from which the history page creates its own pager.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeleteHistoryButton } from '../../../things/history/DeleteHistoryButton'
import { DeviceOperateRecordApi } from '../../../things/history/DeviceOperateRecordApi'
import { M2HistoryPagingUtil } from '../../../things/history/sensorPagers'
import { TimeLinePage } from '../../../things/history/TimeLineScreen'
import { History } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { getKeyColors } from '../shared/keyColors'
import { M2_PROTOCOL } from './protocol'
import { SceneRemoteListStatus } from './SceneRemoteListStatus'

/**
 * `KeyHistoryScreen` is typed for both routes, so both must accept the `{ thing }` that the detail
 * page pushes.
 */
type HistoryRoute = 'UIID174_M2_KeyHistoryScreen' | 'UIID177_GDkpq_KeyHistoryScreen'

/**
 * Creates the page of a scene remote. It shows the buttons with their names, and which one was pressed last; they can't
 * be pressed here.
 */
const sceneRemotePage = (history: HistoryRoute) =>
  detailScreen(M2_PROTOCOL, function SceneRemote({ thing, navigation, protocol }) {
    const styles = remoteStyles.use()
    const { outlet } = protocol
    const press = SceneRemoteListStatus.getStatusText(thing)
    const names = thing.tags.channelName
    // The name is looked up by its place in the list, while the keys below are marked by `id`, so
    // each `id` has to equal its place. With `outlet` 1 the page shows `names[1].name` as its word
    // and marks the key that reads 2. `outlet` is 0 for the first button, hence the test for
    // undefined rather than for a falsy value.
    const last = outlet === undefined ? undefined : names[outlet]?.name
    const openHistory = () => navigation.push(history, { thing })
    return (
      <DetailPage
        word={last ?? I18n.t('SCENE_REMOTE_UNUSED')}
        note={[press, SceneRemoteListStatus.getTimeText(thing)].filter(Boolean).join(', ')}
        bar={[{ source: History, text: I18n.t('PUSH_RECORD'), onPress: openHistory }]}
      >
        <LtrView style={styles.body}>
          {names.map(({ id, name }) => (
            <View key={id} style={styles.cell}>
              <View style={[styles.key, id === outlet && styles.pressed]}>
                <QXText role="heading" style={id === outlet ? styles.pressedMark : styles.mark}>
                  {id + 1}
                </QXText>
              </View>
              <QXText role="note" numberOfLines={2} style={styles.name}>
                {name}
              </QXText>
            </View>
          ))}
        </LtrView>
      </DetailPage>
    )
  })
/**
 * Both pages are created once, as the module loads. If they were created during a render, React
 * would see a new component type each time, mount the page afresh and drop its state.
 */
export const SixButtonRemoteScreen = sceneRemotePage('UIID174_M2_KeyHistoryScreen')
export const ThreeButtonRemoteScreen = sceneRemotePage('UIID177_GDkpq_KeyHistoryScreen')

/** Lists when the buttons of a scene remote were pressed. */
export function KeyHistoryScreen({ navigation, route }: ScreenProps<HistoryRoute>) {
  const { thing } = route.params
  const getHistoryMethod = DeviceOperateRecordApi.getDeviceOperateRecordHttp
  // The initializer runs only on the first render, so one pager, with whatever it has loaded,
  // lasts as long as the page is mounted. Created directly in the body, it would be replaced at
  // each render.
  const [pager] = useState(() => new M2HistoryPagingUtil({ thing, getHistoryMethod }))
  return (
    <TimeLinePage
      {...{ navigation, pager }}
      title={I18n.t('PUSH_RECORD')}
      getBottomDeleteBtn={(listData, clear) => <DeleteHistoryButton {...{ thing, listData }} onDeleted={clear} />}
    />
  )
}

/**
 * The pages above are created before this line runs, which works because they call
 * `remoteStyles.use()` only while rendering; a call in the body of `sceneRemotePage` would fail at
 * load. Cells of half the width put two buttons in a row, and a third one is centred below them.
 */
const remoteStyles = createStyles((colors) => {
  const { key, mark } = getKeyColors(colors)
  return {
    body: {
      alignSelf: 'center',
      width: HorizontalSize(520),
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'center',
      rowGap: HorizontalSize(40),
      paddingVertical: HorizontalSize(48),
      borderRadius: HorizontalSize(72),
      backgroundColor: colors.itemBackgroundColor,
    },
    cell: { width: '50%', alignItems: 'center', gap: HorizontalSize(12), paddingHorizontal: HorizontalSize(16) },
    key: {
      width: HorizontalSize(124),
      height: HorizontalSize(124),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.round,
      backgroundColor: key,
    },
    pressed: { backgroundColor: colors.buttonBackgroundColor },
    mark: { color: mark },
    pressedMark: { color: colors.buttonTitleColor },
    name: { color: colors.textColor, textAlign: 'center' },
  }
})
