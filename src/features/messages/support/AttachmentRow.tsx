/*
 * Shows picked attachments as tiles with a delete badge and offers a button to add more while
 * there is room. The parent owns the list; this row reads it and asks for changes through
 * onChange. Adding and replacing share one path: the gallery is opened first, and the outcome is
 * worked out on the list as it is afterwards.
 */
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Film, Image, Plus, X } from '../../../ui/icons'
import { useOnce } from '../../../ui/touch/useOnce'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { TouchableOrView } from '../../../ui/small/TouchableOrView'
import {
  type FeedbackAttachment,
  isSameFile,
  isVideo,
  maxAttachments,
  pickAttachment,
  type PickOptions,
} from './attachments'

interface Props {
  title: TextKey
  /**
   * Entries are told apart by reference when one is replaced or deleted, so the parent must keep
   * the same objects between renders. Their uri is the React key.
   */
  images: readonly FeedbackAttachment[]
  /** Gets a function that changes the list, as it may have changed while the gallery was open. */
  onChange(next: (images: readonly FeedbackAttachment[]) => readonly FeedbackAttachment[]): void
  /**
   * Handed to pickAttachment unchanged, for a new file as well as for a replacement.
   */
  options: PickOptions
  /** A press on a picture chooses another one in its place. */
  replaces?: boolean
}

/** The attachments as small pictures, and a button to add one. */
export function AttachmentRow({ title, images, onChange, options, replaces }: Props) {
  const styles = rowStyles.use()
  const colors = getThemeColor(useQXColorScheme())
  // With old given, the picked file takes that picture's place; without it, the file goes to the
  // end of the list.
  const pickFile = async (old?: FeedbackAttachment) => {
    const picked = await pickAttachment(options)
    // Nothing was picked, so the list stays as it was.
    if (!picked) return
    onChange((now) => {
      // A file that is in the list already changes nothing, also when it was meant to replace
      // another one. Handing back the same array lets a React state setter see that there is no
      // change.
      if (now.some((image) => isSameFile(image, picked))) return now
      // If old was deleted in the meantime, no entry matches and the picked file is dropped.
      if (old) return now.map((image) => (image === old ? picked : image))
      // The add button is hidden at the limit, but the list may have filled up since the press, so
      // the room is checked again here.
      return now.length < maxAttachments ? [...now, picked] : now
    })
  }
  // Calls pickFile without a picture, so this path appends.
  const [, add] = useOnce(() => pickFile())
  return (
    <View style={styles.box}>
      <QXText role="note">{I18n.t(title)}</QXText>
      <View style={styles.row}>
        {images.map((image) => (
          <View key={image.uri}>
            <TouchableOrView
              accessibilityLabel={image.fileName}
              onPress={replaces ? () => void pickFile(image) : undefined}
              style={styles.tile}
            >
              {isVideo(image.fileName, image.fileType) ? (
                <Film size={HorizontalSize(52)} color={colors.descColor} />
              ) : (
                <QXImage
                  accessibilityLabel={image.fileName}
                  source={{ uri: image.uri }}
                  imgErr={Image}
                  resizeMode="cover"
                  style={styles.picture}
                />
              )}
            </TouchableOrView>
            <QXTouchableOpacity
              accessibilityLabel={`${I18n.t('DELETE')}, ${image.fileName}`}
              timeOutInterval={-1}
              hitSlop={10}
              onPress={() => onChange((now) => now.filter((one) => one !== image))}
              style={styles.badge}
            >
              <X size={14} strokeWidth={2.5} color={colors.buttonTitleColor} />
            </QXTouchableOpacity>
          </View>
        ))}
        {images.length < maxAttachments && (
          <QXTouchableOpacity
            accessibilityLabel={I18n.t('FEEDBACK_CHOOSE_IMAGE_TITLE')}
            timeOutInterval={-1} // the gallery itself keeps a second press away
            onPress={() => void add()}
            style={[styles.tile, styles.add]}
          >
            <Plus size={HorizontalSize(48)} color={colors.highLightTextColor} />
          </QXTouchableOpacity>
        )}
      </View>
    </View>
  )
}

const rowStyles = createStyles((colors) => {
  // One size for the tile and the picture in it, so that the picture fills the tile. The badge
  // reaches 10 beyond the tile's corner; it is a sibling of the tile and not its child, as the
  // tile's hidden overflow would cut it off.
  const size = HorizontalSize(132)
  return {
    box: { gap: VerticalSize(26), paddingVertical: VerticalSize(22), paddingHorizontal: HorizontalSize(30) },
    row: { flexDirection: 'row', gap: HorizontalSize(28) },
    tile: {
      width: size,
      height: size,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderRadius: radius.field,
      backgroundColor: colors.inputColor,
    },
    add: { backgroundColor: colors.secondaryButtonBackgroundColor },
    picture: { width: size, height: size },
    badge: {
      position: 'absolute',
      top: -10,
      end: -10,
      width: 24,
      height: 24,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.round,
      backgroundColor: colors.ToastBackColor,
    },
  }
})
