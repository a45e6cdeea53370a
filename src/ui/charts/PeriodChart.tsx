import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { ChevronLeft, ChevronRight } from '../icons'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { ChartCard } from './ChartCard'
import { type PeriodKind, toPlan } from './periods'

interface Props<K extends string> {
  title: string
  /** The lengths of a period between which the user can change, such as months and years. The first is shown at first. */
  kinds: readonly PeriodKind<K>[]
  unit?: string
  isLoading?: boolean
  /** Set when the period couldn't be loaded: shows a button that loads it again. */
  onRetry?(): void
  /** The period's total, shown below the chart. */
  sum?: ReactNode
  /** Called when the user chooses another kind, with how many periods back the chart was when it last showed that kind. */
  onKind?(kind: K, back: number): void
  /** Called with the number of periods that the user has gone back. */
  onBack?(back: number): void
  /** Called for a press on the period's name, to let the user choose one; `show` goes there. */
  onName?(back: number, show: (back: number) => void): void
}

/** A history by days, months or years, through which the user pages. */
export function PeriodChart<K extends string>(props: Props<K>) {
  const { title, kinds, unit = 'kWh', isLoading, onRetry, sum, onKind, onBack, onName } = props
  const [kind, setKind] = useState(kinds[0]!.kind)
  /** How many periods of each kind the user has gone back. */
  const [backs, setBacks] = useState<Partial<Record<K, number>>>({})
  const getBack = (of: K) => backs[of] ?? 0
  const { periods } = kinds.find((one) => one.kind === kind) ?? kinds[0]!
  const last = Math.max(periods.length - 1, 0)
  const index = Math.min(getBack(kind), last)
  const period = periods[index]
  const show = (next: number) => {
    setBacks({ ...backs, [kind]: next })
    onBack?.(next)
  }
  const choose = (next: K) => {
    setKind(next)
    onKind?.(next, getBack(next))
  }
  return (
    <ChartCard<K>
      historyId={`${kind} ${index} ${period?.columns.length}`} // a new hour or day starts the chart again at its newest value
      title={title}
      label={I18n.t('ZFEM8_USAGE')}
      choices={kinds.map((one) => ({ value: one.kind, text: I18n.t(one.name) }))}
      choice={kind}
      onChoice={choose}
      plan={period && toPlan(period)}
      {...{ unit, isLoading, onRetry }}
      foot={
        <>
          {!!period?.name && (
            <Arrows
              name={period.name}
              {...{ index, last }}
              onChange={show}
              onName={onName && (() => onName(index, show))}
            />
          )}
          {sum}
        </>
      }
    />
  )
}

interface ArrowsProps {
  name: string
  index: number
  last: number
  onChange(index: number): void
  onName?(): void
}

/** The period's name between arrows to the earlier and the later one. */
function Arrows({ name, index, last, onChange, onName }: ArrowsProps) {
  const styles = arrowStyles.use()
  const [Back, Forth] = I18n.isRTL() ? [ChevronRight, ChevronLeft] : [ChevronLeft, ChevronRight]
  const arrow = (Icon: typeof Back, label: string, to: number) => {
    const isEnd = to < 0 || to > last
    return (
      <QXTouchableOpacity
        accessibilityLabel={label}
        timeOutInterval={-1}
        disabled={isEnd}
        style={styles.arrow}
        onPress={() => onChange(to)}
      >
        <Icon size={HorizontalSize(44)} color={styles.name.color} />
      </QXTouchableOpacity>
    )
  }
  const text = (
    <QXText role="value" digits accessibilityLiveRegion="polite" style={styles.name}>
      {name}
    </QXText>
  )
  return (
    <View style={styles.arrows}>
      {arrow(Back, I18n.t('CHART_EARLIER'), index + 1)}
      {onName ? (
        <QXTouchableOpacity
          accessibilityLabel={`${I18n.t('CHART_MONTH')}, ${name}`}
          onPress={onName}
          style={styles.press}
        >
          {text}
        </QXTouchableOpacity>
      ) : (
        text
      )}
      {arrow(Forth, I18n.t('CHART_LATER'), index - 1)}
    </View>
  )
}

const arrowStyles = createStyles((colors) => ({
  arrows: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  arrow: { width: 48, height: 44, alignItems: 'center', justifyContent: 'center' },
  press: { minHeight: 44, justifyContent: 'center' },
  name: { minWidth: HorizontalSize(220), textAlign: 'center', color: colors.textColor },
}))
