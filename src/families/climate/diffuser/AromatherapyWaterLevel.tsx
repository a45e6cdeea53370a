/*
 * Supplies the lists with a small line that tells whether a diffuser has water. The exported
 * function returns an observer component, which reads the device's state itself and can redraw
 * without the surrounding card.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { getThemeColor, type Scheme, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Droplet } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { AROMATHERAPY_PROTOCOL } from './protocol'

const WaterLevel = observer(function WaterLevel({ thing }: { thing: Thing }) {
  const { descColor } = getThemeColor(useQXColorScheme())
  const hasWater = stateOf(thing, AROMATHERAPY_PROTOCOL)?.hasWater()
  // Compares with undefined because false is a real answer, a shortage, and has to be shown.
  // Undefined means that there is no state or no known level, and then nothing is drawn.
  if (hasWater === undefined) return null
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 2, flexShrink: 1 }}>
      <Droplet size={HorizontalSize(28)} color={descColor} />
      <QXText role="note" style={{ flexShrink: 1 }}>
        {I18n.t(hasWater ? 'AROMATHERAPY_WATER_LEVEL_NORMAL' : 'AROMATHERAPY_WATER_LEVEL_SHORTAGE')}
      </QXText>
    </View>
  )
})

/** The water level, shown after "On" or "Off" in the lists. */
export const AromatherapyWaterLevelCardBottom = {
  customCardBottom: (thing: Thing, _scheme?: Scheme) => <WaterLevel thing={thing} />,
}
