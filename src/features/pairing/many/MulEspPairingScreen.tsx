/*
 * Sends out the home Wi-Fi during a countdown, lists the devices that join and leads on to the
 * page that names them. `ManyDevices` holds the state: its `PairRun` is started by the component
 * and calls `begin`, which builds the search. What the search reports is merged into the
 * observable `deviceInfo`, from which the component draws. The next page gets that same map, not a
 * copy, so devices added later show up there, too. The search ends with the run.
 */
import { computed, observable, runInAction, when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { STOP_PAIR_TYPE } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { CircleCheck } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { PageHead } from '../PageHead'
import { products } from '../products'
import { handlePairError, leavePairing, tryAgain } from '../run/leave'
import { PairRun, type RunPlan } from '../run/PairRun'
import { Ring } from '../run/ProgressPage'
import { WifiDoubt } from '../run/WifiDoubt'
import { useBack } from '../useBack'
import { FoundRow, OwnerHints } from './FoundRow'
import { MulEspPairingProgress } from './MulEspPairingProgress'
import type { FoundDevice } from './PairProgress'

type Props = ScreenProps<'MulEspPairingScreen'>
const tag = 'MulEspPairingScreen '
/**
 * `logResult` finds a step's name only if the failure is the very entry used as a key in `steps`.
 */
const { ESP_PAIR } = PairErrorCode.getErrorCode()

/** The failed step's name in the log. */
const steps = new Map<PairErrorEntry, string>([
  [ESP_PAIR.GetDeviceMetaFromDeviceFail, 'PAIR_GET_DEVICE_META'],
  [ESP_PAIR.RegisterDeviceToServerFail, 'PAIR_REGISTER_DEVICE'],
])

/** Adds every device that joins the home Wi-Fi within the countdown. */
class ManyDevices {
  /** The devices by address, in the order in which they were found. */
  readonly deviceInfo = observable.map<string, FoundDevice>({}, { deep: false })
  /**
   * Missing until the run has begun.
   */
  private search?: MulEspPairingProgress
  readonly run: PairRun

  /**
   * Only prepares the run; the component's effect starts it. `pairType` stands after the spread so
   * that it wins over one in the route's parameters.
   */
  constructor({ navigation, route }: Props) {
    const pairInfo = { ...route.params, pairType: PAIR_TYPE.MUL_ESP }
    const leave = () => leavePairing(navigation)
    this.run = new PairRun(this.createPlan(leave), pairInfo, {
      succeeded: () => undefined, // the user goes on when there are enough
      failed: (failure) => handlePairError(navigation, route.key, failure, { pairInfo }),
      left: leave,
    })
  }
  /**
   * The records in the map aren't observable themselves (`deep: false`). A change is seen only
   * when a new record is set, as `onNews` does; changing one in place would not redraw the page.
   */
  @computed get devices(): FoundDevice[] {
    return [...this.deviceInfo.values()].map(products.complete)
  }
  /** How many devices are in the account, even if they couldn't join the home Wi-Fi: these get their names, too. */
  get addedCount(): number {
    // With one device paired, one rejected but registered and one pending, this is 2.
    return this.devices.filter(({ pairSuccess, isRegistered }) => pairSuccess || isRegistered).length
  }
  /** Notes what the search reports about a device. */
  private readonly onNews = (news: FoundDevice): void => {
    const { ip = '' } = news
    // Fields missing from the news keep their values: a record with a name and 'pending' that gets
    // 'reslove' still has its name. Setting a known address also keeps its place in the list.
    runInAction(() => this.deviceInfo.set(ip, { ...this.deviceInfo.get(ip), ...news }))
  }
  tryAgain = (device: FoundDevice): void => {
    // Shows the row as pending at once, before the search has anything to report.
    this.onNews({ ...device, status: 'pending' })
    this.search?.pair(device)
  }
  /**
   * A copy for the log. It stays as it was, since `onNews` replaces records instead of changing
   * them.
   */
  private getRecords = () => Object.fromEntries(this.deviceInfo)

  /**
   * Runs before `this.run` is assigned, so the callbacks use the run they are given.
   */
  private createPlan(leave: () => void): RunPlan {
    return {
      tag,
      rows: [],
      timeOut: { entry: ESP_PAIR.PairingTimeout, deviceType: 'ESP_DEVICE' },
      // devices that were found stay on the page: their rows say what went wrong
      onTimeOut: (run) => void (this.deviceInfo.size || this.showNoneFound(run, leave)),
      quit: {
        isWarn: true,
        // A function, so that the count is the one at the time of the question.
        title: () => I18n.t('FOUNDED_N_DEVICE_EXIT', { count: this.addedCount }),
        quit: 'STOP_LOOKING',
        stay: 'KEEP_LOOKING',
      },
      deviceType: 'ESP_DEVICE',
      getEventId: () => 'ONE_KEY_PAIR',
      getExit: () => ({ record: { device_type: 'ESP_DEVICE', exit_reason: 'CANCEL_BY_USER' } }),
      begin: (run) => this.begin(run),
    }
  }
  /** Starts the search. */
  private begin(run: PairRun): void {
    run.count('SCREEN_NAME', 'MulEspPairingScreen')
    run.log({ current_step: 'START_MUL_ESP_PAIRING' })
    const { ssid, bssid, password, pairType } = run.pairInfo as Props['route']['params']
    this.search = new MulEspPairingProgress(
      { ssid, bssid, password, pairType },
      {
        // Called before the device is asked for its data, so one that joins for the first time
        // isn't in these records yet.
        onJoined: (event) => {
          run.noteAnswer()
          run.log({
            current_step: 'START_EMITTER_LISTENER',
            pair_status: 'START',
            current_esp_data: event,
            current_device_info: this.getRecords(),
            success_num: this.addedCount,
          })
        },
        onEnded: (ip, failure) => this.logResult(run, ip, failure),
      },
    )
    // The search is already sending, but native events can't arrive before this method returns, so
    // no report is missed.
    this.search.addListener(this.onNews)
    // However the run ends, the search ends with it. `clearTask` is an arrow function and can be
    // passed on without its object; calling it twice does no harm.
    run.onEnd(this.search.clearTask)
    run.noteBroadcast()
  }
  /**
   * A failure in one of the two named steps gets a record of its own. Success and other failures
   * share the last record, where `pair_success` tells them apart.
   */
  private logResult(run: PairRun, ip: string, failure?: PairErrorEntry): void {
    const step = failure && steps.get(failure)
    if (step) {
      // Leaves out the failed device: of the records for .1 and .2, a failure of .1 logs only .2.
      const { [ip]: _, ...others } = this.getRecords()
      return run.log({ current_step: step, pair_status: 'FAIL', faild_device_ip: ip, current_device_info: others })
    }
    run.log({
      current_step: 'PAIR_SEND_NET_INFO',
      pair_status: 'END',
      pair_success: !failure,
      device_ip: ip,
      current_device_info: this.getRecords(),
      success_num: this.addedCount,
    })
  }
  /** Says that no device was found in time. Then the page closes, unless one is found after all. */
  private showNoneFound(run: PairRun, leave: () => void): void {
    const dialog = DialogUtil.createNormalDialog({
      desc: I18n.t('DEVICE_N_ADDED'),
      // Until the user confirms, the run stays open, so a device can still join behind the dialog.
      confirmCallBack: () => {
        const record = { current_step: 'END_EMITTER_LISTENER', pair_status: 'FAILD' }
        run.log({ ...record, desc: 'STARTTIMER_END_SUCCESS_NUM_0' })
        run.endLog(STOP_PAIR_TYPE.RETRY_MAX_TIMES_OR_FAILD)
        run.close()
        leave()
      },
    })
    // Otherwise the dialog would outlive the page if that closes in another way.
    run.onEnd(() => dialog.close())
    // `when` returns the function that cancels it, so the wait also ends with the run if no device
    // comes.
    run.onEnd(
      when(
        () => this.deviceInfo.size > 0,
        () => dialog.close(), // one has come after all
      ),
    )
  }
}

/** Adds every device that receives the home Wi-Fi; the user names them when there are enough. */
export default observer(function MulEspPairingScreen(props: Props) {
  const { navigation } = props
  const styles = manyStyles.use()
  // The initializer runs for the first render only; the page keeps this one run and search through
  // all later ones.
  const [many] = useState(() => new ManyDevices(props))
  const { run, addedCount, devices, deviceInfo } = many
  useBack(navigation, run.askToQuit)
  // Closing on unmount is what finally ends the search, also after the user has gone on to the
  // names.
  useEffect(() => {
    run.start()
    return () => void run.close()
  }, [run])
  const checkWifi = () => run.quit(() => tryAgain(navigation, run.pairInfo, { checksPassword: true }))
  // Ends the log but not the run: the search goes on beneath the next page and fills the map it
  // was given.
  const goOn = () => {
    const final_device_info = Object.fromEntries(deviceInfo)
    run.log({ current_step: 'ON_PRESS_GO_LIST', final_device_info, success_num: addedCount })
    run.endLog(STOP_PAIR_TYPE.PAIR_SUCCESS)
    navigation.navigate('MulRenameScreen', { deviceInfo })
  }
  // The button depends on devices in the account, so one that is registered but was rejected is
  // enough to go on.
  return (
    <Page bottom={addedCount > 0 && <MainButton name={I18n.t('GO_LIST')} onPress={goOn} />}>
      <View style={styles.middle}>
        <PageHead
          title={I18n.t('IN_CONNECTING')}
          text={`${I18n.t('MAKE_DEVICE_PAIRING')} ${I18n.t('MAKE_DEVICE_CLOSE_TO_ROUTE')}`}
        />
        <Ring run={run} />
        <View style={styles.state}>
          {addedCount > 0 ? (
            <View style={styles.found}>
              <CircleCheck size={HorizontalSize(40)} color={styles.tick.color} />
              <QXText role="heading">{I18n.t('FOUND_DEVICE')}</QXText>
            </View>
          ) : (
            <QXText role="body" style={styles.centred}>
              {I18n.t(run.hint ?? 'SEARCH_DEVICE')}
            </QXText>
          )}
          <QXText role="value" digits>
            {I18n.t('DEVICE_FOUND', { count: addedCount })}
          </QXText>
        </View>
        {run.isUnheard && <WifiDoubt ssid={run.pairInfo['ssid']} onPress={checkWifi} />}
        {devices.length > 0 && (
          <View style={styles.list}>
            <Group>
              {devices.map((device) => (
                <FoundRow key={device.ip} device={device} onPress={many.tryAgain} />
              ))}
            </Group>
            <OwnerHints devices={devices} />
          </View>
        )}
      </View>
    </Page>
  )
})

/**
 * The column is centred, so a change in height would shift all of it. `minHeight` reserves room
 * for the state, whether it shows a hint or the found line.
 */
const manyStyles = createStyles((colors) => ({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: VerticalSize(44) },
  state: { minHeight: VerticalSize(130), alignItems: 'center', gap: VerticalSize(16) },
  found: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  tick: { color: colors.highLightTextColor },
  list: { alignSelf: 'stretch', gap: VerticalSize(36) },
  centred: { textAlign: 'center', paddingHorizontal: HorizontalSize(30) },
}))
