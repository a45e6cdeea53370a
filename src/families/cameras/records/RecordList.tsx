import { observer } from 'mobx-react-lite'
import { type ReactElement, type ReactNode, useEffect } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { writeDay } from '../../../core/util/words'
import { type Day, DayList, groupByDay } from '../../../ui/lists/DayList'
import { ListEnd } from '../../../ui/lists/ListEnd'
import { QuietButton } from '../../../ui/page/Buttons'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { onReconnect } from '../../../core/session/onReconnect'
import type { findPictureLack } from '../webrtc/findPictureLack'
import type { RecordBook } from './RecordBook'
import type { Recording } from './Recording'

interface Props<R extends Recording> {
  book: RecordBook<R>
  /** Filters the recordings. */
  isShown?(record: R): boolean
  renderRow(record: R): ReactElement
  empty: ReactNode
  /** Called near the end of the list, in place of loading the next page. */
  onMore?(): void
  /** Continues a search that has paused. Only set then. */
  onSearch?(): void
  /** Shown when there is no answer. */
  failed?: { title?: string; desc?: string }
  /** Says why no recordings can be loaded, with a button that helps. Returns nothing if trying again may help. */
  findLack?(): ReturnType<typeof findPictureLack>
  /** Groups the recordings by something else than days. */
  group?(records: readonly R[]): Day<R>[]
  renderTitle?(title: string): ReactElement
}

/** A spinner, with a text if there is one. */
function WaitMark({ text }: { text?: string }) {
  return <Spinner accessibilityLabel={text ?? I18n.t('LOADING')} style={listStyles.use().wait} />
}

/** A list of recordings, grouped by day. Loads older ones as the user scrolls to them. */
export const RecordList = observer(function RecordList<R extends Recording>(props: Props<R>) {
  const { book, isShown, renderRow, empty, onMore = book.loadMore, onSearch, group, renderTitle } = props
  const { indicator, list, around } = usePullToRefresh(book.refresh)
  useEffect(() => onReconnect(() => book.state === 'failed' && void book.retry()), [book])
  const { records, state, isLoading } = book
  const shown = isShown ? records.filter(isShown) : records
  const days = group ? group(shown) : groupByDay(shown, ({ at }) => at)
  const getHint = () => {
    if (isLoading) return <WaitMark />
    if (onSearch) {
      const desc = I18n.t('CAMERA_SEARCHED', { day: writeDay(records.at(-1)?.at ?? 0) })
      return <EmptyState title={I18n.t('CAMERA_NONE_YET')} {...{ desc }} buttonText={search} onPress={onSearch} />
    }
    if (state !== 'failed') return empty
    const lack = props.findLack?.()
    return lack ? <EmptyState {...lack} /> : <ErrorState {...props.failed} onRetry={() => void book.retry()} />
  }
  const search = I18n.t('CAMERA_SEARCH_ON')
  const foot = onSearch
    ? shown.length > 0 && <QuietButton name={search} onPress={onSearch} />
    : shown.length > 0 && (
        <ListEnd
          state={isLoading ? 'loading' : state === 'end' ? 'bottomLine' : 'empty'}
          onRetry={state === 'failed' ? () => void book.retry() : undefined}
        />
      )
  return (
    <View style={{ flex: 1 }} {...around}>
      {indicator}
      <DayList
        isGrouped
        days={days}
        renderTitle={renderTitle}
        keyExtractor={({ id }) => id}
        renderItem={renderRow}
        onEndReached={() => shown.length > 0 && !onSearch && void onMore()}
        onEndReachedThreshold={0.5}
        contentContainerStyle={{ flexGrow: 1 }}
        ListEmptyComponent={<View style={{ flexGrow: 1 }}>{getHint()}</View>}
        ListFooterComponent={<>{foot}</>}
        {...list}
      />
    </View>
  )
}) as <R extends Recording>(props: Props<R>) => ReactElement

const listStyles = createStyles(() => ({
  wait: { marginTop: HorizontalSize(80) },
}))
