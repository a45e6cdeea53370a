/*
 * Closes a search by showing its outcome, which arrives complete in the route's parameters.
 * Devices are split into finished and unfinished ones, and that split decides the heading, the
 * buttons and the order of the rows. Names and rooms changed from here are kept in local state and
 * laid over the parameters, which stay as they came.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { Routes, ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { getPlaceName } from '../../../things/model/HomeStore'
import { Vignette } from '../../../ui/drawings/Vignette'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { getDevicePicture } from '../devicePicture'
import { PageHead } from '../PageHead'
import { DrawnTick } from '../single/DrawnTick'
import { type DeviceFields, loadHome } from '../single/saveDevice'
import { useBack } from '../useBack'
import { getFoundName, getStatusText, OwnerHints } from './FoundRow'

/** Lists the devices that the search has added; the user may give each its name and room. Above them, what has failed. */
export default function FinishPairingScreen({ navigation, route }: ScreenProps<'FinishPairingScreen'>) {
  const { addedDevice, failed } = route.params
  const styles = finishStyles.use()
  // Changes made in RenameScreen, by device id; a device without an entry still shows what the
  // search reported.
  const [saved, setSaved] = useState<Record<string, DeviceFields>>({})
  const finish = () => {
    loadHome()
    closeAll(navigation)
  }
  // Once a device has been added, going back ends the pairing just as the main button does, so the
  // home is loaded here too. With none added, it returns to the page below. A rejected device
  // counts as added here.
  useBack(navigation, addedDevice.length ? finish : () => navigation.goBack())
  if (!addedDevice.length && !failed.length)
    return (
      <Page
        bottom={
          <>
            <MainButton name={I18n.t('SEARCH_AGAIN')} onPress={() => navigation.goBack()} />
            <QuietButton name={I18n.t('OTHER_WAYS')} onPress={() => navigation.navigate('AddDeviceScreen')} />
          </>
        }
      >
        <View style={styles.middle}>
          <PageHead
            picture={<Vignette name="nothingFound" size={HorizontalSize(360)} />}
            title={I18n.t('FINISH_NOTHING_ADDED')}
            text={I18n.t('FINISH_NOTHING_ADDED_TEXT')}
          />
        </View>
      </Page>
    )
  // A rejected device is in addedDevice but still belongs to the unfinished ones. With three
  // added, one of them rejected, and one failed, two are ready and two unfinished; the failed one
  // is listed first, then the rejected one, then the ready ones.
  const ready = addedDevice.filter(({ status }) => status !== 'reject')
  const unfinished = [...failed, ...addedDevice.filter(({ status }) => status === 'reject')]
  return (
    <Page
      bottom={
        <>
          <MainButton name={I18n.t('FINISH_ADD')} onPress={finish} />
          {/* the page below has a button for each failed device */}
          {unfinished.length > 0 && <QuietButton name={I18n.t('RETRY')} onPress={() => navigation.goBack()} />}
        </>
      }
    >
      <View style={styles.head}>
        {ready.length ? (
          <PageHead
            picture={<DrawnTick size={HorizontalSize(140)} />}
            {...(unfinished.length
              ? { title: I18n.t('DEVICE_FOUND', { count: addedDevice.length }) }
              : { title: I18n.t('FINISH_ADDED_TITLE'), text: I18n.t('FINISH_ADDED_TEXT') })}
          />
        ) : (
          <PageHead
            picture={<Vignette name="failed" size={HorizontalSize(300)} />}
            title={I18n.t(addedDevice.length ? 'FOUND_ADDED_SILENT' : 'FINISH_NOTHING_ADDED')}
          />
        )}
      </View>
      <Group>
        {[...unfinished, ...ready].map((device, index) => {
          const { deviceid = '', uiid, deviceSSID } = device
          // A name saved on this page wins over the one from the search, and the same saved entry
          // supplies the place below.
          const defaultName = saved[deviceid]?.name ?? getFoundName(device)
          const place = saved[deviceid] ?? device.place
          const params: Routes['RenameScreen'] = {
            deviceid,
            defaultName,
            uiid,
            devicePairInfo: place,
            shouldGoBack: true,
            doNotChangeRoom: true, // the others are still where they were added
            // Builds on the latest state and not on the one from this render, so naming one device
            // and then another keeps both entries.
            callBack: (fields) => setSaved((known) => ({ ...known, [deviceid]: fields })),
          }
          // The position serves as key because a device may lack an id, and renaming doesn't move
          // rows. Failed devices can't be pressed, while rejected ones can. That test compares
          // objects, so the lists must hold the very objects from the parameters, not copies.
          return (
            <Row
              key={index}
              icon={getDevicePicture(uiid, deviceSSID)}
              name={defaultName}
              description={device.status === 'reject' ? I18n.t(getStatusText(device)) : getPlaceName(place ?? {})}
              {...(!failed.includes(device) && { onPress: () => navigation.navigate('RenameScreen', params) })}
            />
          )
        })}
      </Group>
      <OwnerHints devices={unfinished} />
    </Page>
  )
}

const finishStyles = createStyles(() => ({
  head: { paddingTop: VerticalSize(30) },
  middle: { flex: 1, justifyContent: 'center' },
}))
