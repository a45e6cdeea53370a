/*
 * Lists the clips stored on this phone for one camera, grouped by day, and opens a pressed clip in
 * the video player. The list is read from phone storage under a key made from the device id, then
 * narrowed to the current account and sorted. It is read again when the screen gains focus.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { writeMoment, writeTime } from '../../../core/util/words'
import { Video } from '../../../ui/icons'
import { DayList, groupByDay } from '../../../ui/lists/DayList'
import { Row } from '../../../ui/page/Row'
import { useLoaded } from '../../../ui/page/useLoaded'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { type AppRecording, findPath, getRecordingsKey } from '../shared/phoneClips'

interface Props {
  deviceid: string
  navigation: ScreenNavigation
}
/** Clips that were recorded on this phone, the newest first. */
export const PhoneClips = observer(function PhoneClips({ deviceid, navigation }: Props) {
  // A clip stored without an owner takes the current account's key as its default, so it passes
  // the filter whichever account is signed in. A clip with another owner stays in storage and is
  // only left out here.
  const { value, hasFailed, retry, refresh } = useLoaded(deviceid, async () =>
    toList<AppRecording>(await DataStorageUtils.get(getRecordingsKey(deviceid)))
      .filter(({ owner = currentUserStore.apikey }) => owner === currentUserStore.apikey)
      .toSorted((a, b) => b.beginTime - a.beginTime),
  )
  useEffect(() => navigation.addListener('focus', refresh), [navigation, refresh])
  if (hasFailed) return <ErrorState onRetry={retry} />
  // No value means that nothing has been read yet. An empty list is a separate case with its own
  // text below.
  if (!value) return null
  if (!value.length)
    return <EmptyState title={I18n.t('CAMERA_NO_PHONE_CLIPS')} desc={I18n.t('CAMERA_NO_PHONE_CLIPS_NOTE')} />
  return (
    <DayList
      isGrouped
      days={groupByDay(value, ({ beginTime }) => beginTime)}
      keyExtractor={({ path }) => path}
      renderItem={({ path, beginTime }) => (
        <Row
          name={writeTime(beginTime)}
          icon={Video}
          onPress={() => navigation.push('VideoPlayerScreen', { uri: findPath(path), title: writeMoment(beginTime) })}
        />
      )}
    />
  )
})
