/*
 * Draws the round picture that stands for a person, and the matching icon for adding one. `Face`
 * looks for a picture address in the person's data: with one it shows the image and a badge at its
 * corner, without one a coloured circle with a letter. Both components use `faceStyles`, so they
 * have the same size.
 */
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { MessageCircle, UserPlus } from '../../ui/icons'
import { QXText } from '../../ui/text/QXText'
import { QXImage } from '../../ui/touch/QXImage'
import { getPersonName, type Person } from './people'

/** A person's picture, with a badge for the service it comes from; without a picture the first letter of their name. */
export function Face({ person }: { person: Person }) {
  const styles = faceStyles.use()
  // `||` also passes over an empty avatar, which `??` would keep.
  const uri: string | undefined = person['extraInfo']?.avatar || person['wxAvatar'] // both come from WeChat
  // Spreading the name splits it by code points, so an emoji at its start isn't cut in half.
  // `getPersonName` falls back to a general word, so there is a first character.
  if (!uri)
    return (
      <View style={[styles.face, styles.letter]}>
        <QXText role="heading" aria-hidden style={styles.letterText}>
          {[...getPersonName(person)][0]!.toLocaleUpperCase()}
        </QXText>
      </View>
    )
  return (
    <View>
      <QXImage source={{ uri }} style={styles.face} />
      <View style={styles.badge}>
        <MessageCircle size={HorizontalSize(22)} color={styles.letterText.color as string} />
      </View>
    </View>
  )
}

/** The icon for "Add a person". */
export function NewFace() {
  const styles = faceStyles.use()
  return (
    <View style={[styles.face, styles.letter]}>
      <UserPlus size={HorizontalSize(36)} color={styles.letterText.color as string} />
    </View>
  )
}

const faceStyles = createStyles((colors) => ({
  face: { width: HorizontalSize(72), height: HorizontalSize(72), borderRadius: radius.round },
  letter: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.pairButtonBackgroundColor },
  letterText: { color: colors.highLightTextColor },
  badge: {
    position: 'absolute',
    end: -HorizontalSize(6),
    bottom: -HorizontalSize(4),
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
}))
