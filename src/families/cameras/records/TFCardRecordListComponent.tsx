import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeDay } from '../../../core/util/words'
import { type Day, DayList } from '../../../ui/lists/DayList'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { useLoaded } from '../../../ui/page/useLoaded'
import { EmptyState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { askLinked, findByLink } from '../p2p/askLinked'
import { NoAnswerState } from '../shared/NoAnswer'
import { type CardContent, type CardRecording, readCardContent } from './cardContent'
import { RecordRow } from './RecordRow'

/** In the camera's order; those without a time stand together. */
function groupDays(records: readonly CardRecording[]): Day<CardRecording>[] {
  const days = new Map<string, CardRecording[]>()
  for (const record of records) {
    const title = record.at ? writeDay(record.at) : I18n.t('CAMERA_NO_TIME')
    days.set(title, [...(days.get(title) ?? []), record])
  }
  return [...days].map(([title, data]) => ({ title, data }))
}

interface Props {
  did: string
  navigation: ScreenNavigation
  /** The page with the card's settings lies right below. */
  isAboveSettings?: boolean
}
const hints = {
  noCard: { title: 'TFCARD_NOT_INSERT', desc: undefined, button: 'TFCARD_STATUS' },
  notRecording: {
    title: 'VIDEO_NOT_AVAILABLE',
    desc: 'PLEASE_ENABLE_LOCAL_REC',
    button: 'IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE',
  },
} as const

/** What keeps the card from being seen, and where that is changed. */
function Hint({ lack, did, navigation, isAboveSettings }: Props & { lack: keyof typeof hints }) {
  const thing = findByLink(did)
  const { title, desc, button } = hints[lack]
  const open = () => {
    if (isAboveSettings) navigation.goBack()
    else navigation.push('IOTCameraLocalRecordSettingScreen', { did, thing })
  }
  return (
    <EmptyState title={I18n.t(title)} desc={desc && I18n.t(desc)} buttonText={thing && I18n.t(button)} onPress={open} />
  )
}

/** What lies on a camera's storage card. */
export function TFCardRecordListComponent(props: Props) {
  const { did, navigation } = props
  const styles = waitStyles.use()
  const { value: first, hasFailed, retry } = useLoaded(did, () => askLinked(did, () => readCardContent(did)))
  const [latest, take] = useState<CardContent>()
  const { indicator, list, around } = usePullToRefresh(() =>
    readCardContent(did).then(take, () => ToastUtil.showToast(I18n.t('OPERATE_FAIL'))),
  )
  const value = latest ?? first
  const isBare = typeof value === 'string'
  useEffect(() => {
    if (!isBare) return undefined
    return navigation.addListener('focus', () => void readCardContent(did).then(take, () => undefined))
  }, [isBare, did, navigation])
  if (hasFailed) return <NoAnswerState onRetry={retry} />
  if (value === undefined)
    return (
      <View style={styles.wait}>
        <Spinner size="large" />
        <QXText role="note">{I18n.t('WAIT_FOR_CAPTUREING')}</QXText>
      </View>
    )
  const records = typeof value === 'string' ? [] : value
  const open = (pressed: CardRecording) =>
    navigation.push('IOTCameraRecordScreen', {
      did,
      record: { ...pressed.record },
      index: records.indexOf(pressed),
      recordListSize: records.length,
      getRecord: (place: number) => records[place]?.record,
    })
  return (
    <View style={{ flex: 1 }} {...around}>
      {indicator}
      <DayList
        isGrouped
        days={groupDays(records)}
        keyExtractor={({ id }) => id}
        renderItem={(record) => (
          <RecordRow record={record} time={record.time || I18n.t('CAMERA_TIME_UNKNOWN')} onPress={() => open(record)} />
        )}
        contentContainerStyle={{ flexGrow: 1 }}
        ListEmptyComponent={
          typeof value === 'string' ? <Hint lack={value} {...props} /> : <EmptyState title={I18n.t('NO_VIDEOS')} />
        }
        {...list}
      />
    </View>
  )
}

const waitStyles = createStyles(() => ({
  wait: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: HorizontalSize(28) },
}))
