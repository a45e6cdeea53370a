/*
 * Shows one camera's recordings of a chosen day, sorted by the hour, below a player for the one
 * that was picked. The two exported pages share the same component and differ in the source they
 * create, the title and the search for a lack. The source lives as long as the page, while each
 * chosen day gets a new book that loads the list through it. Pictures and clips reach the rows and
 * the player by way of the media cache. A deletion goes to the source first; the book, the opening
 * page, the player and the cache follow only when it has worked.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import { type ReactElement, useCallback, useEffect, useState } from 'react'
import { View } from 'react-native'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { startOfToday } from '../../../core/util/today'
import { writeClock } from '../../../core/util/words'
import { awaitChange } from '../../../things/changes/awaitChange'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { isOwners } from '../../../things/settings/deviceRows'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { ChevronDown, ChevronUp } from '../../../ui/icons'
import type { Day } from '../../../ui/lists/DayList'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { useFullScreen } from '../shared/useFullScreen'
import { VideoStage } from '../shared/VideoStage'
import { findPictureLack } from '../webrtc/findPictureLack'
import { ClipPlayer } from './ClipPlayer'
import { createCloudSource } from './cloudSource'
import { DayStrip, nextDay } from './DayStrip'
import { mediaCache } from './mediaCache'
import type { HistoryParams } from './pages'
import { createPhoneSource } from './phoneSource'
import { RecordBook } from './RecordBook'
import type { Recording, RecordSource } from './Recording'
import { RecordList } from './RecordList'
import { RecordRow, usePicture } from './RecordRow'

/**
 * Midnight in milliseconds by the phone's clock. It has to match `startOfToday()` exactly, as days
 * are compared with `===`.
 */
const startOfDay = (at: number) => dayjs(at).startOf('day').valueOf()

/** The heading of an hour's recordings. A press folds them. */
function HourTitle({ title, isFolded, onPress }: { title: string; isFolded: boolean; onPress(): void }) {
  const styles = pageStyles.use()
  const Arrow = isFolded ? ChevronDown : ChevronUp
  return (
    <QXTouchableOpacity
      accessibilityLabel={title}
      aria-expanded={!isFolded}
      timeOutInterval={-1}
      onPress={onPress}
      style={styles.hour}
    >
      <QXText role="note" digits style={styles.hourName}>
        {title}
      </QXText>
      <Arrow size={HorizontalSize(34)} color={styles.hourName.color as string} />
    </QXTouchableOpacity>
  )
}

/** Sorts a day's recordings by the hour; the newest ones of today have a name of their own. */
function groupByHour<R extends Recording>(records: readonly R[], day: number): Day<R>[] {
  // A map keeps the order of insertion, so the hours come out in the order of the records: the
  // newest first if the list is.
  const hours = new Map<string, R[]>()
  // Takes the first record as the newest, so the list must be sorted. With records of today at
  // 14:50, 14:10 and 13:05, hour 14 becomes the latest group with two records and hour 13 keeps
  // its clock time. An empty day or an earlier one gives undefined, which no hour equals.
  const newest = day === startOfToday() && records[0] ? dayjs(records[0].at).hour() : undefined
  for (const record of records) {
    const hour = dayjs(record.at).hour()
    const title = hour === newest ? I18n.t('LATEST_EVENT') : writeClock(hour, 0)
    hours.set(title, [...(hours.get(title) ?? []), record])
  }
  return [...hours].map(([title, data]) => ({ title, data }))
}

/**
 * `R` ties the params to the source, so that a page can only be given recordings that its source
 * knows how to load.
 */
interface HistoryProps<R extends Recording> {
  navigation: ScreenNavigation
  params: HistoryParams<R>
  title: TextKey
  createSource(deviceid: string): RecordSource<R>
  /** Finds out why no recording can be loaded. */
  findLack?: typeof findPictureLack
}

/** Files of one camera's recordings. Each is loaded once. */
function useFiles<R extends Recording>(deviceid: string, source: RecordSource<R>) {
  // Keeps its identity between renders while camera and source stay the same, so effects that
  // depend on it needn't run again. The cache picks the file, and the source only fills it.
  const getPicture = useCallback(
    (record: R) => mediaCache.getPicture(deviceid, record, (file) => source.savePicture(record, file)),
    [deviceid, source],
  )
  const getClip = useCallback(
    (record: R) => mediaCache.getClip(deviceid, record, (file) => source.saveClip(record, file)),
    [deviceid, source],
  )
  // Removes the clip but keeps the picture. The next `getClip` finds no file and downloads it
  // again.
  const dropClip = (record: R) => mediaCache.forget(deviceid, record, ['mp4'])
  return { getPicture, getClip, dropClip }
}

/** Widens the period by a moment, as lists may or may not include its ends. */
const margin = 1000

/** Deletes a recording. True also if another phone has deleted it, or if only the answer was lost. */
async function deleteRecording<R extends Recording>(source: RecordSource<R>, record: R): Promise<boolean> {
  // Turns an error into false, so that callers get an answer in every case and need no `catch` of
  // their own.
  const logFailure = (error: unknown) => {
    LogUtil.warn('deleteVideo ', nameFailure(error))
    return false
  }
  // `remove` is optional in a source. The page offers deletion only if it exists, which is what
  // the `!` relies on.
  if (await source.remove!(record).catch(logFailure)) return true
  // An empty list counts as gone too, since `every` is true for it.
  const isGone = (left: readonly R[]) => left.every(({ id }) => id !== record.id)
  // Asks for the short period around the recording: for one at 50,000 from 51,000 back to 49,000,
  // the later end first. If this request fails as well, the deletion counts as failed.
  return source.readPage(record.at + margin, record.at - margin).then(isGone, logFailure)
}

/** A camera's recordings day by day, one of them in the player above. */
const History = observer(function History<R extends Recording>({
  navigation,
  params,
  title,
  createSource,
  findLack,
}: HistoryProps<R>) {
  const { deviceEntity, currentVideoItem, sourceArray = [], updateSourceArray } = params
  const thing = useCurrentThing(deviceEntity, navigation)
  const { deviceid } = deviceEntity
  const styles = pageStyles.use()
  // Created once by the initializer. A new source at each render would change the callbacks below,
  // and a phone's source would lose the queue that loads its pictures one by one.
  const [source] = useState(() => createSource(deviceid))
  /** Users with whom the camera is shared can't delete. */
  const mayDelete = Boolean(source.remove) && isOwners(thing)
  const { getPicture, getClip, dropClip } = useFiles(deviceid, source)
  const [playing, setPlaying] = useState(currentVideoItem)
  const cover = usePicture(playing, getPicture)
  // Opens on the day of the given recording, or on today without one.
  const [day, setDay] = useState(() => (currentVideoItem ? startOfDay(currentVideoItem.at) : startOfToday()))
  // The limits are in the order of `readPage`: before, then after. `known` fills the book without
  // a request.
  const createBook = (begin: number, known?: readonly R[]) =>
    new RecordBook(source, () => [nextDay(begin), begin], known)
  // The recordings from the params belong to the first day only; books for other days begin empty.
  const [book, setBook] = useState(() => createBook(day, sourceArray))
  const [folded, setFolded] = useState<ReadonlySet<string>>(new Set())
  const [isEditing, setEditing] = useState(false)
  const [isFull, turnFull] = useFullScreen(navigation)
  const findThisLack = () => findLack?.(navigation, thing)
  const word = I18n.t(isEditing ? 'SAVE' : 'EDIT')
  // Without the right to delete there is no word for the header, as editing does nothing but show
  // the delete buttons of the rows.
  useHeader(navigation, I18n.t(title), mayDelete ? word : undefined, () => setEditing(!isEditing))
  useEffect(() => navigation.setOptions({ headerShown: !isFull }), [navigation, isFull])
  // Runs once for each book and loads only an empty one. Deleting the last recording of a day
  // therefore starts no new request, as the book stays the same.
  useEffect(() => {
    if (!book.records.length) void book.refresh()
  }, [book])

  const chooseDay = (next: number) => {
    // Pressing the current day again keeps its book with everything loaded so far.
    if (next === day) return
    setDay(next)
    // Folded hours are remembered by title, and the same titles return on other days. Without
    // this, hours of the new day would start out folded.
    setFolded(new Set())
    // Passes `next`, since `day` still has the old value until the next render.
    setBook(createBook(next))
  }
  const askToDeleteRecord = async (record: R) => {
    if (!(await askToDelete({ title: I18n.t('CONFIRM_DELETE_EVENT_FOR') }))) return
    // Not awaited here, so that `awaitChange` can follow the running work. Its answer only decides
    // about the message of success, while the result of `work` decides whether the recording goes.
    const work = deleteRecording(source, record)
    const isDone = await awaitChange(work)
    // Nothing on this page has changed up to here, so a failure needs no undoing.
    if (!(await work)) return toast('OPERATE_FAIL')
    book.drop(record.id)
    updateSourceArray?.(record.id)
    // Looks at the latest choice rather than `playing`, as the user may have picked another
    // recording during the request. That one goes on playing.
    setPlaying((latest) => (latest?.id === record.id ? undefined : latest))
    if (isDone) toast('DELETE_EVENT_SUCCESS')
    await mediaCache.forget(deviceid, record)
  }
  const toggleHour = (hour: string) => {
    // Changes a copy, because React skips the render if it gets the same set again.
    const next = new Set(folded)
    // `delete` returns true if the hour was folded, and has then unfolded it; otherwise the hour
    // is added.
    if (!next.delete(hour)) next.add(hour)
    setFolded(next)
  }
  // A folded hour keeps its title and loses only its rows, so that its heading stays there to
  // unfold it.
  const group = (records: readonly R[]) =>
    groupByHour(records, day).map((hour) => (folded.has(hour.title) ? { ...hour, data: [] } : hour))
  // The keys give each recording a player of its own and each day a list of its own, so neither
  // starts with the state of the one before. In full screen the strip and the list are unmounted,
  // while book, day and folded hours stay in this component.
  return (
    <Page scrolls={false}>
      {playing ? (
        <ClipPlayer
          key={playing.id}
          navigation={navigation}
          record={playing}
          cover={cover}
          getClip={getClip}
          dropClip={dropClip}
          findLack={findThisLack}
          onDelete={mayDelete ? () => void askToDeleteRecord(playing) : undefined}
          isFull={isFull}
          turnFull={turnFull}
        />
      ) : (
        <VideoStage phase="prompt" prompt={I18n.t('CAMERA_CHOOSE_RECORDING')} />
      )}
      {!isFull && (
        <>
          <View style={styles.strip}>
            <DayStrip day={day} onChoose={chooseDay} getMarks={source.readDays} />
          </View>
          <RecordList
            key={day}
            book={book}
            group={group}
            renderTitle={(hour) => (
              <HourTitle title={hour} isFolded={folded.has(hour)} onPress={() => toggleHour(hour)} />
            )}
            renderRow={(record) => (
              <RecordRow
                record={record}
                getPicture={getPicture}
                isChosen={record.id === playing?.id}
                onPress={() => setPlaying(record)}
                onDelete={isEditing && mayDelete ? () => void askToDeleteRecord(record) : undefined}
              />
            )}
            findLack={findThisLack}
            empty={<EmptyState title={I18n.t('CAMERA_QUIET_DAY')} desc={I18n.t('CAMERA_QUIET_DAY_NOTE')} />}
          />
        </>
      )}
    </Page>
  )
}) as <R extends Recording>(props: HistoryProps<R>) => ReactElement

/** A camera's recordings in the cloud, day by day, with a player. */
export const CameraVideoPlayerScreen = ({ navigation, route }: ScreenProps<'CameraVideoPlayerScreen'>) => (
  <History navigation={navigation} params={route.params} title="MY_CLOUD_SERVICE" createSource={createCloudSource} />
)
/** The recordings of an old phone that serves as a camera, day by day, with a player. */
export const PhoneCameraVideoPlayerScreen = ({ navigation, route }: ScreenProps<'PhoneCameraVideoPlayerScreen'>) => (
  <History
    navigation={navigation}
    params={route.params}
    title="VIDEO_LIST"
    createSource={createPhoneSource}
    findLack={findPictureLack}
  />
)

const pageStyles = createStyles((colors) => ({
  strip: { paddingVertical: VerticalSize(16) },
  hour: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: HorizontalSize(58),
    backgroundColor: colors.appBackgroundColor,
  },
  hourName: { color: colors.descColor, fontWeight: '600' },
}))
