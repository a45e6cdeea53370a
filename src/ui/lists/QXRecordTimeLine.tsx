import { LegendList } from '@legendapp/list/react-native'
import dayjs from 'dayjs'
import type { ComponentProps } from 'react'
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
  listFooterType?: TimeLineFooter
  theme?: Scheme
}

const getDay = (time: dayjs.Dayjs) =>
  time.toDate().toLocaleDateString(I18n.getCurrentLang(), {
    weekday: 'long',
    day: 'numeric',
    month: 'long',
    year: time.isSame(dayjs(), 'year') ? undefined : 'numeric',
  })

function Footer({ type, theme }: { type: TimeLineFooter; theme?: Scheme }) {
  const styles = useStylesOf(lineStyles, theme)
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
  time: dayjs.Dayjs
  /** Set on the first record of a day. */
  day?: string
  theme?: Scheme
  onPress?(): void
}

function Row({ item, time, day, theme, onPress }: RowProps) {
  const styles = useStylesOf(lineStyles, theme)
  const texts = [
    !!item.rightText && (
      <QXText key="right" style={[styles.text, !!item.customRightColor && { color: item.customRightColor }]}>
        {item.rightText}
      </QXText>
    ),
    !!item.bottomText && (
      <QXText
        key="bottom"
        style={[
          item.rightText ? styles.desc : styles.text,
          !!item.bottomTextColor && { color: item.bottomTextColor },
          item.bottomTextStyle,
        ]}
      >
        {item.bottomText}
      </QXText>
    ),
  ]
  return (
    <View>
      {!!day && (
        <QXText accessibilityRole="header" style={styles.day}>
          {day}
        </QXText>
      )}
      <TouchableOrView onPress={onPress} style={styles.row}>
        <QXText style={styles.time}>{time.format('HH:mm:ss')}</QXText>
        <View style={styles.rail}>
          <View style={styles.line} />
          <View style={styles.dot} />
        </View>
        {item.rightIcon && <QXImage source={item.rightIcon} style={styles.icon} />}
        <View style={styles.texts}>{texts}</View>
      </TouchableOrView>
    </View>
  )
}

function TimeLine<T extends TimeLineRecord>({ data, onPressItem, onEndReached, theme, ...props }: Props<T>) {
  const styles = useStylesOf(lineStyles, theme)
  return (
    <LegendList
      data={data}
      recycleItems
      estimatedItemSize={56}
      keyExtractor={({ UTC }, index) => `${UTC} ${index}`}
      onEndReached={onEndReached}
      showsVerticalScrollIndicator={false}
      style={styles.list}
      ListFooterComponent={<Footer type={props.listFooterType ?? 'empty'} theme={theme} />}
      renderItem={({ item, index }) => {
        const time = dayjs(item.UTC)
        const isFirst = !index || !time.isSame(dayjs(data[index - 1]!.UTC), 'day')
        return (
          <Row
            item={item}
            time={time}
            theme={theme}
            day={isFirst ? getDay(time) : undefined}
            onPress={onPressItem && (() => onPressItem({ item, index }))}
          />
        )
      }}
    />
  )
}

/** What happened and when, day by day. */
export const QXRecordTimeLine = Object.assign(TimeLine, { listFooterType })

const lineStyles = createStyles((colors) => ({
  list: { flex: 1, backgroundColor: colors.appBackgroundColor },
  day: {
    paddingTop: VerticalSize(40),
    paddingBottom: VerticalSize(16),
    paddingHorizontal: HorizontalSize(30),
    color: colors.descColor,
    fontSize: Size(26),
    fontWeight: '600',
  },
  row: { minHeight: 48, flexDirection: 'row', paddingHorizontal: HorizontalSize(30) },
  time: {
    width: HorizontalSize(124),
    paddingTop: VerticalSize(22),
    color: colors.descColor,
    fontSize: Size(26),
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
  end: { ...typeStyle('small'), color: colors.placeholderColor },
}))
