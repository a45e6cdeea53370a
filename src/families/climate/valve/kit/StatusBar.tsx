import { createElement, type ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { lookUp } from '../../../../core/util/outside'
import { writeReading } from '../../../../core/util/words'
import { readNumber } from '../../../../things/kits/readings/format'
import { QXText } from '../../../../ui/text/QXText'
import { getBatteryIcon, getBatteryText } from '../display'
import type { THERMOSTAT_7017_PROTOCOL } from '../protocol'

const states: Record<string, 'HEATING2' | 'INSULATION_NEW'> = { '1': 'HEATING2', '0': 'INSULATION_NEW' }

/** What the valve does, what the room has, and how long its battery lasts. */
export function StatusBar({ workState, temperature, battery }: Partial<THERMOSTAT_7017_PROTOCOL>) {
  const styles = barStyles.use()
  const room = readNumber(temperature)
  const state = lookUp(states, workState)
  const cells: { caption: string; value: ReactNode }[] = [
    { caption: I18n.t('CURRENT_STATUS'), value: state ? I18n.t(state) : '--' },
    { caption: I18n.t('CURRENT_TEMP'), value: writeReading(room === undefined ? room : room / 10, '℃') },
    {
      caption: getBatteryText(battery),
      value: createElement(getBatteryIcon(battery), {
        size: HorizontalSize(44),
        color: styles.icon.color as string,
      }),
    },
  ]
  return (
    <View style={styles.bar}>
      {cells.map(({ caption, value }, index) => (
        <View key={index} style={styles.cell}>
          {typeof value === 'string' ? (
            <QXText role="heading" digits numberOfLines={1}>
              {value}
            </QXText>
          ) : (
            <View style={styles.picture}>{value}</View>
          )}
          <QXText role="small" numberOfLines={1}>
            {caption}
          </QXText>
        </View>
      ))}
    </View>
  )
}

const barStyles = createStyles((colors) => ({
  bar: { flexDirection: 'row', paddingVertical: HorizontalSize(24) },
  cell: { flex: 1, alignItems: 'center', gap: HorizontalSize(6) },
  picture: { height: HorizontalSize(44), justifyContent: 'center' },
  icon: { color: colors.textColor },
}))
