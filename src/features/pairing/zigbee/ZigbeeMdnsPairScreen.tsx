/*
 * Finds Zigbee hubs in the phone's network and adds the one that the user taps. `useSearch` starts
 * a `PairRun` whose first step, `scan`, fills the list. A tap stores the hub's id and address in
 * the pairing task and moves the run on to `askForHubKey`; from there the judges lead through
 * `readHub` and `sendCloudAddress` to `register`, which ends in `finish`. Values for later steps
 * are handed over with `savePairInfo`, and the run's callbacks choose the page that follows.
 */
import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { getDispatchAddress, type Registration } from '../../../connectivity/pairing/deviceRequests'
import { readDeviceReply } from '../../../connectivity/pairing/accessData'
import { MdnsPairStepFactory } from '../../../connectivity/pairing/MdnsPairStepFactory'
import { MdnsScanner } from '../../../connectivity/pairing/MdnsScanner'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import { PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import type { FactoryInfo } from '../../../connectivity/pairing/PairHttpUtil'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { hubService, pairingSettings } from '../../../core/config/pairing'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import type { MdnsRecord } from '../../../native/discovery'
import type { Params } from '../../../things/templates/template'
import { HubPicture } from '../../../things/templates/pictures'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { Ring } from '../../../ui/touch/marks'
import { Appear } from '../hotspot/Appear'
import { Radar } from '../many/Radar'
import { PageHead } from '../PageHead'
import { failAbove, leavePairing, openLastPage, plainQuit } from '../run/leave'
import { fail, failingAtHome, PairRun, type RunPlan, type RunStep } from '../run/PairRun'
import { findAtHome, getError, judgeRegistration, rememberName } from '../run/registration'
import { useBack } from '../useBack'

const { MDNS_PAIR_STEP } = MdnsPairStepFactory
const errors = PairErrorCode.getErrorCode().MDNS_PAIR.ZIGBEE
const { ZIGBEE } = PAIR_TYPE.MDNS
const deviceType = 'ZIGBEE_HUB'
/** Creates the `failure` of a step. */
const failing = (entry: PairErrorEntry) => () => ({ entry, deviceType })
/** In milliseconds. */
const browseInterval = 10_000

/** The hubs that were found. One without an address is left out, as no request can reach it. */
const getHubs = (): MdnsRecord[] => Object.values(MdnsScanner.services).filter(({ addresses }) => addresses?.length)

/**
 * The id is what follows the service's prefix in the name: with a prefix of four characters,
 * `abc_1000` gives `1000`.
 */
const getId = ({ name }: MdnsRecord): string => name.slice(hubService.prefix.length)
/** The hub's IPv4 address if it has one, as requests can't reach link-local addresses. */
const getAddress = ({ addresses }: MdnsRecord): string | undefined =>
  addresses.findLast((address) => /^[\d.]+$/.test(address)) ?? addresses.at(-1)

/**
 * Used by `register`, and by `readHub` when the hub turns out to be in the home already. The name
 * is the run's own, else the cloud's, else a default made from the id; an empty name counts as
 * none.
 */
function finish(run: PairRun, deviceid: string, { name, extra }: Params = {}): void {
  run.isRegistered = true
  run.succeed({
    deviceid,
    defaultName: run.deviceName || name || PairUtils.getDefaultDeviceName(deviceid),
    uiid: extra?.uiid,
  })
}
const register: RunStep<Registration | false> = {
  step: MDNS_PAIR_STEP.REGISTER_DEVICE_TO_SERVER,
  registers: true,
  failure: failing(errors.REGISTER_DEVICE_TO_SERVER_FAIL),
  async judge(reply, { run, info }) {
    const { deviceid } = info as { deviceid: string }
    const { data } = await judgeRegistration(reply, register.failure(info), { info })
    // If `itemData` is undefined, `finish` uses an empty object: the hub still gets a name, but no
    // `uiid`.
    finish(run, deviceid, data?.itemData)
  },
}
const sendCloudAddress: RunStep<{ seq?: string; dispUrl?: string } | false | undefined> = {
  step: MDNS_PAIR_STEP.SEND_INFO_TO_DEVICE,
  failure: failingAtHome(errors.SEND_INFO_TO_DEVICE_FAIL, deviceType),
  judge(reply, { info }) {
    // Both values are needed: a reply in which either is missing or empty ends the step as a
    // failure.
    if (!reply || !reply.seq || !reply.dispUrl) fail(sendCloudAddress.failure(info))
    return register
  },
}
/** Reads the hub's identity, which the cloud needs to add it. */
const readHub: RunStep = {
  step: MDNS_PAIR_STEP.GET_DEVICE_META_FROM_DEVICE,
  failure: failingAtHome(errors.GET_DEVICE_META_FROM_DEVICE_FAIL, deviceType),
  before: rememberName, // so early because it may turn out to be registered
  async judge(reply, { run, task, info }) {
    const { deviceid } = info as { deviceid: string }
    const identity = readDeviceReply(reply, info, { deviceid }) // it is asked by its name, and may not repeat it
    if (!identity) {
      const found = await findAtHome(deviceid) // another phone may just have added it
      if (found) return finish(run, deviceid, found.itemData)
      // An answer of exactly `false` marks the failure as `noCloud`; another empty answer keeps
      // the step's plain failure.
      return fail({ ...readHub.failure(info), ...(found === false && { kind: 'noCloud' }) })
    }
    const { apikey, chipid } = identity
    // `chipid` is left out when the hub gave none, so that no empty value is stored.
    task.savePairInfo({ apikey, ...(chipid && { chipid }) })
    return sendCloudAddress
  },
}
/** Asks the cloud for the key of the hub that the user has picked, then reads the hub's identity with it. */
export const askForHubKey: RunStep<FactoryInfo | false> = {
  step: MDNS_PAIR_STEP.GET_DEVICE_META_FROM_SERVER,
  failure: failing(errors.GET_DEVICE_META_FROM_SERVER_FAIL),
  judge(reply, { task, info }) {
    // A reply without a code counts as an HTTP failure, so only an explicit 0 goes on.
    const code = getError(reply) ?? PairErrorCode.HTTP_FAIL_CODE
    if (!reply || code !== 0) fail({ ...askForHubKey.failure(info), code })
    // The lines from here on count on `fail` not returning, as they read `reply.data`. `seq` is
    // the time rounded down to a multiple of 1000: 1700000000789 becomes the text `1700000000000`.
    task.savePairInfo({
      iv: pairingSettings.softApVector,
      secretKey: reply.data?.secretKey,
      seq: String(Math.floor(now() / 1000) * 1000),
      dispUrl: getDispatchAddress(),
    })
    return readHub
  },
}
const scan: RunStep = {
  step: MDNS_PAIR_STEP.START_SCAN_MDNS_DEVICE,
  failure: failing(errors.SCAN_TIMEOUT),
  before({ run }) {
    const { types } = hubService
    MdnsScanner.startScan(types)
    MdnsScanner.beginInterval(types, browseInterval)
    // Handed over right after the start, so that the end of the run also ends the repeated scan.
    // The `when` below gives its disposer to `onEnd` for the same reason: it must not touch the
    // countdown of a run that is over.
    run.onEnd(() => {
      MdnsScanner.stopInterval(types)
      MdnsScanner.clearEmitterListener()
    })
    // the user may take some time to choose one
    run.onEnd(
      when(
        () => getHubs().length > 0,
        () => run.stopCountdown(),
      ),
    )
  },
  // Names no next step, because only the user's tap leads on, through `run.go` in `pick`.
  judge: () => undefined,
}
/**
 * The 180 seconds limit the wait for a first hub: once one with an address is listed, `scan` stops
 * the countdown.
 */
const plan: RunPlan = {
  tag: 'ZigbeeMdnsPairScreen ',
  rows: [],
  timeOut: { entry: errors.SCAN_TIMEOUT, deviceType },
  seconds: 180,
  quit: plainQuit,
  deviceType,
  // Each run gets a new task, which `pick` later looks up by the same type.
  begin: (run) => run.go(run.createTask(ZIGBEE, new MdnsPairStepFactory()), scan),
}

/**
 * Searches for hubs while the page is open, and again when the user comes back after a failure. Returns the search's run,
 * and the function that searches again.
 */
function useSearch(navigation: ScreenNavigation, key: string): [PairRun | undefined, () => void] {
  const [run, setRun] = useState<PairRun>()
  // The same run as in the state. The focus listener and the cleanup read it here, since their
  // closures would keep the state of an old render.
  const current = useRef<PairRun>(undefined)
  // The ref keeps the function of the first render, so the button and the effect share one that
  // doesn't change.
  const begin = useRef(() => {
    // The former run is closed before the next one starts. Both use the same `MdnsScanner`, so a
    // later clean-up of the old run would stop the new run's interval.
    current.current?.close()
    const next = new PairRun(
      plan,
      { pairType: ZIGBEE },
      {
        succeeded: (added) => openLastPage(navigation, key, added),
        failed: (failure) => failAbove(navigation, key, failure, ZIGBEE),
        left: () => leavePairing(navigation),
      },
    )
    current.current = next
    setRun(next)
    next.start()
  })
  useEffect(() => {
    // A run that is still going is kept when the page gets the focus again; only a missing or
    // finished one is replaced.
    const onFocus = () => (!current.current || current.current.isOver) && begin.current()
    const stop = navigation.addListener('focus', onFocus)
    // Starts the search even if the page had the focus before the listener was added. Should the
    // event come as well, the check in `onFocus` keeps the run that has just begun.
    onFocus()
    return () => {
      stop()
      current.current?.close()
    }
  }, [navigation])
  return [run, begin.current]
}

/** Adds a hub that is in the phone's network, by one tap. */
export default observer(function ZigbeeMdnsPairScreen({ navigation, route }: ScreenProps<'ZigbeeMdnsPairScreen'>) {
  const [run, searchAgain] = useSearch(navigation, route.key)
  // The run is undefined until the first effect has started it; until then a press does nothing.
  useBack(navigation, () => run?.askToQuit())
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const [picking, setPicking] = useState<{ run: PairRun; name: string }>()
  // A pick counts only for the run in which it was made. When a new search replaces that run, the
  // two differ, and the rows and the button are enabled again without a reset.
  const picked = picking?.run === run ? picking?.name : undefined
  const hubs = getHubs()
  const pick = (hub: MdnsRecord) => {
    const { name, port } = hub
    const task = pairManager.getPairTaskByType(ZIGBEE)
    // Also ignores a second tap, so that one run never asks for the keys of two hubs.
    if (!run || !task || picked) return
    setPicking({ run, name })
    // Has to come before `run.go`, because the steps that follow take the hub's id from this info.
    task.savePairInfo({ deviceid: getId(hub), hostName: getAddress(hub), port })
    run.go(task, askForHubKey)
  }
  return (
    <Page bottom={<QuietButton name={I18n.t('SEARCH_AGAIN')} disabled={picked !== undefined} onPress={searchAgain} />}>
      <Radar isCalling />
      <PageHead
        title={I18n.t(hubs.length ? 'NEARBY_HUBS' : 'NEARBY_HUBS_SEARCHING')}
        text={I18n.t('NEARBY_HUBS_TEXT')}
      />
      <Group>
        {hubs.map((hub) => (
          <Appear key={hub.name}>
            <Row
              icon={HubPicture}
              name={I18n.t('CATEGORY_ZIGBEE_HUB')}
              description={hubs.length > 1 ? getId(hub) : undefined}
              disabled={picked !== undefined}
              control={hub.name === picked && <Ring size={HorizontalSize(36)} color={highLightTextColor} />}
              onPress={() => pick(hub)}
            />
          </Appear>
        ))}
      </Group>
    </Page>
  )
})
