import dayjs from 'dayjs'
import { type ComponentProps, useMemo } from 'react'
import { ActivityIndicator, type StyleProp, type TextStyle, View } from 'react-native'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { TouchableOrView } from '../small/TouchableOrView'
import { useStylesOf } from '../small/useStylesOf'
import { QXText } from '../text/QXText'
import { QXImage } from '../touch/QXImage'
import { QXTouchableText } from '../touch/QXTouchableText'
import { DayList, groupByDay } from './DayList'

export interface TimeLineRecord {
  /** In ms or as an ISO 8601 text. */
  UTC: number | string
  rightIcon?: ComponentProps<typeof QXImage>['source'] | null
  rightText?: string
  customRightColor?: string
  bottomText?: string
  bottomTextColor?: string
  bottomTextStyle?: StyleProp<TextStyle>
  /** For the owner of the list alone. */
  extraData?: unknown
}

const listFooterType = { empty: 'empty', loading: 'loading', bottomLine: 'bottomLine' } as const
export type TimeLineFooter = keyof typeof listFooterType

interface Props<T extends TimeLineRecord> {
  /** Newest first. */
  data: readonly T[]
  onPressItem?(press: { item: T; index: number }): void
  onEndReached?(): void
  /** Older records couldn't be loaded: the end of the list offers to try again. */
  onRetry?(): void
  listFooterType?: TimeLineFooter
  theme?: Scheme
}

function Footer({ type, theme, onRetry }: { type: TimeLineFooter; theme?: Scheme; onRetry?(): void }) {
  const styles = useStylesOf(lineStyles, theme)
  if (onRetry)
    return (
      <QXTouchableText style={styles.footer} textStyle={styles.retry} onPress={onRetry}>
        {I18n.t('TIME_LINE_MORE')}
      </QXTouchableText>
    )
  if (type === 'empty') return null
  return (
    <View style={styles.footer}>
      {type === 'loading' ? (
        <ActivityIndicator color={styles.dot.backgroundColor} />
      ) : (
        <QXText style={styles.end}>{I18n.t('TIME_LINE_END')}</QXText>
      )}
    </View>
  )
}

interface RowProps {
  item: TimeLineRecord
  theme?: Scheme
  onPress?(): void
}

/** What happened, and below it in grey who did it. */
function Row({ item, theme, onPress }: RowProps) {
  const styles = useStylesOf(lineStyles, theme)
  const { rightText, customRightColor, bottomText, bottomTextColor, bottomTextStyle } = item
  return (
    <TouchableOrView onPress={onPress} style={styles.row}>
      <QXText style={styles.time}>{dayjs(item.UTC).format('HH:mm:ss')}</QXText>
      <View style={styles.rail}>
        <View style={styles.line} />
        <View style={styles.dot} />
      </View>
      {item.rightIcon && <QXImage source={item.rightIcon} style={styles.icon} />}
      <View style={styles.texts}>
        {!!bottomText && (
          <QXText style={[styles.text, !!bottomTextColor && { color: bottomTextColor }, bottomTextStyle]}>
            {bottomText}
          </QXText>
        )}
        {!!rightText && (
          <QXText style={[bottomText ? styles.desc : styles.text, !!customRightColor && { color: customRightColor }]}>
            {rightText}
          </QXText>
        )}
      </View>
    </TouchableOrView>
  )
}

function TimeLine<T extends TimeLineRecord>({ data, onPressItem, onEndReached, theme, ...props }: Props<T>) {
  const styles = useStylesOf(lineStyles, theme)
  const days = useMemo(() => groupByDay(data, ({ UTC }) => UTC), [data])
  return (
    <DayList
      days={days}
      theme={theme}
      keyExtractor={({ UTC }, index) => `${UTC} ${index}`}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.5}
      style={styles.list}
      ListFooterComponent={<Footer type={props.listFooterType ?? 'empty'} theme={theme} onRetry={props.onRetry} />}
      renderItem={(item) => (
        <Row
          item={item}
          theme={theme}
          onPress={onPressItem && (() => onPressItem({ item, index: data.indexOf(item) }))}
        />
      )}
    />
  )
}

/** What happened and when, day by day. */
export const QXRecordTimeLine = Object.assign(TimeLine, { listFooterType })

const lineStyles = createStyles((colors) => ({
  list: { flex: 1, backgroundColor: colors.appBackgroundColor },
  row: { minHeight: 48, flexDirection: 'row', paddingHorizontal: HorizontalSize(30) },
  time: {
    width: HorizontalSize(124),
    paddingTop: VerticalSize(22),
    ...typeStyle('note'),
    color: colors.descColor,
    fontVariant: ['tabular-nums'],
  },
  rail: { width: HorizontalSize(20), marginEnd: HorizontalSize(28), alignItems: 'center' },
  line: { position: 'absolute', top: 0, bottom: 0, width: 1, backgroundColor: colors.borderColor },
  dot: {
    marginTop: VerticalSize(30),
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: colors.highLightTextColor,
  },
  icon: { width: Size(40), height: Size(40), marginTop: VerticalSize(18), marginEnd: HorizontalSize(16) },
  texts: { flex: 1, paddingVertical: VerticalSize(20), gap: VerticalSize(4) },
  text: { ...typeStyle('body'), color: colors.textColor },
  desc: { ...typeStyle('note'), color: colors.descColor },
  footer: { alignItems: 'center', paddingVertical: VerticalSize(40) },
  retry: { ...typeStyle('note'), color: colors.highLightTextColor },
  end: { ...typeStyle('small'), color: colors.placeholderColor },
}))
