/*
 * Turns the desk's comments into plain views and draws each as a bubble with author, time, text,
 * attachments and folded details. toViews runs once per load, while splitting the text into words
 * and facts and finding links happen at rendering. What a touch on an attachment does depends on
 * its kind: pictures open in the viewer, videos in the player if that screen is registered, and
 * the rest outside the app.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { toList, toNumber, toText } from '../../../core/util/outside'
import { writeTime } from '../../../core/util/words'
import type { ZenDeskComment } from '../../../native/push'
import { BookOpen, Headset, Image, Play, UserRound } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { openOutside } from '../openOutside'
import { decode, isDocument, isVideo } from './attachments'
import type { Conversation } from './desk'
import { findLinks } from './links'
import { readReport } from './report'

/** A comment as the page shows it. */
export interface CommentView {
  /**
   * Used as the React key in the talk and compared as text with the id of a request's last
   * comment.
   */
  msgId: ZenDeskComment['id']
  /**
   * The whole body as sent. Comment splits it with readReport, so it may still hold the technical
   * details.
   */
  txt: string
  /**
   * Made a number by toNumber, because the talk compares times to find the newest comment and to
   * set the day headings.
   */
  time: number
  /**
   * Passed through toList, since Comment reads its length and Attachments filters it.
   */
  attachments: ZenDeskComment['attachments']
  /** Written by the support desk, not by the user. */
  isAgent: boolean
}
/** The comments as the page shows them, in the desk's order. */
export const toViews = ({ userList, commentList }: Conversation): CommentView[] =>
  commentList.map(({ id, body, attachments, createTime, authorId }) => ({
    msgId: id,
    txt: toText(body),
    time: toNumber(createTime),
    attachments: toList(attachments),
    isAgent: userList.find((user) => String(user.id) === String(authorId))?.isAgent ?? false,
  }))

/**
 * Named once because the route is both looked up with hasRoute and pushed.
 */
const playerRoute = 'VideoPlayerScreen'

/**
 * Reads the name parameter of an address: "?id=4&name=my+lamp.jpg#top" gives "my+lamp.jpg" and
 * then "my lamp.jpg". The sign before "name" keeps a parameter such as "filename" from matching.
 * Pluses become spaces before decode runs, so a plus that decode itself brings forth stays a plus.
 */
const getFileName = (url: string): string => decode(/[?&]name=([^&#]*)/.exec(url)?.[1]?.replaceAll('+', ' ') ?? '')
/**
 * Takes the type from the list of attachments; in this module it stands in front of any global
 * File type.
 */
type File = ZenDeskComment['attachments'][number]
/**
 * Judges by the name in the address together with the content type.
 */
const isVideoFile = ({ contentUrl, contentType }: File) => isVideo(getFileName(contentUrl), contentType)
/** Whether only another app can show the file. */
const needsOtherApp = ({ contentUrl, contentType }: File) => isDocument(getFileName(contentUrl), contentType)

/**
 * Draws a tile for each attachment: pictures as themselves, other files as an icon.
 */
function Attachments({ attachments, navigation }: Pick<CommentView, 'attachments'> & { navigation: ScreenNavigation }) {
  const styles = commentStyles.use()
  const { descColor } = getThemeColor(useQXColorScheme())
  // Whatever is neither a video nor a document counts as a picture, also a file of unknown kind.
  // The order is that of the attachments, and the viewer pages through exactly this list.
  const images = attachments
    .filter((file) => !isVideoFile(file) && !needsOtherApp(file))
    .map(({ contentUrl }) => contentUrl)
  const open = (file: File) => {
    // The place among the pictures, not among all attachments. With a.jpg, b.mp4 and c.png, images
    // holds a and c, so touching c gives 1 and touching b gives -1.
    const place = images.indexOf(file.contentUrl)
    // Place 0 is the first picture, hence >= 0. A video falls through to openOutside when no
    // player screen is registered, as documents do.
    if (place >= 0) navigation.push('ImageViewerScreen', { images, defaultIndex: place })
    else if (isVideoFile(file) && hasRoute(playerRoute)) navigation.push(playerRoute, { uri: file.contentUrl })
    else openOutside(file.contentUrl)
  }
  return (
    <View style={styles.files}>
      {attachments.map((file) => {
        const { contentUrl: uri } = file
        // Shown just for files that aren't in images, so BookOpen marks a document.
        const Mark = isVideoFile(file) ? Play : BookOpen
        return (
          <QXTouchableOpacity
            key={uri}
            accessibilityLabel={getFileName(uri) || I18n.t('FEEDBACK_ATTACHMENT')}
            onPress={() => open(file)}
            style={styles.file}
          >
            {images.includes(uri) ? (
              <QXImage source={{ uri }} imgErr={Image} resizeMode="cover" style={styles.picture} />
            ) : (
              <Mark size={HorizontalSize(56)} color={descColor} />
            )}
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
}

/**
 * Shows text in which the links that findLinks has found can be pressed.
 */
function TextWithLinks({ text }: { text: string }) {
  const styles = commentStyles.use()
  const pieces = findLinks(text)
  // Without a link the text is shown as it came, with no nested pieces.
  if (!pieces.some(({ link }) => link))
    return (
      <QXText role="body" selectable>
        {text}
      </QXText>
    )
  // The pieces are nested in one QXText, so that they flow as one paragraph. Their place can serve
  // as the key because they are worked out anew from the text and hold no state.
  return (
    <QXText role="body" selectable>
      {pieces.map(({ text: piece, link }, place) =>
        link ? (
          <QXText
            key={place}
            role="body"
            accessibilityRole="link"
            onPress={() => openOutside(link)}
            style={styles.link}
          >
            {piece}
          </QXText>
        ) : (
          piece
        ),
      )}
    </QXText>
  )
}

/** Technical details that the app had sent with the user's words, folded away at first. */
function SentDetails({ facts }: { facts: string }) {
  // Each comment keeps its own state. Unfolding makes the talk taller without adding a comment,
  // and the talk page relies on that difference when it decides whether to scroll.
  const [isOpen, setOpen] = useState(false)
  const styles = commentStyles.use()
  return (
    <>
      <QXTouchableOpacity
        accessibilityLabel={I18n.t('FEEDBACK_SENT_ALONG')}
        aria-expanded={isOpen}
        timeOutInterval={-1}
        hitSlop={10}
        onPress={() => setOpen(!isOpen)}
      >
        <QXText role="note" style={styles.link}>
          {I18n.t('FEEDBACK_SENT_ALONG')}
        </QXText>
      </QXTouchableOpacity>
      {isOpen && (
        <QXText role="note" selectable>
          {facts}
        </QXText>
      )}
    </>
  )
}

/** One comment. The support desk's stand at the start of the line, the user's at the end. */
export function Comment({ comment, navigation }: { comment: CommentView; navigation: ScreenNavigation }) {
  const { txt, time, attachments, isAgent } = comment
  const styles = commentStyles.use()
  const { descColor } = getThemeColor(useQXColorScheme())
  // Either part may be empty, and the bubble leaves an empty one out. A comment with nothing but a
  // picture therefore shows no blank line of text.
  const { words, facts } = readReport(txt)
  const Portrait = isAgent ? Headset : UserRound
  return (
    <View style={[styles.comment, !isAgent && styles.own]}>
      <View style={styles.author}>
        <Portrait size={HorizontalSize(30)} color={descColor} />
        <QXText role="note">{I18n.t(isAgent ? 'ORVANE_SERVICE' : 'ME')}</QXText>
        <QXText role="note" digits>
          {writeTime(time)}
        </QXText>
      </View>
      <View style={[styles.bubble, !isAgent && styles.ownBubble]}>
        {!!words && <TextWithLinks text={words} />}
        {attachments.length > 0 && <Attachments attachments={attachments} navigation={navigation} />}
        {!!facts && <SentDetails facts={facts} />}
      </View>
    </View>
  )
}

/**
 * Each bubble has its one corner of radius.mark at the top of the side where it stands. ownBubble
 * is laid over bubble, so it has to set the start corner back to radius.card before it marks the
 * end corner.
 */
const commentStyles = createStyles((colors) => {
  const size = HorizontalSize(200)
  return {
    comment: { maxWidth: '86%', alignSelf: 'flex-start', alignItems: 'flex-start', gap: VerticalSize(10) },
    own: { alignSelf: 'flex-end', alignItems: 'flex-end' },
    author: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: HorizontalSize(12),
      marginHorizontal: HorizontalSize(12),
    },
    bubble: {
      maxWidth: '100%', // also with an address that is longer than the line
      gap: VerticalSize(16),
      paddingVertical: VerticalSize(20),
      paddingHorizontal: HorizontalSize(28),
      borderRadius: radius.card,
      borderTopStartRadius: radius.mark,
      backgroundColor: colors.itemBackgroundColor,
    },
    ownBubble: {
      borderTopStartRadius: radius.card,
      borderTopEndRadius: radius.mark,
      backgroundColor: colors.cardLitBackgroundColor,
    },
    link: { color: colors.highLightTextColor },
    files: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(16) },
    file: {
      width: size,
      height: size,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderRadius: radius.field,
      backgroundColor: colors.inputColor,
    },
    picture: { width: size, height: size },
  }
})
