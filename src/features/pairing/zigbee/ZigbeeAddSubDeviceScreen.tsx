import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { findSubDevices } from '../../../things/kits/hub/subDevices'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { describeSilence } from '../../../things/model/stateAge'
import { homepage } from '../../../things/model/homepage'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { wholeHome } from '../../../things/model/wholeHome'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { MainButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { PageHead } from '../PageHead'
import { replaceFrom } from '../run/leave'
import { countDown, ProgressRing } from '../run/ProgressPage'
import { Question } from '../run/Question'
import { useBack } from '../useBack'
import { joiningSeconds, ZigbeeWindow } from './ZigbeeWindow'

type Props = ScreenProps<'ZigbeeAddSubDeviceScreen'>

/** Milliseconds until the cloud knows the devices that have joined the hub. */
const settleTime = 3000

/** How many devices have joined. `before`: those that the hub had when the page opened, once that is known. */
function countFound(hub: Thing, before: ReadonlySet<string> | undefined): number {
  const { currentFindedDeviceLength = 0, tempSubDeviceIdArray = [] } = hub.protocol
  const isNew = ({ deviceid }: Thing) => before?.has(deviceid) === false
  return Math.max(currentFindedDeviceLength, tempSubDeviceIdArray.length, findSubDevices(hub).filter(isNew).length)
}

/** Opens the hub's page, and closes all pages but the first. */
function openHub(navigation: ScreenNavigation, hub: Thing): void {
  const { getTransitionPage, name } = hub.template.detailTemplate
  const page = getTransitionPage?.(hub) ?? name
  const { routes } = (navigation as ScreenNavigation & { getState(): { routes: { key: string }[] } }).getState()
  const params = DeviceHelper.getDetailParams(hub)
  replaceFrom(
    navigation,
    routes[1]!.key,
    (hasRoute(page) ? page : 'Uiid_Unsupport_DetailScreen') as never,
    params as never,
  )
}

/** Lets devices join the hub while the page is open, then leads to them. */
class Joining {
  readonly window: ZigbeeWindow
  private readonly question = new Question()
  /** Ids of the devices that the hub had when the page opened. */
  private before?: ReadonlySet<string>
  private isFinished = false
  /** Whether the user was told that the hub can take in no more devices. */
  private isFull = false
  private stopWatching?: () => void

  constructor(private readonly props: Props) {
    const { thing } = props.route.params
    this.window = new ZigbeeWindow(thing)
  }
  /** Counts the devices that have joined. */
  countJoined = (hub = this.hub): number => {
    // what comes with the rest of the home hasn't just joined
    if (wholeHome())
      this.before ??= new Set([...hub.subDevices, ...findSubDevices(hub)].map(({ deviceid }) => deviceid))
    return countFound(hub, this.before)
  }
  private get hub(): Thing {
    const { thing } = this.props.route.params
    return toCurrent(thing)
  }
  /** Opens the hub's network, and shows the result when that closes. */
  begin(): void {
    this.stopWatching = reaction(
      () => this.window.pairing > 0,
      (isOpen) => isOpen || this.isFull || this.showResult(),
    )
    void this.open()
  }
  /** Opens the hub's network. If the hub refuses, the page closes. */
  private readonly open = async (): Promise<void> => {
    if (!(await this.window.start()) && !this.isFinished) this.props.navigation.goBack()
  }
  /** Stops everything when the page closes. */
  end = (): void => {
    this.isFinished = true
    this.stopWatching?.()
    this.window.end()
    this.question.close()
  }

  askToLeave = (): void => {
    if (this.isFinished) return
    this.question.ask((stay) =>
      DialogUtil.createWarnDialog({
        title: I18n.t('FOUNDED_N_DEVICE_EXIT', { count: this.countJoined() }),
        confirmText: I18n.t('KEEP_LOOKING'),
        cancelText: I18n.t('STOP_LOOKING'),
        confirmCallBack: stay,
        cancelCallBack: this.finish,
      }),
    )
  }
  /** Shows how many devices have joined, when the time is over or the hub has closed its network. */
  private showResult(): void {
    this.window.close()
    this.question.close()
    this.question.ask((forget) =>
      DialogUtil.createNormalDialog({
        title: I18n.t('ZIGBEE_N_JOINED', { count: this.countJoined() }),
        confirmText: I18n.t('FINISH_ADD'),
        cancelText: I18n.t('SEARCH_AGAIN'),
        confirmCallBack: this.finish,
        cancelCallBack: () => {
          forget()
          void this.open()
        },
      }),
    )
  }
  /** Says that the hub can take in no more devices, but only once. */
  showFull(): void {
    if (this.isFull || this.isFinished) return
    this.isFull = true
    this.question.close()
    this.question.ask(() =>
      DialogUtil.createNormalDialog({
        title: I18n.t('ZIGBEE_SUB_DEVICE_NUMBER_IS_MAX_WHEN_ADDING', { count: this.countJoined() }),
        confirmText: I18n.t('FINISH_ADD'),
        confirmCallBack: this.finish,
      }),
    )
  }

  /** Ends the joining, and leads to the new devices. */
  finish = async (): Promise<void> => {
    if (this.isFinished) return
    const { navigation, route } = this.props
    const count = this.countJoined()
    this.end()
    this.hub.protocol.clearTempArray?.(false)
    if (!count) return navigation.goBack()
    void LoadingUtil.loading()
    await CommonUtils.sleep(settleTime)
    const isLoaded = await homepage().then(
      () => true,
      () => false,
    )
    LoadingUtil.hiddenLoading()
    if (!navigation.isFocused()) return
    if (isLoaded && route.params.isZigbeeScanCodeAddDeviceTo) openHub(navigation, this.hub)
    else navigation.goBack()
  }
}

/** Lets new devices join a hub for three minutes. */
export default observer(function ZigbeeAddSubDeviceScreen(props: Props) {
  const styles = joiningStyles.use()
  const hub = useCurrentThing(props.route.params.thing, props.navigation)
  const [joining] = useState(() => new Joining(props))
  const { secondsLeft } = joining.window
  const count = joining.countJoined(hub)
  const silence = describeSilence(hub)
  const isFull = count > 0 && Boolean(hub.protocol.isSubDeviceExceedWithAdd?.())
  useBack(props.navigation, joining.askToLeave)
  useEffect(() => {
    joining.begin()
    return joining.end
  }, [joining])
  useEffect(() => {
    if (isFull) joining.showFull()
  }, [isFull, joining])
  return (
    <Page bottom={count > 0 && <MainButton name={I18n.t('ZIGBEE_GO_LIST')} onPress={() => void joining.finish()} />}>
      <View style={styles.middle}>
        <PageHead title={I18n.t('IN_CONNECTING')} text={I18n.t('MOVE_DEVICE_NEAR_NET')} />
        <ProgressRing {...countDown(secondsLeft, joiningSeconds)} />
        <PageHead
          title={silence ? `${hub.name} · ${silence}` : I18n.t(count ? 'ZIGBEE_FOUND' : 'PAIR_SEARCH_DEVICE')}
          text={I18n.t('ZIGBEE_JOINED', { count })}
        />
      </View>
    </Page>
  )
})

const joiningStyles = createStyles(() => ({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: VerticalSize(44) },
}))
