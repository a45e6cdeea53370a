import dayjs from 'dayjs'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { ChevronRight, CircleUserRound, MessageCircle } from '../../../ui/icons'
import { SwipeRow, type SwipeRowHandle } from '../../../ui/rows/SwipeRow'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getMemberName, type Member } from './homeActions'

export function describeEnd(time: number): string {
  const day = dayjs(time)
  return I18n.t('EXPIRE_ON', { y: day.format('YYYY'), m: day.format('MM'), d: day.format('DD') })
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
  const styles = rowStyles.use()
  const { expiredAt } = member
  const picture: string | undefined = member['extraInfo']?.avatar || member['wxAvatar'] // both come from WeChat
  const remove = (
    <QXTouchableOpacity accessibilityLabel={I18n.t('HOME_REMOVE_MEMBER')} style={styles.remove} onPress={onRemove}>
      <QXText style={styles.removeText}>{I18n.t('HOME_REMOVE_MEMBER')}</QXText>
    </QXTouchableOpacity>
  )
  return (
    <SwipeRow enabled={isOwner} slideCallback={onOpen} renderRightActions={() => remove}>
      <QXTouchableItem
        leftImage={picture ? { uri: picture } : CircleUserRound}
        leftImageStyle={styles.picture}
        cornerIcon={picture ? MessageCircle : undefined}
        name={getMemberName(member)}
        description={expiredAt ? describeEnd(expiredAt) : undefined}
        value={I18n.t(expiredAt ? 'GUEST_FOR_SHARE' : 'MEMBER_FOR_SHARE')}
        {...(isOwner && { rightImage: ChevronRight, rightImageProps: { needRTL: true }, onPress })}
      />
    </SwipeRow>
  )
}

const rowStyles = createStyles((colors) => ({
  picture: { borderRadius: Size(24) },
  remove: {
    minWidth: HorizontalSize(180),
    paddingHorizontal: HorizontalSize(32),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.errorTextColor,
  },
  removeText: { color: colors.whiteOrBlack, fontSize: Size(28), fontWeight: '600' },
}))
