/*
 * Picks the devices for a new share and keeps each one's terms in DeviceShareStore, where having
 * terms is what makes a device ticked. The home filter and the search narrow only what is listed.
 * The button passes the store's currentDeviceList on to ShareDevicesDetailScreen. DeviceChoice
 * draws a device and, once it is ticked, a way to its terms.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { simplify } from '../../../core/util/simplify'
import { getPlaceName } from '../../../things/model/HomeStore'
import { getThingPicture } from '../../../things/cards/parts'
import type { Thing } from '../../../things/model/Thing'
import { isSharable } from '../../../things/sharing/isSharable'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { SearchField } from '../../../ui/rows/SearchField'
import { spoken } from '../../../ui/text/spoken'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { allHomes, DeviceShareStore, defaultTerms } from './DeviceShareStore'
import { HomeFilter } from './HomeFilter'
import { ListHead } from './ListHead'
import { ListState } from './ListState'
import { describeTerms } from './terms'

/** Lets the user choose the devices of a new share, each with its own terms. */
export default observer(function ShareDevicesScreen({ navigation }: ScreenProps<'ShareDevicesScreen'>) {
  const [wanted, setWanted] = useState('')
  // Each visit starts with nothing ticked, as the store outlives the page and would still hold the
  // ticks of an earlier share.
  useEffect(() => DeviceShareStore.clearDeviceListChecked(), [])
  useEffect(() => {
    // Fetches only if the list hasn't been read yet. A fetch that fails is repeated from
    // ListState, which offers a retry in place of the empty list.
    if (DeviceShareStore.state !== 'read') void DeviceShareStore.beginFetch(navigation)
  }, [navigation])

  const { allDeviceList, shownList, homeId, currentDeviceList: data } = DeviceShareStore
  const text = simplify(wanted)
  // Both sides are simplified the same way, or a match could be missed. An empty search keeps
  // every name, since any string includes the empty one. Whether a device can be shared is judged
  // against the full device list, not the filtered one.
  const things = shownList.filter((thing) => simplify(thing.name).includes(text) && isSharable(thing, allDeviceList))
  // The length check is needed because `every` is true for an empty list, which would then count
  // as fully ticked.
  const isAll = things.length > 0 && things.every(({ deviceid }) => DeviceShareStore.getTerms(deviceid))
  // Changes only the devices now listed, so ticks hidden by the search or the home filter stay as
  // they are. With A ticked under its own terms and B unticked, a press gives B the default terms
  // and leaves A's alone. The next press finds both ticked and clears both.
  const tickAll = () => {
    for (const { deviceid } of things)
      DeviceShareStore.setTerms(deviceid, isAll ? undefined : (DeviceShareStore.getTerms(deviceid) ?? defaultTerms))
  }
  useHeader(
    navigation,
    I18n.t('FEEDBACK_SUBOPTION_12'),
    things.length ? I18n.t(isAll ? 'SHARE_NONE' : 'SHARE_ALL') : undefined,
    tickAll,
  )
  // Used only when nothing was searched for; with a search text, the empty list says that nothing
  // was found.
  const emptyText = homeId === allHomes ? 'WITHOUT_DEVICE_UNDER_ACCOUNT' : 'WITHOUT_DEVICE_UNDER_HOME'
  return (
    <Page
      scrolls={false}
      bottom={
        <MainButton
          name={data.length ? `${I18n.t('NEXT_STEP')} (${data.length})` : I18n.t('NEXT_STEP')}
          isIdle={!data.length}
          onPress={() =>
            data.length ? navigation.push('ShareDevicesDetailScreen', { data }) : toast('SMART_CENTER_SIM_NO_DEVICE')
          }
        />
      }
    >
      <RowList
        data={things}
        getKey={({ deviceid }) => deviceid}
        header={
          <ListHead>
            <HomeFilter />
            <SearchField value={wanted} onChangeText={setWanted} />
          </ListHead>
        }
        renderRow={(thing) => <DeviceChoice {...{ thing, navigation }} />}
        empty={
          <ListState navigation={navigation}>
            {text ? (
              <EmptyState drawing="nothingFound" title={I18n.t('HOME_NO_SEARCH_DEVICES')} />
            ) : (
              <EmptyState drawing="noDevices" title={I18n.t(emptyText)} />
            )}
          </ListState>
        }
      />
    </Page>
  )
})

/** A device to tick. Once it is ticked, a second row shows its terms, and a press there changes them. */
const DeviceChoice = observer(function DeviceChoice(props: { thing: Thing; navigation: ScreenNavigation }) {
  const { thing, navigation } = props
  const styles = choiceStyles.use()
  const { deviceid, name } = thing
  // Undefined means unticked. Unticking drops the terms for good: a device ticked again starts
  // from defaultTerms, not from what was set before.
  const terms = DeviceShareStore.getTerms(deviceid)
  return (
    <>
      <Row
        several
        icon={getThingPicture(thing)}
        name={name}
        description={getPlaceName(thing.family)}
        picked={Boolean(terms)}
        onPress={() => DeviceShareStore.setTerms(deviceid, terms ? undefined : defaultTerms)}
      />
      {terms && (
        <View style={styles.terms}>
          <Row
            name={describeTerms(terms)}
            accessibilityLabel={spoken(name, I18n.t('SHARE_SETTING'), describeTerms(terms))}
            onPress={() => navigation.push('DeviceShareAccessScreen', { deviceid })}
          />
        </View>
      )}
    </>
  )
})

/**
 * The negative margin draws the terms up towards the device's row so that the two look like one
 * item, and the background matches an item's.
 */
const choiceStyles = createStyles((colors) => ({
  /** Below the name, not below its picture. */
  terms: {
    marginTop: -VerticalSize(20),
    paddingStart: HorizontalSize(64),
    backgroundColor: colors.itemBackgroundColor,
  },
}))
