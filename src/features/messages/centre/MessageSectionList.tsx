import type { ComponentProps, ReactElement, ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { I18n } from '../../../core/texts/I18n'
import { DayList } from '../../../ui/lists/DayList'
import { ListEnd } from '../../../ui/lists/ListEnd'
import { EmptyState } from '../../../ui/small/EmptyState'
import type { Message } from './message'

/** What stands below the last message: nothing yet, the end of the list, or a sign that older messages are loading. */
export const ShowFootTypes = { INIT: 0, NO_MORE: 1, LOADING: 2 } as const
export type ShowFootType = (typeof ShowFootTypes)[keyof typeof ShowFootTypes]

export const MessageEmptyView = ({ wrapStyle }: { wrapStyle?: StyleProp<ViewStyle> }) => (
  <EmptyState drawing="noMessages" title={I18n.t('MESSAGE_CENTER_NO_MESSAGE')} style={wrapStyle} />
)

/** The end of the list for each value of `ShowFootTypes`. */
const listEnds = ['empty', 'bottomLine', 'loading'] as const

interface Props extends Omit<ComponentProps<typeof DayList<Message>>, 'days'> {
  sections: ComponentProps<typeof DayList<Message>>['days']
  /** What stands below the last message. */
  refreshState?: ShowFootType
  /** Older messages couldn't be loaded. */
  onRetry?(): void
  /** The user has pulled the list down to refresh it, and it isn't loaded yet. */
  refreshing?: boolean
  /** Whether presses on the list are ignored while it is refreshed; they are by default. */
  hasMask?: boolean
  ListEmptyComponent?: ReactElement
  listEmptyComponentWrapStyle?: StyleProp<ViewStyle>
  /** Shown above the list while the user pulls it down to refresh it. */
  indicator?: ReactNode
}

/** Messages by day. */
export function MessageSectionList({ sections, refreshState = ShowFootTypes.INIT, onRetry, ...props }: Props) {
  const styles = listStyles.use()
  const { hasMask = true, refreshing, indicator, listEmptyComponentWrapStyle, style, ...list } = props
  const empty = list.ListEmptyComponent ?? <MessageEmptyView wrapStyle={listEmptyComponentWrapStyle} />
  return (
    <View style={styles.view}>
      {indicator}
      <DayList
        isGrouped
        onEndReachedThreshold={0.5}
        {...list}
        days={sections}
        keyExtractor={({ id }, index) => id || String(index)}
        style={[styles.list, style]}
        contentContainerStyle={styles.content}
        ListEmptyComponent={empty}
        ListFooterComponent={sections.length ? <ListEnd state={listEnds[refreshState]} onRetry={onRetry} /> : null}
      />
      {refreshing && hasMask && <View style={StyleSheet.absoluteFill} />}
    </View>
  )
}

const listStyles = createStyles((colors) => ({
  view: { flex: 1 },
  list: { flex: 1, backgroundColor: colors.appBackgroundColor },
  content: { flexGrow: 1 },
}))
