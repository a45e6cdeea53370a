/*
 * Draws a member as a row with a picture, a name and the kind of membership. The end of the
 * membership decides between guest and member, and `isOwner` decides whether the row can be swiped
 * or pressed. The row keeps no state of its own; it reports presses, removal and opening to its
 * parent.
 */
import { useMemo } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { CircleUserRound, MessageCircle } from '../../../ui/icons'
import { Row } from '../../../ui/page/Row'
import { SwipeButton, SwipeRow, type SwipeRowHandle } from '../../../ui/rows/SwipeRow'
import { type Drawing, QXImage } from '../../../ui/touch/QXImage'
import { describeEnd, getMemberName, type Member } from './members'

/** A face, with a small badge for where it comes from. */
const createFace =
  (uri: string): Drawing =>
  ({ size }) => {
    // Read inside the drawing, not in `createFace`, so the styles are asked for at each rendering.
    const styles = rowStyles.use()
    return (
      <View>
        <QXImage source={{ uri }} style={{ width: size, height: size, borderRadius: radius.round }} />
        <View style={styles.badge}>
          <MessageCircle size={HorizontalSize(18)} color={styles.badgeIcon.color as string} />
        </View>
      </View>
    )
  }

interface Props {
  member: Member
  /** Only the owner of the home gets further than reading. */
  isOwner: boolean
  onPress(): void
  onRemove(): void
  onOpen(row: SwipeRowHandle): void
}

/** One of the people a home is shared with; swiped aside, the row offers to remove them. */
export function MemberRow({ member, isOwner, onPress, onRemove, onOpen }: Props) {
  // A set end makes the person a guest and adds a description; without one the row says member and
  // has no second line.
  const { expiredAt } = member
  // `||` also passes over an empty avatar, so '' leads on to `wxAvatar`, and without either the
  // general icon is used.
  const picture: string | undefined = member['extraInfo']?.avatar || member['wxAvatar'] // both come from WeChat
  // `createFace` makes a new function at each call. Rendered as a component, a new function would
  // count as another type and React would mount the picture again, so it is kept until the address
  // changes.
  const icon = useMemo(() => (picture ? createFace(picture) : CircleUserRound), [picture])
  const name = getMemberName(member)
  const remove = <SwipeButton name={I18n.t('HOME_REMOVE_MEMBER')} of={name} danger onPress={onRemove} />
  return (
    <SwipeRow enabled={isOwner} slideCallback={onOpen} renderRightActions={() => remove}>
      <Row
        icon={icon}
        name={name}
        description={expiredAt ? describeEnd(expiredAt) : undefined}
        value={I18n.t(expiredAt ? 'GUEST_FOR_SHARE' : 'MEMBER_FOR_SHARE')}
        onPress={isOwner ? onPress : undefined}
      />
    </SwipeRow>
  )
}

const rowStyles = createStyles((colors) => ({
  badge: {
    position: 'absolute',
    end: -HorizontalSize(6),
    bottom: -HorizontalSize(4),
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
  badgeIcon: { color: colors.highLightTextColor },
}))
