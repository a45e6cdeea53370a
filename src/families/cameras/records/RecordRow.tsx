/*
 * Draws one recording as a row of a list and provides the hook that finds its still picture. The
 * row shows a video icon until the hook returns an address, and puts the time, the title or sign,
 * and the length into words. The hook asks the caller's function for a file path, turns that into
 * an address and keeps it with the recording's id. If no picture was found, it tries again on
 * reconnection.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { writeLength, writeTime } from '../../../core/util/words'
import { getPictureAddress } from '../../../native/localPicture'
import { Trash2, Video } from '../../../ui/icons'
import { Row } from '../../../ui/page/Row'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { onReconnect } from '../../../core/session/onReconnect'
import { getSign, type Recording } from './Recording'

type GetPicture<R> = (record: R) => Promise<string | undefined>

/** The still picture of a recording, once it is on this phone. */
export function usePicture<R extends Recording>(record: R | undefined, getPicture?: GetPicture<R>): string | undefined {
  // The id is kept with the address so that a picture found for one recording is not shown for the
  // next one when the same component gets a new record.
  const [found, setFound] = useState<{ id: string; address: string }>()
  useEffect(() => {
    if (!record || !getPicture) return undefined
    // `isOver` is set once the effect has been cleaned up, `isThere` once a picture was found.
    // They belong to this run of the effect, so a new record starts with both false.
    let [isOver, isThere] = [false, false]
    const loadPicture = async () => {
      const path = await getPicture(record)
      const address = path && (await getPictureAddress(path))
      // Drops an answer that arrives after the cleanup. If there is no picture, `isThere` stays
      // false and the next reconnection asks again.
      if (isOver || !address) return
      isThere = true
      setFound({ id: record.id, address })
    }
    void loadPicture()
    const stop = onReconnect(() => !isThere && void loadPicture())
    return () => {
      isOver = true
      stop()
    }
    // oxlint-disable-next-line react/exhaustive-deps -- a list that is loaded anew tries again what was missing
  }, [record])
  // While a new record's picture is loading, the old address is still in the state, but its id
  // differs and the result is undefined.
  return found?.id === record?.id ? found?.address : undefined
}

interface Props<R extends Recording> {
  record: R
  /**
   * Without this function no picture is looked for and the row keeps the video icon.
   */
  getPicture?: GetPicture<R>
  /** The time by the camera's own clock, in place of the phone's. */
  time?: string
  /** This recording is in the player. */
  isChosen?: boolean
  onPress(): void
  /**
   * If this is given, a delete button takes the place of the sign.
   */
  onDelete?(): void
}

/** A recording in a list: its picture, when it was, how long, and a sign for what started it. */
export function RecordRow<R extends Recording>(props: Props<R>) {
  // The default applies only when `time` is undefined. An empty string would be shown as it is, so
  // a caller has to pass its own words for an unknown time.
  const { record, getPicture, time = writeTime(record.at), isChosen, onPress, onDelete } = props
  const styles = rowStyles.use()
  const address = usePicture(record, getPicture)
  const sign = getSign(record.kind)
  const tone = styles.sign.color as string
  const face = (
    <View style={styles.picture}>
      {address ? (
        <QXImage source={{ uri: address }} imgErr={Video} resizeMode="cover" style={styles.image} />
      ) : (
        <Video size={HorizontalSize(40)} color={tone} />
      )}
    </View>
  )
  const aside = onDelete && (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('CAMERA_DELETE_RECORDING', { name: time })}
      hitSlop={12}
      onPress={onDelete}
    >
      <Trash2 size={HorizontalSize(40)} color={styles.delete.color as string} />
    </QXTouchableOpacity>
  )
  const mark = <sign.icon size={HorizontalSize(34)} color={isChosen ? (styles.chosen.color as string) : tone} />
  // An unknown length of 0 gives false, which the filter in the description removes together with
  // its separator. With 12.4 seconds, `writeLength` gets 12.
  const length = record.seconds > 0 && writeLength(Math.round(record.seconds))
  return (
    <Row
      name={time}
      description={[record.title || I18n.t(sign.name), length].filter(Boolean).join(' · ')}
      face={face}
      control={!onDelete && mark}
      aside={aside}
      arrow={false}
      onPress={onPress}
    />
  )
}

const rowStyles = createStyles((colors) => ({
  picture: {
    width: 96,
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.mark,
    backgroundColor: colors.buttonUnselectColor,
  },
  image: { width: '100%', height: '100%' },
  sign: { color: colors.descColor },
  chosen: { color: colors.highLightTextColor },
  delete: { color: colors.errorTextColor },
}))
