/*
 * Turns stored calls into the entries of a time line. `CallRecordManager` gives the calls of the
 * last week, the page keeps those that fit the tablet in the route, and `toEntry` writes the text
 * for each. As an observer, the page draws itself again when the storage has been read or a call
 * is saved.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { QXRecordTimeLine, type TimeLineRecord } from '../../../ui/lists/QXRecordTimeLine'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { type CallRecord, CallRecordManager } from './CallRecordManager'
import { formatSecs2HMS } from './formatSecs2HMS'

const missedColor = '#F1524B'
/**
 * A kind without an entry here counts as answered: OUTGOING finds no text, so `toEntry` shows the
 * duration in the usual colour.
 */
const missedTexts: Partial<Record<CallRecord['type'], TextKey>> = {
  OUTGOING_NOT_CONNECTED: 'CALL_NOT_CONNECTED',
  OUTGOGING_FAILED: 'CALL_FAILED_RECORD',
}
function toEntry({ type, duration, trigTime }: CallRecord): TimeLineRecord {
  const missedText = missedTexts[type]
  return {
    UTC: trigTime,
    rightIcon: null,
    rightText: missedText ? I18n.t(missedText) : I18n.t('CALL_DURATION', { time: formatSecs2HMS(duration) }),
    ...(missedText && { customRightColor: missedColor }),
  }
}

/** A tablet's calls of the last week. */
export default observer(function VoiceCallRecordsScreen(props: ScreenProps<'VoiceCallRecordsScreen'>) {
  const { navigation, route } = props
  const manager = CallRecordManager.getInstance()
  // Without a tablet in the route this is undefined, and only calls stored without an id are left.
  const id = route.params?.thing?.deviceid
  const entries = manager
    .getRecords()
    .filter(({ deviceid }) => !deviceid || deviceid === id)
    .map(toEntry)
  // An empty list stays blank until `isLoaded`, so that the page doesn't claim there are no calls
  // while the storage is still being read.
  return (
    <Page navigation={navigation} title={I18n.t('CALL_RECORDS')} scrolls={false}>
      {entries.length > 0 && <QXRecordTimeLine data={entries} listFooterType="bottomLine" />}
      {!entries.length && manager.isLoaded && <EmptyState drawing="empty" title={I18n.t('CALL_NONE')} />}
    </Page>
  )
})
