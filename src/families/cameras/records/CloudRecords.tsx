/*
 * Lists a camera's cloud recordings, filtered by kind on the phone. The `RecordBook` holds the
 * pages read so far, and the filter only hides rows, so a rare kind may need many pages before it
 * fills the screen. An effect therefore keeps loading until enough matches have come or the search
 * has read its limit, after which the user decides whether it goes on. `searchStart` is the base
 * from which both numbers are counted. If nothing matches, `Hint` checks whether the detection
 * that would start such recordings is off.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { useReturn } from '../../../core/navigation/useReturn'
import { I18n } from '../../../core/texts/I18n'
import { startOfToday } from '../../../core/util/today'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { EmptyState } from '../../../ui/small/EmptyState'
import { useLoaded } from '../../../ui/page/useLoaded'
import { fillText } from '../../../ui/text/fillText'
import { QXText } from '../../../ui/text/QXText'
import { isRuleOn } from '../events/rule'
import { askLinked } from '../p2p/askLinked'
import { readMotion } from '../p2p/motion'
import { IOT_CAMERA_PROTOCOL } from '../p2p/protocol'
import { type CloudRecording, createCloudSource } from './cloudSource'
import { nextDay } from './DayStrip'
import { getDayOf } from './getDayOf'
import { mediaCache } from './mediaCache'
import { RecordBook } from './RecordBook'
import { RecordList } from './RecordList'
import { RecordRow } from './RecordRow'

/** The choices above the list, each with the `kind` of its recordings. */
const kinds = { DEFAULT: undefined, EVENT: 5, HUMAN: 1 } as const
type VideoType = keyof typeof kinds
/**
 * Has to have the same keys as `kinds`, since the choice bar looks up a text for each of them.
 */
const names = { DEFAULT: 'CAMERA_KIND_ALL', EVENT: 'CAMERA_KIND_EVENT', HUMAN: 'CAMERA_KIND_HUMAN' } as const

/** The search for one kind of recordings pauses after this many, until the user continues it. */
const searchLimit = 100
/** This many matches fill a screen. */
const screenful = 8

interface Props {
  camera: Thing
  navigation: ScreenNavigation
}

/** Says that there are no recordings. If motion or event detection is off, links to it, as it starts the recordings. */
const Hint = observer(function Hint({ camera, navigation, videoType }: Props & { videoType: VideoType }) {
  const styles = hintStyles.use()
  const did = stateOf(camera, IOT_CAMERA_PROTOCOL)?.did ?? ''
  // Without a `did` the camera isn't asked and `motion` stays undefined. An unknown level doesn't
  // count as off, so no link to motion detection appears.
  const { value: motion, refresh } = useLoaded(did, async () =>
    did ? askLinked(did, () => readMotion(did)) : undefined,
  )
  // Reads the level again after the user comes back, perhaps from the settings that the links
  // open.
  useReturn(navigation, refresh)
  const isMotionOff = motion?.level === 0 && videoType !== 'EVENT'
  const isEventOff = !isRuleOn(camera) && videoType !== 'HUMAN'
  const openMotion = () => navigation.push('IOTCameraMotionSettingScreen', { thing: camera, did })
  const openEvents = () => navigation.push('CameraEventDetectionScreen', { thing: camera })
  const renderLink = (name: 'CAMERA_MOTION_DETECTION_SWITCH' | 'CAMERA_EVENT_DETECTION_SWITCH', open: () => void) => (
    <QXText role="body" accessibilityRole="link" onPress={open} style={styles.link}>
      {I18n.t(name)}
    </QXText>
  )
  const motionLink = renderLink('CAMERA_MOTION_DETECTION_SWITCH', openMotion)
  const eventLink = renderLink('CAMERA_EVENT_DETECTION_SWITCH', openEvents)
  // Among all kinds, one working detection is enough to expect recordings, so both must be off.
  // For a single kind, the lines above have already ruled out the detection that doesn't matter:
  // with 'EVENT' chosen, `isMotionOff` is false whatever the level.
  const hasHint = videoType === 'DEFAULT' ? isMotionOff && isEventOff : isMotionOff || isEventOff
  if (!hasHint) return <EmptyState title={I18n.t('NO_CLOUD_VIDEOS')} />
  return (
    <View>
      <EmptyState title={I18n.t('NO_CLOUD_VIDEOS')} style={styles.state} />
      <QXText role="body" style={styles.hint}>
        {isMotionOff && isEventOff
          ? fillText(I18n.t('CAMERA_ENABLE_BOTH'), { motion: motionLink, events: eventLink })
          : fillText(I18n.t('CAMERA_ENABLE_PLEASE'), { feature: isMotionOff ? motionLink : eventLink })}
      </QXText>
    </View>
  )
})

/** A camera's recordings in the cloud, for all days. */
export const CloudRecords = observer(function CloudRecords({ camera, navigation }: Props) {
  const { deviceid } = camera
  const styles = hintStyles.use()
  const [videoType, setVideoType] = useState<VideoType>('DEFAULT')
  const [source] = useState(() => createCloudSource(deviceid))
  // Source and book are created once and outlive every render. The end of today is passed as a
  // function, so it is worked out when the book asks and not when the screen opens.
  const [book] = useState(() => new RecordBook(source, () => [nextDay(startOfToday())]))
  useEffect(() => void book.refresh(), [book])

  const isShown = ({ kind }: CloudRecording) => videoType === 'DEFAULT' || kind === kinds[videoType]
  const { records, state } = book
  const shown = records.filter(isShown).length
  /** Number of recordings when the current search started. */
  const [searchStart, startSearch] = useState({ read: 0, shown: 0 })
  // Setting state while rendering ends here after one repeat, as a length is never below 0.
  if (records.length < searchStart.read) startSearch({ read: 0, shown: 0 }) // the list was reloaded
  // Example: 40 recordings are read and 3 match when a kind is chosen. Pages load until 8 match or
  // 140 are read. If the user continues there with 5 matches, the next goal is 13 matches or 240
  // recordings.
  const hasFewMatches = shown - searchStart.shown < screenful
  const needsMore = hasFewMatches && state === 'loaded'
  const isSearchLong = records.length - searchStart.read >= searchLimit
  // recordings of the chosen kind may be on a later page
  useEffect(() => {
    // `records` is among the dependencies so that a new page without enough matches runs this
    // again, even if the two conditions stay the same.
    if (needsMore && !isSearchLong) void book.loadMore()
  }, [book, needsMore, isSearchLong, records])
  const continueSearch = () => startSearch({ read: records.length, shown })

  const openPlayer = (record: CloudRecording) =>
    navigation.push('CameraVideoPlayerScreen', {
      deviceEntity: camera,
      currentVideoItem: record,
      sourceArray: getDayOf(book.records, record),
      // Lets the player screen take a recording out of the book of this list.
      updateSourceArray: (id: string) => book.drop(id),
    })
  return (
    <View style={styles.page}>
      <View style={styles.bar}>
        <ChoiceBar<VideoType>
          label={I18n.t('CAMERA_KINDS')}
          value={videoType}
          choices={(Object.keys(kinds) as VideoType[]).map((value) => ({ value, text: I18n.t(names[value]) }))}
          onPress={(next) => {
            setVideoType(next)
            // Matches that are already in the list count for the new kind, hence `shown` is 0, but
            // only recordings read from now on count towards the limit.
            startSearch({ read: records.length, shown: 0 })
          }}
        />
      </View>
      <RecordList
        book={book}
        isShown={isShown}
        renderRow={(record) => (
          <RecordRow
            record={record}
            getPicture={() => mediaCache.getPicture(deviceid, record, (file) => source.savePicture(record, file))}
            onPress={() => openPlayer(record)}
          />
        )}
        onMore={() => hasFewMatches || continueSearch()}
        onSearch={needsMore && isSearchLong ? continueSearch : undefined}
        empty={<Hint {...{ camera, navigation, videoType }} />}
      />
    </View>
  )
})

/**
 * Shared by the page and its hint. `state` doesn't grow, so that the text with the links can
 * follow right below the title.
 */
const hintStyles = createStyles((colors) => ({
  page: { flex: 1 },
  bar: { padding: HorizontalSize(28), paddingBottom: 0 },
  state: { flexGrow: 0 },
  hint: { paddingHorizontal: HorizontalSize(70), textAlign: 'center', color: colors.descColor },
  link: { color: colors.highLightTextColor },
}))
