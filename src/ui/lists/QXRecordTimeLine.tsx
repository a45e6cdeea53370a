import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import type { StyleProp, TextStyle } from 'react-native'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { writeTime } from '../../core/util/words'
import { EventRow } from '../rows/EventRow'
import { useStylesOf } from '../small/useStylesOf'
import { QXImage } from '../touch/QXImage'
import { DayList, isDated, useDays } from './DayList'
import { ListEnd } from './ListEnd'

export interface TimeLineRecord {
  /** In ms or as an ISO 8601 text. */
  UTC: number | string
  rightIcon?: ComponentProps<typeof QXImage>['source'] | null
  /** Who did it, in grey below the title; the title itself if there is no `bottomText`. */
  rightText?: string
  customRightColor?: string
  /** What happened: the record's title. */
  bottomText?: string
  bottomTextColor?: string
  bottomTextStyle?: StyleProp<TextStyle>
  /** Not shown: for the code that uses the list. */
  extraData?: unknown
}

const listFooterType = { empty: 'empty', loading: 'loading', bottomLine: 'bottomLine' } as const
export type TimeLineFooter = keyof typeof listFooterType

interface Props<T extends TimeLineRecord> {
  /** Newest first. */
  data: readonly T[]
  onPressItem?(press: { item: T; index: number }): void
  onEndReached?(): void
  /** Set when older records couldn't be loaded: shows a button that loads them again. */
  onRetry?(): void
  listFooterType?: TimeLineFooter
  theme?: Scheme
}

/** One record: what happened, and below it in grey who did it. */
function Event({ item, theme, onPress }: { item: TimeLineRecord; theme?: Scheme; onPress?(): void }) {
  const { rightText, customRightColor, bottomText, bottomTextColor, bottomTextStyle } = item
  const main = [!!bottomTextColor && { color: bottomTextColor }, bottomTextStyle]
  const side = !!customRightColor && { color: customRightColor }
  return (
    <EventRow
      title={bottomText || rightText || ''}
      titleStyle={bottomText ? main : side}
      desc={bottomText ? rightText : undefined}
      descStyle={side}
      time={isDated(item.UTC) ? writeTime(item.UTC) : ''}
      icon={item.rightIcon}
      {...{ theme, onPress }}
    />
  )
}

function TimeLine<T extends TimeLineRecord>({ data, onPressItem, onEndReached, theme, ...props }: Props<T>) {
  const styles = useStylesOf(lineStyles, theme)
  const days = useDays(data, ({ UTC }) => UTC)
  return (
    <DayList
      isGrouped
      days={days}
      theme={theme}
      keyExtractor={({ UTC }, index) => `${UTC} ${index}`}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.5}
      style={styles.list}
      ListFooterComponent={<ListEnd state={props.listFooterType ?? 'empty'} theme={theme} onRetry={props.onRetry} />}
      renderItem={(item) => (
        <Event
          item={item}
          theme={theme}
          onPress={onPressItem && (() => onPressItem({ item, index: data.indexOf(item) }))}
        />
      )}
    />
  )
}

/** A history, day by day. */
export const QXRecordTimeLine = Object.assign(observer(TimeLine) as typeof TimeLine, { listFooterType })

const lineStyles = createStyles((colors) => ({
  list: { flex: 1, backgroundColor: colors.appBackgroundColor },
}))
