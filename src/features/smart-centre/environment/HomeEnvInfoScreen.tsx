/*
 * Lists the home's devices that measure temperature or humidity by room, below a head with the
 * home's name and the card of its two readings. A press on a row opens that device; the pencil
 * leads to the choice of the sensors that count for the home. The list and the check before that
 * choice both use `tempAndHumiSources`, so the choice opens only if there is a device to list.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { openThing } from '../../../things/cards/openThing'
import { getThingPicture } from '../../../things/cards/parts'
import { describeSilence } from '../../../things/model/stateAge'
import { mayChangeHome } from '../../../things/model/homeRights'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { wholeHome } from '../../../things/model/wholeHome'
import { Pencil } from '../../../ui/icons'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ConnectionNotice } from '../core/ConnectionNotice'
import { listByRoom } from '../core/rooms'
import { smartCenterStore } from '../core/smartCenterStore'
import { HomeEnvInfoCard } from './HomeEnvInfoCard'
import { readInUnitOfHome } from './readings'

/** Opens the choice of devices whose readings count for the home. A toast says if the user can't change it. */
function openSourceChoice(navigation: ScreenNavigation): void {
  // The right to change the home is checked first, so a user without it gets that toast even if
  // there are no sensors. With no sensors, the last toast tells a home that has none from one that
  // isn't fully loaded.
  if (!mayChangeHome()) toast('SMART_CENTER_MODULE_ENV_HUMI_SET_NO_PER')
  else if (smartCenterStore.tempAndHumiSources.length) navigation.navigate('HomeEnvInfoEditScreen')
  else toast(wholeHome() ? 'SMART_CENTER_NO_DEVICE_TO_USE' : 'HOME_PARTLY_LOADED')
}

/**
 * Passed to the list as its header. The card gets `nextScreen={false}`, as the page that a press
 * would open is this one.
 */
const Head = observer(function Head({ navigation }: { navigation: ScreenNavigation }) {
  const styles = pageStyles.use()
  return (
    <View style={styles.head}>
      <ConnectionNotice />
      <View style={styles.home}>
        <QXText role="heading" numberOfLines={1} style={styles.name}>
          {homeStore.currentHome.name ?? ''}
        </QXText>
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('SMART_CENTER_MODULE_ENV_HUMI_SET')}
          style={styles.edit}
          onPress={() => openSourceChoice(navigation)}
        >
          <Pencil size={HorizontalSize(38)} color={styles.icon.color} />
        </QXTouchableOpacity>
      </View>
      <HomeEnvInfoCard navigation={navigation} nextScreen={false} />
    </View>
  )
})

/** A device with its readings, all in the home's unit, so that they can be compared. */
const SourceRow = observer(function SourceRow({ thing, onPress }: { thing: Thing; onPress(): void }) {
  // A missing value becomes an empty array, which `flatMap` removes, so a device that measures
  // only humidity gives one entry and no stray separator. Values are text, so a reading of "0" is
  // kept.
  const readings = (['temp', 'humi'] as const)
    .map((source) => readInUnitOfHome(thing, source))
    .flatMap(({ value, unit }) => (value ? writeReading(value, unit) : []))
  // Silence comes before any reading, so old figures aren't shown as present ones. Two readings
  // are joined by a dot, and a device without any shows "--", because joining an empty list gives
  // an empty text.
  const value = describeSilence(thing) || readings.join(' · ') || '--'
  return <Row icon={getThingPicture(thing)} name={thing.name} value={value} onPress={onPress} />
})

/** The readings of all devices that measure the air, by room. */
export default observer(function HomeEnvInfoScreen({ navigation }: ScreenProps<'HomeEnvInfoScreen'>) {
  useHeader(navigation, I18n.t('SMART_CENTER_MODULE_ENV'))
  // The page's own scrolling is off, and the head is given to the list as its header instead of
  // standing above it.
  return (
    <Page scrolls={false}>
      <RowList
        {...listByRoom(smartCenterStore.tempAndHumiSources)}
        getKey={({ deviceid }) => deviceid}
        header={<Head navigation={navigation} />}
        renderRow={(thing) => <SourceRow thing={thing} onPress={() => openThing(navigation, thing)} />}
      />
    </Page>
  )
})

/**
 * `icon` isn't the style of a view: it only carries the theme's colour to the pencil, which takes
 * a `color` prop. The button keeps a fixed 44 by 44 area to press, whatever size the pencil is
 * scaled to. `flexShrink` lets a long home name give way, so that the button keeps its place
 * beside it.
 */
const pageStyles = createStyles((colors) => ({
  head: { paddingBottom: VerticalSize(24) },
  home: { flexDirection: 'row', alignItems: 'center', paddingStart: HorizontalSize(8) },
  name: { flexShrink: 1 },
  edit: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.highLightTextColor },
}))
