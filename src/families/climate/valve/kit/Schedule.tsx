import { useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { Trash2 } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Row } from '../../../../ui/page/Row'
import { SwipeRow, type SwipeRowHandle } from '../../../../ui/rows/SwipeRow'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { getNodeText, getTimeText, type ScheduleNode } from '../model'
import { getScheduleIcon } from './icons'

interface Props {
  schedule: readonly ScheduleNode[]
  onPressAddScheduleNode(): void
  onPressDeleteScheduleNode(node: ScheduleNode): void
  onPressScheduleNode(node: ScheduleNode): void
}

/** The times of one day. One that is slid aside shows how to delete it, and closes the one before. */
export function Schedule(props: Props) {
  const { schedule, onPressAddScheduleNode, onPressDeleteScheduleNode, onPressScheduleNode } = props
  const styles = scheduleStyles.use()
  const open = useRef<SwipeRowHandle>(undefined)
  const slideCallback = (row: SwipeRowHandle) => {
    if (open.current !== row) open.current?.animHide()
    open.current = row
  }
  const renderDelete = (node: ScheduleNode) => (
    <QXTouchableOpacity
      accessibilityLabel={`${I18n.t('DELETE')}, ${getTimeText(node.time)}`}
      onPress={() => {
        open.current?.animHide()
        onPressDeleteScheduleNode(node)
      }}
      style={styles.delete}
    >
      <Trash2 size={HorizontalSize(40)} color="#ffffff" />
    </QXTouchableOpacity>
  )
  return (
    <Group>
      {schedule.map((node) => (
        <SwipeRow
          key={getTimeText(node.time)}
          slideCallback={slideCallback}
          renderRightActions={() => renderDelete(node)}
        >
          <Row
            icon={getScheduleIcon(node.iconId)}
            name={getTimeText(node.time)}
            value={getNodeText(node)}
            onPress={() => onPressScheduleNode(node)}
          />
        </SwipeRow>
      ))}
      <View>
        <Row name={I18n.t('ADD')} arrow={false} onPress={onPressAddScheduleNode} />
      </View>
    </Group>
  )
}

const scheduleStyles = createStyles((colors) => ({
  delete: {
    width: HorizontalSize(140),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.errorTextColor,
  },
}))
