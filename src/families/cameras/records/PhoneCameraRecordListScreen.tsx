/*
 * Lists the recordings of a phone used as a camera and opens them in a player. The source fetches,
 * the `RecordBook` keeps what was read, and `RecordList` draws the rows from it. Pictures go
 * through `mediaCache`, which gets a function that lets the source save one to a file.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { startOfToday } from '../../../core/util/today'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { explainNoAnswer } from '../shared/NoAnswer'
import { findPictureLack } from '../webrtc/findPictureLack'
import { nextDay } from './DayStrip'
import { mediaCache } from './mediaCache'
import { createPhoneSource, type PhoneRecording } from './phoneSource'
import { RecordBook } from './RecordBook'
import { getDayOf } from './getDayOf'
import { RecordList } from './RecordList'
import { RecordRow } from './RecordRow'

/** Recordings of an old phone that serves as a camera. They come over the connection of its live page. */
export default observer(function PhoneCameraRecordListScreen(props: ScreenProps<'PhoneCameraRecordListScreen'>) {
  const { navigation, route } = props
  const deviceEntity = useCurrentThing(route.params.thing, navigation)
  const { deviceid } = deviceEntity
  const [source] = useState(() => createPhoneSource(deviceid))
  // Created once, so the list survives new renders. The limit is a function, which gives the right
  // end of today even if the screen stays open past midnight.
  const [book] = useState(() => new RecordBook(source, () => [nextDay(startOfToday())]))
  // `void` drops the promise, as an effect may return nothing but a cleanup function.
  useEffect(() => void book.refresh(), [book])

  const openPlayer = (record: PhoneRecording) =>
    navigation.push('PhoneCameraVideoPlayerScreen', {
      deviceEntity,
      currentVideoItem: record,
      sourceArray: getDayOf(book.records, record),
      // Works on the book of this screen, so a recording dropped from the player also leaves the
      // list behind it.
      updateSourceArray: (id: string) => book.drop(id),
    })
  return (
    <Page navigation={navigation} title={I18n.t('VIDEO_LIST')} scrolls={false}>
      <RecordList
        book={book}
        renderRow={(record) => (
          <RecordRow
            record={record}
            getPicture={() => mediaCache.getPicture(deviceid, record, (file) => source.savePicture(record, file))}
            onPress={() => openPlayer(record)}
          />
        )}
        empty={<EmptyState title={I18n.t('VIDEO_NOT_AVAILABLE')} />}
        failed={{ title: I18n.t('VIDEO_NOT_AVAILABLE'), desc: explainNoAnswer() }}
        findLack={() => findPictureLack(navigation, deviceEntity)}
      />
    </Page>
  )
})
