import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { writeNumber } from '../../../core/texts/I18n'
import { LtrView } from '../../../ui/small/LtrView'
import { amountRow, sayAmount } from '../../../ui/text/amount'
import { QXText } from '../../../ui/text/QXText'

/** A reading with its name and unit. */
export interface Measure {
  name: string
  /** "26", "--" or a word. */
  value: string
  unit?: string
  /** The colour for values that need attention. */
  color?: string
}

/** Shows readings of the room or the water, such as the temperature, at the top of a device's page. */
export function Surroundings({ measures }: { measures: readonly Measure[] }) {
  const styles = lineStyles.use()
  return (
    <View style={styles.line}>
      {measures.map(({ name, value, unit, color }, index) => {
        const Amount = unit ? LtrView : View // figures and units are read from the left in every language
        return (
          <View key={name} style={styles.place}>
            {index > 0 && <View style={styles.rule} />}
            <View accessible accessibilityLabel={`${name} ${sayAmount(value, unit)}`.trim()} style={styles.measure}>
              <Amount style={[styles.amount, amountRow(unit)]}>
                <QXText role="title" digits numberOfLines={unit ? 1 : 2} style={[styles.value, !!color && { color }]}>
                  {writeNumber(value)}
                </QXText>
                {!!unit && <QXText role="value">{unit}</QXText>}
              </Amount>
              <QXText role="small" numberOfLines={1}>
                {name}
              </QXText>
            </View>
          </View>
        )
      })}
    </View>
  )
}

const lineStyles = createStyles((colors) => ({
  line: { flexDirection: 'row', paddingTop: HorizontalSize(28), paddingHorizontal: HorizontalSize(30) },
  place: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  rule: { width: 1, height: HorizontalSize(56), backgroundColor: colors.separatorColor },
  measure: { flex: 1, alignItems: 'center', gap: HorizontalSize(4) },
  amount: { gap: HorizontalSize(4), maxWidth: '100%' },
  value: { flexShrink: 1, textAlign: 'center' },
}))
