/*
 * Shows the recordings on a camera's storage card, grouped by day, with a hint if something is
 * wrong with the card. One `read` function supplies the first load, pulling to refresh and the
 * silent refreshes; the newest answer replaces the first one. The hint stands above the recordings
 * if there are some and fills the page if there are none. A pressed row opens the player with a
 * way to reach its neighbours in the list.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeDay } from '../../../core/util/words'
import { useFresh } from '../../../things/changes/useFresh'
import { type Day, DayList } from '../../../ui/lists/DayList'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { useLoaded } from '../../../ui/page/useLoaded'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXTip } from '../../../ui/small/QXTip'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { askLinked, findByLink } from '../p2p/askLinked'
import { NoAnswerState } from '../shared/NoAnswer'
import { type CardContent, type CardRecording, readCardContent } from './cardContent'
import { RecordRow } from './RecordRow'

/** Groups recordings by day, in the camera's order. Those without a time get a group of their own. */
function groupDays(records: readonly CardRecording[]): Day<CardRecording>[] {
  // A Map keeps the order in which its keys were first added, so a group stands where its first
  // recording was. Recordings from Tuesday, Monday and Tuesday give two groups: Tuesday with two,
  // then Monday with one.
  const days = new Map<string, CardRecording[]>()
  for (const record of records) {
    // `at` is 0 when the camera gave no usable time. Writing it as a day would put such a
    // recording in 1970.
    const title = record.at ? writeDay(record.at) : I18n.t('CAMERA_NO_TIME')
    days.set(title, [...(days.get(title) ?? []), record])
  }
  return [...days].map(([title, data]) => ({ title, data }))
}

interface Props {
  did: string
  navigation: ScreenNavigation
  /** The list was opened from the card's settings: a link to them goes back. */
  isAboveSettings?: boolean
}
/** What is wrong with the card, for each reason. */
const hints = {
  none: { title: 'TFCARD_NOT_INSERT', desc: undefined, button: 'TFCARD_STATUS' },
  formatting: { title: 'SD_FORMATEING', desc: undefined, button: undefined },
  faulty: { title: 'TFCARD_STATUS', desc: undefined, button: 'IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE' },
  notRecording: {
    title: 'VIDEO_NOT_AVAILABLE',
    desc: 'PLEASE_ENABLE_LOCAL_REC',
    button: 'IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE',
  },
} as const

/** Says what is wrong with the card, with a link to its settings. Stands above the recordings, or in their place. */
function Hint({ content, did, navigation, isAboveSettings }: Props & { content: CardContent }) {
  const styles = listStyles.use()
  const thing = findByLink(did)
  const { lack, status, records } = content
  // A card without a problem needs no hint above its recordings; only an empty list gets a text.
  if (!lack) return records.length ? null : <EmptyState title={I18n.t('NO_VIDEOS')} />
  const { title, desc, button } = hints[lack]
  // A faulty card is described by the status that was read from it. The other reasons use their
  // translated text, or nothing if the table has none.
  const words = lack === 'faulty' ? status : desc && I18n.t(desc)
  // Going back avoids stacking a second settings screen on the one that opened this list.
  const openCardSettings = () => {
    if (isAboveSettings) navigation.goBack()
    else navigation.push('IOTCameraLocalRecordSettingScreen', { did, thing })
  }
  // Only "faulty" and "notRecording" can get here, since `readCardContent` returns no recordings
  // for the other two reasons.
  if (records.length)
    return (
      <QXTip
        tipType="tipNotice"
        labelName={words ?? ''}
        contentOnPress={thing && openCardSettings}
        wrapStyle={styles.tip}
      />
    )
  // The button needs both a label and a device found for this link. While the card is being
  // formatted there is no label, so the page shows just the title.
  return (
    <EmptyState
      title={I18n.t(title)}
      desc={words}
      buttonText={thing && button && I18n.t(button)}
      onPress={openCardSettings}
    />
  )
}

/** The recordings on a camera's storage card. */
export const TFCardRecordListComponent = observer(function TFCardRecordListComponent(props: Props) {
  const { did, navigation } = props
  const styles = listStyles.use()
  // Keeps its identity until `did` changes. `refresh` and the focus effect depend on it, so a new
  // function at each render would subscribe again each time.
  const read = useCallback(() => askLinked(did, () => readCardContent(did)), [did])
  const { value: first, hasFailed, retry } = useLoaded(did, read)
  const [latest, setLatest] = useState<CardContent>()
  // If this fails, `latest` is left alone: the list stays and a toast reports the failure.
  const { indicator, list, around } = usePullToRefresh(() => read().then(setLatest, () => toast('OPERATE_FAIL')))
  // Whatever a refresh has brought goes before the first load.
  const content = latest ?? first
  const lack = content?.lack
  const refresh = useCallback(() => void read().then(setLatest, () => undefined), [read]) // keeps the list if this fails
  // Listens for focus only while something is wrong, so that a change made in the card's settings
  // shows on return. Once `lack` is gone, the effect's cleanup removes the listener.
  useEffect(() => (lack ? navigation.addListener('focus', refresh) : undefined), [lack, navigation, refresh])
  // The refresh is handed over only during formatting. When a later read reports another state,
  // undefined is passed instead.
  useFresh(lack === 'formatting' ? refresh : undefined)
  if (hasFailed) return <NoAnswerState onRetry={retry} />
  if (!content)
    return (
      <View style={styles.wait}>
        <Spinner size="large" />
        <QXText role="note">{I18n.t('WAIT_FOR_CAPTUREING')}</QXText>
      </View>
    )
  const { records } = content
  // The index is the place in the whole list in the camera's order, not within a day's group. The
  // player gets the list as it was at the press, so a later refresh here doesn't shift its places.
  const openPlayer = (pressed: CardRecording) =>
    navigation.push('IOTCameraRecordScreen', {
      did,
      record: { ...pressed.record },
      index: records.indexOf(pressed),
      recordListSize: records.length,
      // A place before the first or after the last recording gives undefined.
      getRecord: (place: number) => records[place]?.record,
    })
  // Used in two places that exclude each other: above the list if there are recordings, otherwise
  // as the list's empty state.
  const hint = <Hint content={content} {...props} />
  return (
    <View style={{ flex: 1 }} {...around}>
      {indicator}
      {records.length > 0 && hint}
      <DayList
        isGrouped
        days={groupDays(records)}
        keyExtractor={({ id }) => id}
        renderItem={(record) => (
          <RecordRow
            record={record}
            time={record.time || I18n.t('CAMERA_TIME_UNKNOWN')}
            onPress={() => openPlayer(record)}
          />
        )}
        contentContainerStyle={{ flexGrow: 1 }}
        ListEmptyComponent={hint}
        {...list}
      />
    </View>
  )
})

const listStyles = createStyles(() => ({
  tip: { marginHorizontal: HorizontalSize(30), marginBottom: HorizontalSize(12) },
  wait: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: HorizontalSize(28) },
}))
