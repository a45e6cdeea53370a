import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { writeNumber } from '../../../core/texts/I18n'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'

interface Props {
  value: number | string | undefined
  unit?: string
  /** Whether the figures are grey. */
  isQuiet?: boolean
  /** Lies on a picture, where a pale unit couldn't be read. */
  isOnPicture?: boolean
}

/** Shows a temperature in large figures, as the main value of a device's page. */
export function Degrees({ value, unit = '℃', isQuiet, isOnPicture }: Props) {
  const styles = degreeStyles.use()
  return (
    <LtrView style={styles.amount}>
      <QXText role="display" digits style={isQuiet && styles.quiet}>
        {writeNumber(value ?? '--')}
      </QXText>
      <QXText role="value" style={isOnPicture && styles.clear}>
        {unit}
      </QXText>
    </LtrView>
  )
}

const degreeStyles = createStyles((colors) => ({
  /** Figures and units stand in this order in every language. */
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: HorizontalSize(6) },
  quiet: { color: colors.descColor },
  clear: { color: colors.textColor },
}))
