import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Amount } from '../../../ui/charts/Figures'
import { QXText } from '../../../ui/text/QXText'
import type { TotalKwh } from '../core/smartCenterStore'

/** Writes kWh with two decimals. */
export const writeKwh = (kwh: Kwh): string => (kwh === undefined ? '--' : kwh.toFixed(2))

/** An amount of energy; undefined while it isn't known. */
type Kwh = number | undefined

/** Two amounts of energy side by side, each with its name. */
export function TwoAmounts({ names, amounts }: { names: readonly [string, string]; amounts: readonly [Kwh, Kwh] }) {
  const styles = totalStyles.use()
  const half = (name: string, kwh: Kwh) => (
    <View style={styles.half}>
      <Amount role="display" value={writeKwh(kwh)} unit="kWh" label={name} />
      <QXText role="small" aria-hidden numberOfLines={1}>
        {name}
      </QXText>
    </View>
  )
  return (
    <View style={styles.line}>
      {half(names[0], amounts[0])}
      {half(names[1], amounts[1])}
    </View>
  )
}

/** This week's and this month's consumption. A group without a meter shows no figure, rather than zero. */
export const Totals = ({ total }: { total: TotalKwh | undefined }) => (
  <TwoAmounts
    names={[I18n.t('DEVICE_CONSUMPTION_THIS_WEEK'), I18n.t('DEVICE_CONSUMPTION_THIS_MONTH')]}
    amounts={total?.isEmpty ? [undefined, undefined] : [total?.weekKwh, total?.monthKwh]}
  />
)

const totalStyles = createStyles(() => ({
  // a long figure or larger type may need a line of its own
  line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: HorizontalSize(28), rowGap: VerticalSize(20) },
  half: { flexGrow: 1, minWidth: '45%', alignItems: 'flex-start', gap: VerticalSize(2) },
}))
