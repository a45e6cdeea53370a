import { I18n } from '../../core/texts/I18n'
import { Row } from '../../ui/page/Row'
import { SwipeButton, SwipeRow, type SwipeRowHandle } from '../../ui/rows/SwipeRow'
import { Face } from './Face'
import { describeAccount, describeEnd, getEnd, getPersonName, type Person } from './people'

interface Props {
  person: Person
  /** Said of those who stay for good. */
  endless?: string
  onPress?(): void
  /** Whoever may remove them swipes the row aside. */
  onRemove?(): void
  onOpen?(row: SwipeRowHandle): void
}

/** One of the people with whom something is shared: who they are, and until when. */
export function PersonRow({ person, endless, onPress, onRemove, onOpen }: Props) {
  const end = getEnd(person)
  const name = getPersonName(person)
  const remove = <SwipeButton name={I18n.t('SHARE_REMOVE')} of={name} danger onPress={() => onRemove?.()} />
  return (
    <SwipeRow enabled={Boolean(onRemove)} slideCallback={onOpen} renderRightActions={() => remove}>
      <Row
        face={<Face person={person} />}
        name={name}
        description={describeAccount(person)}
        value={end ? describeEnd(end) : endless}
        onPress={onPress}
      />
    </SwipeRow>
  )
}
