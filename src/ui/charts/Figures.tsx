import { Fragment, type ReactNode } from 'react'
import { useWindowDimensions, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import type { TextRole } from '../../core/look/type'
import { isolate } from '../../core/texts/isolate'
import { writeNumber } from '../../core/texts/I18n'
import { writeUnit } from '../../core/util/words'
import { LtrView } from '../small/LtrView'
import { amountRow, sayAmount } from '../text/amount'
import { QXText } from '../text/QXText'

interface AmountProps {
  value: string | number
  unit?: string
  /** Names the number, for screen readers. */
  label?: string
  role?: TextRole
  /** Shows the number in grey, for a device that is off. */
  isQuiet?: boolean
}

/**
 * A number with its unit, which is small and on the side that the language demands. All digits are equally wide, so
 * that a changing number doesn't jump.
 */
export function Amount({ value, unit, label, role = 'title', isQuiet }: AmountProps) {
  const styles = figureStyles.use()
  return (
    <LtrView
      accessible
      accessibilityLabel={[label, sayAmount(value, unit)].filter(Boolean).join(' ')}
      style={[styles.amount, amountRow(unit)]}
    >
      <QXText role={role} digits numberOfLines={1} style={[styles.value, isQuiet && styles.quiet]}>
        {isolate(writeNumber(value))}
      </QXText>
      {!!unit && <QXText role="small">{writeUnit(unit)}</QXText>}
    </LtrView>
  )
}

export interface Figure extends Pick<AmountProps, 'value' | 'unit'> {
  label: string
  /** Shown after the label, to explain it. */
  help?: ReactNode
}

/** The current values of a device with their names, up to three in a line. */
export function Figures({ figures, isQuiet }: { figures: readonly Figure[]; isQuiet?: boolean }) {
  const styles = figureStyles.use()
  const { fontScale } = useWindowDimensions() // three in large letters would lie over each other
  const perLine = fontScale <= 1.3 && (figures.length % 3 === 0 || figures.length > 4) ? 3 : 2
  const lines = Array.from({ length: Math.ceil(figures.length / perLine) }, (_, line) =>
    figures.slice(line * perLine, (line + 1) * perLine),
  )
  return (
    <View style={styles.figures}>
      {lines.map((line) => (
        <View key={line[0]!.label} style={styles.line}>
          {line.map(({ label, help, ...amount }, index) => (
            <Fragment key={label}>
              {index > 0 && <View style={styles.edge} />}
              <View style={styles.figure}>
                <Amount {...amount} {...{ label, isQuiet }} />
                <View style={styles.label}>
                  <QXText role="small" numberOfLines={2} aria-hidden style={styles.text}>
                    {label}
                  </QXText>
                  {help}
                </View>
              </View>
            </Fragment>
          ))}
        </View>
      ))}
    </View>
  )
}

const figureStyles = createStyles((colors) => ({
  amount: { gap: HorizontalSize(6) },
  value: { flexShrink: 1 },
  quiet: { color: colors.descColor },
  figures: { gap: VerticalSize(36), paddingVertical: VerticalSize(32), paddingHorizontal: HorizontalSize(12) },
  line: { flexDirection: 'row', alignItems: 'stretch' },
  figure: { flex: 1, alignItems: 'center', gap: VerticalSize(6), paddingHorizontal: HorizontalSize(10) },
  edge: { width: 1, marginVertical: VerticalSize(8), backgroundColor: colors.separatorColor },
  label: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(6) },
  text: { flexShrink: 1, textAlign: 'center' },
}))
