/*
 * Shows a list that is fetched a page at a time, with a button on each row. Each mounted list owns
 * a `Pages` store, which holds the items and a state; mounting, reaching the end and pressing
 * retry all go through its `loadMore`. The component observes the store, so a new page or state
 * renders again. The state picks between the rows with a footer and a full view for an empty or
 * failed list.
 */
import { useNavigation } from '@react-navigation/native'
import { action, observable, observableRef, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactElement, type ReactNode, useEffect, useState } from 'react'
import { ActivityIndicator, FlatList, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import { LogUtil } from '../../core/log/LogUtil'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import type { Inbox } from '../icons'
import { EmptyState, ErrorState } from '../small/EmptyState'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

const pageSize = 30

/** The next items after the first `offset`, at most `count`; fewer mean that these are the last. */
type LoadPage<T> = (offset: number, count: number) => Promise<readonly T[]>

/** Loads a list page by page, and keeps what is loaded. */
class Pages<T> {
  @observableRef accessor sourceArray: readonly T[] = []
  /**
   * Starts as 'more', goes to 'loading' for each request and from there to one of the other three.
   * Only 'complete' is final.
   */
  @observable accessor state: 'loading' | 'more' | 'complete' | 'failed' = 'more'

  @action async loadMore(load: LoadPage<T>): Promise<void> {
    // The effect on mounting and `onEndReached` may both ask at about the same time; without this
    // check the same page would be added twice. 'failed' passes, which is what makes a retry
    // possible.
    if (this.state === 'loading' || this.state === 'complete') return
    this.state = 'loading'
    try {
      // A failed request leaves the array as it was, so a retry asks for the same offset.
      const page = await load(this.sourceArray.length, pageSize)
      // Code after an `await` no longer runs inside the action, so it needs one of its own to
      // change the state.
      runInAction(() => {
        this.sourceArray = [...this.sourceArray, ...page]
        // With 72 items the pages hold 30, 30 and 12, and the third completes the list. With
        // exactly 60, a third and empty page is needed to find the end.
        this.state = page.length < pageSize ? 'complete' : 'more'
      })
    } catch (error) {
      LogUtil.warn('NotifyComponent ', (error as Error)?.message)
      runInAction(() => (this.state = 'failed'))
    }
  }
}

interface FooterProps {
  state: Pages<unknown>['state']
  onRetry(): void
}

function Footer({ state, onRetry }: FooterProps) {
  const styles = listStyles.use()
  if (state === 'complete') return <QXText style={styles.end}>{I18n.t('TIME_LINE_END')}</QXText>
  if (state === 'failed')
    return (
      <QXTouchableOpacity accessibilityLabel={I18n.t('RETRY')} onPress={onRetry}>
        <QXText style={styles.end}>{I18n.t('RETRY')}</QXText>
      </QXTouchableOpacity>
    )
  // Stands for 'more' as well as 'loading', since reaching the end of the list starts the next
  // request.
  return <ActivityIndicator accessibilityLabel={I18n.t('LOADING')} style={styles.loading} color={styles.end.color} />
}

interface Props<T> {
  load: LoadPage<T>
  keyExtractor(item: T): string
  renderContent(item: T): ReactNode
  /** What can be done with an item; one of `ui/icons` and its name for screen readers. */
  icon: typeof Inbox
  iconLabel: string
  onPressIcon(item: T, navigation: ScreenNavigation): void
}

/** A list of notifications that loads page by page. */
export const NotifyComponent = observer(function NotifyComponent<T>(props: Props<T>): ReactElement {
  const { load, keyExtractor, renderContent, icon: Icon, iconLabel, onPressIcon } = props
  const styles = listStyles.use()
  const navigation = useNavigation() as unknown as ScreenNavigation
  const [pages] = useState(() => new Pages<T>())
  // `void` drops the promise, because an effect may return only a cleanup function or nothing.
  const loadMore = () => void pages.loadMore(load)
  useEffect(loadMore, []) // eslint-disable-line react-hooks/exhaustive-deps
  const { sourceArray, state } = pages

  // These two views replace the list only while it has no items. If a later page fails, the rows
  // stay and the footer offers the retry.
  if (!sourceArray.length && state === 'complete') return <EmptyState />
  if (!sourceArray.length && state === 'failed') return <ErrorState onRetry={loadMore} />
  return (
    <FlatList
      data={sourceArray}
      keyExtractor={keyExtractor}
      onEndReached={loadMore}
      renderItem={({ item }) => (
        <View style={styles.row}>
          <View style={styles.content}>{renderContent(item)}</View>
          <QXTouchableOpacity
            accessibilityLabel={iconLabel}
            onPress={() => onPressIcon(item, navigation)}
            style={styles.operation}
          >
            <Icon size={Size(40)} color={styles.end.color} />
          </QXTouchableOpacity>
        </View>
      )}
      ListFooterComponent={<Footer state={state} onRetry={loadMore} />}
    />
  )
})

const listStyles = createStyles((colors) => ({
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: HorizontalSize(30),
    backgroundColor: colors.appForegroundColor,
  },
  content: { flex: 1 },
  operation: { width: 48, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  loading: { paddingVertical: VerticalSize(40) },
  end: {
    paddingVertical: VerticalSize(40),
    textAlign: 'center',
    ...typeStyle('small'),
    color: colors.placeholderColor,
  },
}))
