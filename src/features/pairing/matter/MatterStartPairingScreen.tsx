import { useEffect, useState } from 'react'
import { MatterLocalStore } from '../../../connectivity/matter/MatterLocalStore'
import { MatterHubManager } from '../../../connectivity/pairing/MatterHubManager'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { findSubDevices } from '../../../things/kits/hub/subDevices'
import { homepage } from '../../../things/model/homepage'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { Page } from '../../../ui/page/Page'
import { type Added, failAbove, openLastPage, replaceFrom, toTried } from '../run/leave'
import { Question } from '../run/Question'
import { rememberWifi } from '../run/rememberWifi'
import { useBack } from '../useBack'
import type { Tried } from '../wifi/useWifiForm'
import type { FoundDevice, CommissioningOptions } from './Commissioning'
import { askToLeave, myBackHandle } from './leaveMatter'
import { MatterAddingComponent } from './MatterAddingComponent'
import { MatterStartSearchComponent } from './MatterStartSearchComponent'
import { MatterWifiCheck } from './MatterWifiCheck'

/** Opens the list of the devices behind a bridge (`others`: how many), or the page that asks for the device's name. */
async function openNextPage(
  navigation: ScreenNavigation,
  key: string,
  added: Added,
  loading: Promise<unknown>,
  others?: number,
): Promise<void> {
  if (others === undefined) return openLastPage(navigation, key, added)
  await loading
  if (!navigation.isFocused()) return
  const bridge = ThingsStore.findDeviceEntityById(added.deviceid)
  if (!bridge) return openLastPage(navigation, key, added) // the home couldn't be loaded
  const deviceList = findSubDevices(bridge)
  replaceFrom(navigation, key, 'MatterSubDeviceManagerScreen', { deviceList, missing: others - deviceList.length })
}

/** What the page is doing: it searches, asks for the Wi-Fi, then adds the device. */
type Stage =
  | { name: 'search' }
  | { name: 'failed' }
  | { name: 'wifi'; device: FoundDevice }
  | { name: 'add'; device: FoundDevice; wifi: CommissioningOptions['wifi'] }

/** Finds a Matter device by its code, and takes it into the home. */
export default function MatterStartPairingScreen({ navigation, route }: ScreenProps<'MatterStartPairingScreen'>) {
  const { code, vid, pid, isQrCode } = route.params
  const [stage, setStage] = useState<Stage>({ name: 'search' })
  /** The Wi-Fi of the last try, for the next one. If it was refused, the password is readable. */
  const [tried, setTried] = useState<Tried>()
  const [question] = useState(() => new Question())
  useBack(navigation, () => question.ask((stay) => askToLeave(navigation, route.params, stay)))
  useEffect(
    () => () => {
      question.close()
      MatterHubManager.getInstance().stopSearchHub(true)
    },
    [question],
  )
  useEffect(
    // after a failure the search begins anew
    () => navigation.addListener('focus', () => setStage((now) => (now.name === 'failed' ? { name: 'search' } : now))),
    [navigation],
  )
  if (stage.name === 'failed') return <Page />
  if (stage.name === 'search')
    return (
      <MatterStartSearchComponent
        code={code}
        findDevcieCallBack={(device) => setStage({ name: 'wifi', device })}
        onLeave={() => myBackHandle(navigation, route.params)}
      />
    )
  const { device } = stage
  if (stage.name === 'wifi')
    return (
      <MatterWifiCheck
        navigation={navigation}
        product={MatterLocalStore.getInstance().getMatterProductInfoByVidAndPid(`${vid}_${pid}`)}
        needsNoPassword={device.type === 'address'}
        tried={tried}
        onNext={(wifi) => {
          setTried(wifi)
          setStage({ name: 'add', device, wifi })
        }}
      />
    )
  const { wifi } = stage
  return (
    <MatterAddingComponent
      options={{ device, wifi, code, isQrCode, vid, pid }}
      listener={{
        failed(failure) {
          const { entry, kind } = failure
          if (kind === 'wifi') setTried(toTried(wifi, true))
          question.close()
          setStage({ name: 'failed' })
          failAbove(navigation, route.key, { ...failure, code: entry.CODE }, PAIR_TYPE.MATTER_PAIR)
        },
        added(added, others) {
          if (device.type !== 'address') void rememberWifi(wifi)
          question.close()
          const loading = homepage().catch(() => undefined) // the device is added; its list may load later
          void openNextPage(navigation, route.key, added, loading, others)
        },
      }}
    />
  )
}
