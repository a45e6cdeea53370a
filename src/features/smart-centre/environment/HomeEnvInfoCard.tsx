/*
 * Shows the home's temperature and humidity side by side on a card, each with the device it comes
 * from. `getHomeReadings` picks the two readings; the card turns them into one spoken label and
 * two `Reading` parts. A device that has gone silent is described by its silence in place of its
 * name, both on the card and in the label.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { typeStyle } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { type Quantity } from '../../../things/kits/readings/format'
import { ReadingIcon } from '../../../things/kits/readings/Readings'
import { describeSilence } from '../../../things/model/stateAge'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { Amount } from '../../../ui/charts/Figures'
import { QXText } from '../../../ui/text/QXText'
import { SmartCard } from '../core/SmartCard'
import { getHomeReadings, type HomeReading } from './readings'

/**
 * Not an observer itself: it renders again with the card, which reads the same names and silences
 * for its label.
 */
function Reading({ quantity, reading }: { quantity: Quantity; reading: HomeReading }) {
  const styles = cardStyles.use()
  // The default stands in only for an undefined value. The unit is then left out below, so that
  // "--" stands alone.
  const { thing, value = '--', unit } = reading
  const silence = thing && describeSilence(thing)
  return (
    <View style={styles.reading}>
      <View style={styles.icon}>
        <ReadingIcon quantity={quantity} size={48} />
      </View>
      <View style={styles.texts}>
        <Amount role="display" value={value} unit={value === '--' ? '' : unit} isQuiet={Boolean(silence)} />
        {!!thing && (
          <QXText role="small" numberOfLines={1}>
            {silence || thing.name}
          </QXText>
        )}
      </View>
    </View>
  )
}

/** The home's temperature and humidity. */
export const HomeEnvInfoCard = observer(function HomeEnvInfoCard({
  navigation,
  nextScreen = true,
}: {
  navigation: ScreenNavigation
  /** Whether a press opens the page with all readings. */
  nextScreen?: boolean
}) {
  const styles = cardStyles.use()
  const { temp, humi } = getHomeReadings()
  // Undefined for a reading without a device; the filter for the label drops it.
  const origins = [temp, humi].map(({ thing }) => thing && (describeSilence(thing) || thing.name))
  const readings = [temp, humi].map(({ value, unit }) => writeReading(value, unit))
  // One device is enough to leave out the description. With none, the text depends on whether the
  // whole home is loaded, since a sensor may still be to come.
  const hasNone = !temp.thing && !humi.thing
  const desc = hasNone
    ? I18n.t(ThingsStore.isShownWhole ? 'SMART_CENTER_ENV_NO_SOURCE' : 'HOME_PARTLY_LOADED')
    : undefined
  // The set names a shared origin once: if one sensor gives both readings, the label is the two
  // readings and then its name a single time.
  const label = [...readings, ...new Set([...origins, desc].filter(Boolean))].join(', ')
  return (
    <SmartCard
      module="sensor"
      label={label}
      desc={desc}
      onPress={nextScreen ? () => navigation.navigate('HomeEnvInfoScreen') : undefined}
    >
      <View style={styles.readings}>
        <Reading quantity="temperature" reading={temp} />
        <Reading quantity="humidity" reading={humi} />
      </View>
    </SmartCard>
  )
})

const cardStyles = createStyles(() => ({
  readings: { flexDirection: 'row', gap: HorizontalSize(24) },
  reading: { flex: 1, flexDirection: 'row', gap: HorizontalSize(14), alignItems: 'flex-start' },
  icon: { height: typeStyle('display').lineHeight, justifyContent: 'center' }, // centred on the figure's line
  texts: { flex: 1, alignItems: 'flex-start' }, // aligned at the start in every language
}))
