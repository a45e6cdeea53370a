import { I18n } from '../../core/texts/I18n'
import { Row } from '../../ui/page/Row'
import { SwipeButton, SwipeRow, type SwipeRowHandle } from '../../ui/rows/SwipeRow'
import { Face } from './Face'
import { describeAccount, describeEnd, getEnd, getPersonName, type Person } from './people'
import { spoken } from '../../ui/text/spoken'

interface Props {
  person: Person
  /** Shown if the sharing has no end. */
  endless?: string
  onPress?(): void
  /** Removes the person; the row is swiped aside for it. */
  onRemove?(): void
  onOpen?(row: SwipeRowHandle): void
}

/** A person with whom something is shared, and until when. */
export function PersonRow({ person, endless, onPress, onRemove, onOpen }: Props) {
  const end = getEnd(person)
  const name = getPersonName(person)
  const account = describeAccount(person)
  const term = end ? describeEnd(end) : endless
  const remove = <SwipeButton name={I18n.t('SHARE_REMOVE')} of={name} danger onPress={() => onRemove?.()} />
  return (
    <SwipeRow enabled={Boolean(onRemove)} slideCallback={onOpen} renderRightActions={() => remove}>
      <Row
        face={<Face person={person} />}
        name={name.replace('@', '\u200b@')} // without a nickname this is an email address, which breaks best there
        description={[account, term].filter(Boolean).join('\n')}
        accessibilityLabel={spoken(name, term, account)}
        onPress={onPress}
      />
    </SwipeRow>
  )
}
