/*
 * Shows a day's times as swipeable rows, followed by a row for adding one. It keeps no schedule of
 * its own: presses go to the callbacks in the props, and the list changes when the parent passes a
 * new `schedule`. The only state here is which row stands open, shared by all rows through `rows`.
 */
import { View } from 'react-native'
import { I18n } from '../../../../core/texts/I18n'
import { Plus } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Row } from '../../../../ui/page/Row'
import { SwipeButton, SwipeRow, useOpenRow } from '../../../../ui/rows/SwipeRow'
import { getNodeText, getTimeText, type ScheduleNode } from '../model'
import { getScheduleIcon } from './icons'

interface Props {
  schedule: readonly ScheduleNode[]
  onPressAddScheduleNode(): void
  onPressDeleteScheduleNode(node: ScheduleNode): void
  onPressScheduleNode(node: ScheduleNode): void
}

/** Lists the times of one day. A row that is swiped shows its delete button, and hides that of another row. */
export function Schedule(props: Props) {
  const { schedule, onPressAddScheduleNode, onPressDeleteScheduleNode, onPressScheduleNode } = props
  const rows = useOpenRow()
  const renderDelete = (node: ScheduleNode) => {
    const remove = () => {
      // Closes the open row before the node goes, so that `rows` doesn't keep hold of a row that
      // is about to disappear.
      rows.close()
      onPressDeleteScheduleNode(node)
    }
    return <SwipeButton name={I18n.t('DELETE')} of={getTimeText(node.time)} danger onPress={remove} />
  }
  return (
    <Group>
      {schedule.map((node) => (
        <SwipeRow key={node.id} slideCallback={rows.onOpen} renderRightActions={() => renderDelete(node)}>
          <Row
            icon={getScheduleIcon(node.iconId)}
            name={getTimeText(node.time)}
            value={getNodeText(node)}
            onPress={() => onPressScheduleNode(node)}
          />
        </SwipeRow>
      ))}
      <View>
        <Row icon={Plus} name={I18n.t('ADD')} arrow={false} onPress={onPressAddScheduleNode} />
      </View>
    </Group>
  )
}
