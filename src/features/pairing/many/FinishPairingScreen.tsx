import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { Routes, ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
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
import { getFoundName } from './FoundRow'

/** Lists the devices that the search has added; the user may give each its name and room. */
export default function FinishPairingScreen({ navigation, route }: ScreenProps<'FinishPairingScreen'>) {
  const { addedDevice } = route.params
  const styles = finishStyles.use()
  const [saved, setSaved] = useState<Record<string, DeviceFields>>({})
  const finish = () => {
    loadHome()
    closeAll(navigation)
  }
  useBack(navigation, addedDevice.length ? finish : () => navigation.goBack())
  if (!addedDevice.length)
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
  const isAnySilent = addedDevice.some(({ status }) => status === 'reject')
  const isAnyReady = addedDevice.some(({ status }) => status !== 'reject')
  return (
    <Page
      bottom={
        <>
          <MainButton name={I18n.t('FINISH_ADD')} onPress={finish} />
          {/* in the list below */}
          {isAnySilent && <QuietButton name={I18n.t('RETRY')} onPress={() => navigation.goBack()} />}
        </>
      }
    >
      <View style={styles.head}>
        {isAnyReady ? (
          <PageHead
            picture={<DrawnTick size={HorizontalSize(140)} />}
            title={I18n.t('FINISH_ADDED_TITLE')}
            text={I18n.t('FINISH_ADDED_TEXT')}
          />
        ) : (
          <PageHead
            picture={<Vignette name="failed" size={HorizontalSize(300)} />}
            title={I18n.t('FOUND_ADDED_SILENT')}
          />
        )}
      </View>
      <Group>
        {addedDevice.map((device) => {
          const { deviceid = '', uiid, deviceSSID } = device
          const defaultName = saved[deviceid]?.name ?? getFoundName(device)
          const params: Routes['RenameScreen'] = {
            deviceid,
            defaultName,
            uiid,
            devicePairInfo: saved[deviceid] ?? device.place,
            shouldGoBack: true,
            doNotChangeRoom: true, // the others are still where they were added
            callBack: (fields) => setSaved((known) => ({ ...known, [deviceid]: fields })),
          }
          return (
            <Row
              key={deviceid}
              icon={getDevicePicture(uiid, deviceSSID)}
              name={defaultName}
              description={isAnyReady && device.status === 'reject' && I18n.t('FOUND_ADDED_SILENT')}
              onPress={() => navigation.navigate('RenameScreen', params)}
            />
          )
        })}
      </Group>
    </Page>
  )
}

const finishStyles = createStyles(() => ({
  head: { paddingTop: VerticalSize(30) },
  middle: { flex: 1, justifyContent: 'center' },
}))
