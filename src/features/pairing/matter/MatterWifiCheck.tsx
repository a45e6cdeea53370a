import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import type { ProductInfo } from '../../../connectivity/matter/MatterLocalStore'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { checkWifi } from '../../../connectivity/pairing/checkWifi'
import { MatterHubManager } from '../../../connectivity/pairing/MatterHubManager'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { tellCloudFailure } from '../../../things/changes/stored'
import { storeWorld } from '../../../things/model/storeWorld'
import { CircleX, TriangleAlert } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { PageHead } from '../PageHead'
import { WifiPicture } from '../pictures'
import { type Tried, useWifiForm } from '../wifi/useWifiForm'
import { WifiFields } from '../wifi/WifiFields'

const { MATTER_PAIR } = PAIR_TYPE
const hubs = MatterHubManager.getInstance()

/** The result of looking for a Matter hub in the phone's network. */
type WifiStatus = 'noLocationPermission' | 'findMDNSHub' | 'noHub'
/** Whether a Matter hub is in the phone's network, asked again and again: the user may change it meanwhile. */
function useWifiStatus(isAllowed: boolean | undefined, onHub: () => void): WifiStatus {
  const [isHubHere, setHubHere] = useState(false)
  const latestOnHub = useRef(onHub)
  useEffect(() => void (latestOnHub.current = onHub))
  useEffect(() => {
    storeWorld.startMdns() // a home may have no other device for which the app searches the network
    let wasHere = false
    hubs.searchHub((isHere) => {
      setHubHere(isHere)
      if (isHere && !wasHere) latestOnHub.current()
      wasHere = isHere
    })
    return () => hubs.stopSearchHub()
  }, [])
  if (isAllowed === false && !netWorkStore.network.currentWifiSSID) return 'noLocationPermission'
  return isHubHere ? 'findMDNSHub' : 'noHub'
}

interface Props {
  navigation: ScreenNavigation
  /** Undefined if the public list of products lacks it: then any hub may support it. */
  product: ProductInfo | undefined
  /** The device is on the network already. */
  needsNoPassword: boolean
  tried?: Tried
  onNext(wifi: { ssid: string; password: string }): void
}

/** Asks for the device's Wi-Fi, on which the phone and a Matter hub must be, too. */
export const MatterWifiCheck = observer(function MatterWifiCheck(props: Props) {
  const { navigation, product, needsNoPassword, tried, onNext } = props
  const styles = checkStyles.use()
  const wifi = useWifiForm(navigation, tried)
  const serves = () => !product || hubs.checkIsSuitableHubByServiceList(product)
  const [isServed, setServed] = useState(serves)
  const status = useWifiStatus(wifi.isAllowed, () => setServed(serves())) // another network may have another hub
  const [isLooking, lookAgain] = useOnce(async () => {
    const { things, isWhole } = await MatterServerApi.getAllHomeThingList()
    if (isWhole) hubs.setTempAllHomeThing(things) // a hub may be in a home that can't be read now
    const isFound = serves() // a hub of the current home may have been updated
    setServed(isFound)
    if (!isFound && !isWhole) tellCloudFailure(undefined)
  })
  const { currentWifiSSID: ssid } = netWorkStore.network
  const { password } = wifi
  const isReady = status === 'findMDNSHub' && isServed
  const goOn = () => {
    if (!isReady) return
    if (needsNoPassword) onNext({ ssid, password: '' })
    else checkWifi({ ssid, password }, MATTER_PAIR, () => onNext({ ssid, password }))
  }
  return (
    <View style={styles.page}>
      <Page bottom={<MainButton name={I18n.t('NEXT_STEP')} isIdle={!isReady} disabled={!isReady} onPress={goOn} />}>
        <PageHead
          picture={<WifiPicture size={HorizontalSize(300)} />}
          title={I18n.t('FINDED_MATTER_PREPARETO_PAIR')}
          text={I18n.t('MATTER_CONFIRM_WIFI')}
        />
        {status === 'noHub' && (
          <Group
            note={[
              I18n.t('SWITCH_TO_MATTER_CENTER_MDNS'),
              ssid && I18n.t('GO_SETTING_TO_CHANGE_SETTING_WIFI', { ssid }),
            ].join(' ')}
          >
            <Row icon={TriangleAlert} name={I18n.t('NOT_FIND_MATTER_CENTER_IN_MDNS')} />
          </Group>
        )}
        {status === 'findMDNSHub' && !isServed && (
          <Group note={I18n.t('MATTER_CHECK_AGAIN')}>
            <Row icon={CircleX} name={I18n.t('MATERR_CENTER_VERSION_TOO_LOW_UPGRADE_PLZ')} />
            <Row name={I18n.t('RETRY')} busy={isLooking} arrow={false} onPress={() => void lookAgain()} />
          </Group>
        )}
        <WifiFields
          {...wifi}
          pairType={MATTER_PAIR}
          checksPassword={tried?.checksPassword}
          isFixed
          needsNoPassword={needsNoPassword}
          onSubmit={goOn}
        />
      </Page>
    </View>
  )
})

const checkStyles = createStyles((colors) => ({ page: { flex: 1, backgroundColor: colors.appBackgroundColor } }))
