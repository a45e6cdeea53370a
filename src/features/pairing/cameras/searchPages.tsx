import { useEffect, useState } from 'react'
import { Image } from 'react-native'
import { Mearikit } from '../../../connectivity/cameras/Mearikit'
import { P2pPairStepFactory } from '../../../connectivity/pairing/P2pPairStepFactory'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { createStyles } from '../../../core/look/createStyles'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { MeariCamera } from '../../../native/cameras'
import { CircleQuestionMark } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { plainQuit } from '../run/leave'
import { fail, type PairRun, type RunPlan, type RunStep } from '../run/PairRun'
import { RunView, usePageRun } from '../run/ProgressPage'
import { CodeForCamera } from './CodeForCamera'
import { MeariSearch } from './MeariSearch'

const { P2P_PAIR: steps } = P2pPairStepFactory
const { P2P_PAIR } = PairErrorCode.getErrorCode()
const deviceType = 'P2P_DEVICE'
const failure = () => ({ entry: P2P_PAIR.P2pCameraSearchFail, deviceType })
/** Milliseconds between two cameras that read the same code. */
const pause = 3000

/** Starts the search, once its run has begun. */
type Begin = (run: PairRun, search: MeariSearch) => unknown
/** Creates the plan of a search for a partner's cameras. */
const createPlan = (tag: string, navigation: ScreenNavigation, begin: Begin): RunPlan => ({
  tag,
  rows: ['PAIR_ROW_SEND_WIFI', 'PAIR_ROW_FIND'],
  timeOut: { entry: P2P_PAIR.P2pCameraSearchTimeout, deviceType },
  quit: plainQuit,
  deviceType,
  begin(run) {
    const search: MeariSearch = new MeariSearch(run, () => navigation.navigate('ChooseMeariDeviceScreen', { search }))
    return begin(run, search)
  },
})
/** The row that opens the help about these cameras. */
const Help = ({ navigation }: { navigation: ScreenNavigation }) => (
  <Group>
    <Row
      icon={CircleQuestionMark}
      name={I18n.t('P2P_VIEW_HELP_INFO')}
      onPress={() => navigation.navigate('P2pHelpInfoScreen')}
    />
  </Group>
)

/** Lets the partner's software send out the home Wi-Fi and report the cameras that join it. */
const callByWifi: RunStep<boolean> = {
  step: steps.START_SEARCH_DEVICE_BY_WIFI,
  row: 0,
  failure,
  judge(hasBegun, { run }) {
    if (!hasBegun) fail(failure())
    run.mark(0, 'END')
    run.mark(1, 'START')
  },
}
/** Finds a partner's cameras, to which the partner's software sends the home Wi-Fi. */
export function P2pCameraPairingScreen(props: ScreenProps<'P2pCameraPairingScreen'>) {
  const { navigation } = props
  const run = usePageRun(props, () =>
    createPlan('P2pCameraPairingScreen ', navigation, (own) =>
      own.go(own.createTask(own.pairType, new P2pPairStepFactory()), callByWifi),
    ),
  )
  return (
    <RunView run={run}>
      <Help navigation={navigation} />
    </RunView>
  )
}

/** Waits for cameras that read the code, one after the other. */
const waitForReader = (search: MeariSearch): RunStep<MeariCamera | undefined> => ({
  step: steps.START_SEARCH_DEVICE_BY_QR_CODE,
  failure,
  async judge(camera) {
    if (camera) search.onFound(camera)
    else if (!search.cameras.length) fail(failure())
    await PairUtils.sleep(pause)
    return waitForReader(search)
  },
})
/** Finds a partner's cameras, which read the home Wi-Fi from a code on the phone. */
export function P2pQrCodePairingScreen(props: ScreenProps<'P2pQrCodePairingScreen'>) {
  const { navigation } = props
  const styles = codeStyles.use()
  const [uri, setUri] = useState<string>()
  const run = usePageRun(props, () =>
    createPlan('P2pQrCodePairingScreen ', navigation, (own, search) =>
      own.go(own.createTask(own.pairType, new P2pPairStepFactory()), waitForReader(search)),
    ),
  )
  useEffect(() => {
    const { ssid, password, bssid } = run.pairInfo
    Mearikit.createQRCode(ssid, password, bssid).then(setUri, () => run.fail(failure()))
  }, [run])
  const code = uri && (
    <Image source={{ uri }} accessible accessibilityLabel={I18n.t('CAMERA_CODE_SHOW')} style={styles.code} />
  )
  return (
    <CodeForCamera code={code}>
      <Help navigation={navigation} />
    </CodeForCamera>
  )
}

const codeStyles = createStyles(() => ({
  code: { width: '100%', aspectRatio: 1, borderRadius: radius.field, backgroundColor: '#ffffff' },
}))
