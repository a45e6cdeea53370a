/*
 * Adds a camera that is already in the network, by an id that is typed, chosen from a search or
 * given by the route. `confirm` checks the id, `add` asks first if the camera is already known by
 * a name, and `begin` starts a `PairRun`. While a run exists, its progress replaces the form. The
 * form's state lives in the same component, so the id is still there when a failed run is removed.
 */
import { useEffect, useState } from 'react'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { IotPairStepFactory } from '../../../connectivity/pairing/IotPairStepFactory'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { onNativeEvent } from '../../../native/events'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Cctv, RefreshCw, Tag } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { createCameraSteps, findCameraName, isKnownCamera } from '../run/cameraSteps'
import { askToQuit, failAbove, leavePairing, openLastPage, plainQuit } from '../run/leave'
import { PairRun, type RunPlan } from '../run/PairRun'
import { RunView } from '../run/ProgressPage'
import { useBack } from '../useBack'

type Props = ScreenProps<'IotManualInputScreen'>
const { IOT_MANUAL_PAIR } = PairErrorCode.getErrorCode()
const { MANUAL } = PAIR_TYPE.IOT_PAIR
const [way, event] = ['IOT_MANUAL', 'IOT'] as const
const deviceType = 'IOT_DEVICE'

/**
 * The numbers are places in `rows` of the plan below. Both have to change together, or progress is
 * marked on the wrong row.
 */
const { connect } = createCameraSteps({
  errors: IOT_MANUAL_PAIR,
  addType: 2,
  event: [way, event],
  rows: { link: 0, identity: 1, register: 2, finish: 3 },
  deviceType,
})
const plan: RunPlan = {
  tag: 'IotManualInputScreen ',
  rows: ['PAIR_ROW_CAMERA', 'PAIR_ROW_READ', 'PAIR_ROW_ACCOUNT', 'PAIR_ROW_ADD'],
  timeOut: { entry: IOT_MANUAL_PAIR.IOTCameraConnectTimeout, deviceType },
  seconds: 60,
  hints: 'setup',
  quit: plainQuit,
  deviceType,
  getEventId: () => event,
  getExit: () => ({ value: way, record: { exit_reason: 'CANCEL_BY_USER' } }),
  // Starts directly with `connect`: the camera is in the network already, so no Wi-Fi details have
  // to reach it.
  begin: (run) => run.go(run.createTask(MANUAL, new IotPairStepFactory()), connect),
}

/** A camera in the phone's network. `did` is its id. */
interface Found {
  did: string
  ip: string
}
/** Finds the cameras in the phone's network. Returns them, and the function that searches again. */
function useNearbyCameras(onFailure: () => void): [readonly Found[], () => Promise<void>] {
  const [cameras, setCameras] = useState<readonly Found[]>([])
  // Passed as a function, so the time is taken once, when the page opens. A repeated search is
  // therefore also measured from the opening: 4,600 ms after it counts as 5 seconds.
  const [openedAt] = useState(Date.now)
  const search = async () => {
    if (!(await new IotPairStepFactory().startSearchLan())) return onFailure()
    StatisticsUtil.onSubmitStatisticsEvent(event, 'FOUND_DEVICE', way)
    StatisticsUtil.onSubmitStatisticsEvent(event, 'FOUND_DEVICE_TIME', Math.round((Date.now() - openedAt) / 1000))
  }
  useEffect(() => {
    StatisticsUtil.onSubmitStatisticsEvent(event, 'SCREEN_NAME', 'IotManualInputScreen')
    // A camera that reports again replaces its old entry, which keeps its address current and the
    // row keys unique. With A and B listed, a new report of A gives B, A.
    const stop = onNativeEvent('onSearchLanResult', (camera) =>
      setCameras((before) => [...before.filter(({ did }) => did !== camera.did), camera]),
    )
    // Follows the subscription, so that an early answer isn't lost.
    void search()
    return stop
  }, []) // oxlint-disable-line react/exhaustive-deps -- the first search belongs to the page
  const searchAgain = () => {
    // Empties the list first, so that only cameras that answer this search are shown.
    setCameras([])
    return search()
  }
  return [cameras, searchAgain]
}

/** The running attempt to add a camera, and what begins one. After a failure the page keeps what was typed. */
function useRuns({ navigation, route }: Props): [PairRun | undefined, (did: string) => void] {
  const [run, setRun] = useState<PairRun>()
  // Closes a run when another value takes its place or the page goes away, so that none goes on
  // unseen.
  useEffect(() => () => void run?.close(), [run])
  const begin = (did: string) => {
    const next = new PairRun(
      plan,
      { pairType: MANUAL, did },
      {
        succeeded: (added) => openLastPage(navigation, route.key, added),
        failed(failure) {
          failAbove(navigation, route.key, failure, MANUAL)
          // Brings the form back, and through the effect above also closes the failed run.
          setRun(undefined)
        },
        left: () => leavePairing(navigation),
      },
    )
    // Comes before `start`: should the run fail at once, `failed` clears the state afterwards. The
    // other way round, the failed run would stay on the page.
    setRun(next)
    next.start()
  }
  return [run, begin]
}

/** Adds a camera that is in the home's network, by its id. */
export default function IotManualInputScreen(props: Props) {
  const { navigation, route } = props
  const given = route.params?.did
  const [did, setDid] = useState(given ?? '')
  const fault = useFault()
  const [run, begin] = useRuns(props)
  const [cameras, search] = useNearbyCameras(() => {
    if (given) return // its id is known: there is nothing to search
    const entry = IOT_MANUAL_PAIR.IOTCameraSearchLanFail
    failAbove(navigation, route.key, { entry, code: entry.CODE }, MANUAL)
  })
  // A running attempt asks in its own way before it ends. Without one, the general question is
  // asked and the page simply left.
  useBack(navigation, () => (run ? run.askToQuit() : askToQuit(() => leavePairing(navigation))))
  // Has to follow all hooks, whose number must not change between renders.
  if (run) return <RunView run={run} />
  const add = async (id: string) => {
    const finding = findCameraName(id)
    // If `during` gives a falsy result, the camera counts as unknown, and adding goes on without
    // the question.
    const name = (await LoadingUtil.during(finding)) ? await finding : undefined
    // The user may have left during the request. A dialog or a run would then start on a page that
    // isn't in view.
    if (!navigation.isFocused()) return
    if (name === undefined) return begin(id)
    DialogUtil.createNormalDialog({
      title: I18n.t('CAMERA_AT_HOME', { name }),
      desc: I18n.t('CAMERA_AT_HOME_TEXT'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('CAMERA_ADD_AGAIN'),
      confirmCallBack: () => begin(id),
    })
  }
  const confirm = () => {
    // Spaces around the id are forgiven, those within it are not: “ AB 12 ” becomes “AB 12” and is
    // still refused at the field. An id of spaces alone counts as empty and opens the dialog.
    const id = did.trim()
    if (!id) DialogUtil.createWarnDialog({ title: I18n.t('CONTENT_CANT_EMPTY') })
    else if (!isKnownCamera(id) || /\s/.test(id)) fault.tell(I18n.t('ORVANE_CAMERA_DID_CHECK_ERROR'))
    else void add(id)
  }
  return (
    <Page bottom={<MainButton name={I18n.t('CONFIRM')} isIdle={!did.trim()} onPress={confirm} />}>
      <Group title={I18n.t('DID')} note={I18n.t('REQUEST_LOCATION')}>
        <QXTextInput
          leftIcon={Tag}
          fault={fault}
          accessibilityLabel={I18n.t('DID')}
          placeholder={I18n.t('PLEASE_INPUT_DID')}
          value={did}
          onChangeText={setDid}
          editable={!given}
          autoCapitalize="characters"
          autoCorrect={false}
          returnKeyType="done"
          onSubmitEditing={confirm}
        />
      </Group>
      {!given && (
        <Group title={I18n.t('LAN_DEVICE')} note={I18n.t('ADD_LAN_DEVICE_SMART')}>
          {cameras.map((camera) => (
            <Row
              key={camera.did}
              icon={Cctv}
              name={camera.did}
              picked={camera.did === did}
              onPress={() => setDid(camera.did)}
            />
          ))}
          <Row icon={RefreshCw} name={I18n.t('CAMERA_SEARCH_AGAIN')} arrow={false} onPress={() => void search()} />
        </Group>
      )}
    </Page>
  )
}
