/*
 * Turns the cameras collected by a running search into devices of the account. The list comes live
 * from `search.cameras`, so cameras found while the page is open join it, ticked. A press on the
 * main button sends the ticked ones through `addCamera` one after the other and sorts the
 * outcomes: added cameras leave the list, refused ones stay with their error and lose their tick.
 * The page stays open while there are failures; a pass without one ends the run, through
 * `run.succeed` for one device or `run.close` for several.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { addPartnerDevice, nameDevice } from '../../../connectivity/pairing/deviceRequests'
import { getFailureKind, PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { ThirdPartyDeviceManager } from '../../../connectivity/partners/ThirdPartyDeviceManager'
import type { ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import type { MeariCamera } from '../../../native/cameras'
import { homepage, reloadHome } from '../../../things/model/homepage'
import { Cctv } from '../../../ui/icons'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { PageHead } from '../PageHead'
import { type Added, findKey, replaceFrom } from '../run/leave'
import { openHomeInCloud } from '../run/openHomeInCloud'
import { findPartnerName, judgePartner } from '../run/registration'
import { explanations } from '../run/explainFailure'
import { useBack } from '../useBack'
import { getCameraName } from './MeariSearch'

/** The error of a camera that couldn't be added to the account. With the cloud's code it leads to the explanation. */
const registrationFailure = PairErrorCode.getErrorCode().IOT_MANUAL_PAIR.IOTCameraRegisterDeviceToServerFail

/** Adds a camera to the account. Returns its record there, or the error code. */
async function addCamera(camera: MeariCamera): Promise<Added | number> {
  // Compares serial numbers, since a camera has no `deviceid` before the account knows it. The
  // optional chaining lets records of other kinds simply not match.
  const isThisCamera = ({ partnerDevice }: Record<string, any>) =>
    partnerDevice?.partnerInfo?.[0]?.partnerInfo?.sn === camera.sn
  // The two requests don't depend on each other, so they run together. A failure to open the home
  // becomes `false` and is reported as an error code instead of being thrown.
  const [known, isHomeOpen] = await Promise.all([findPartnerName(isThisCamera), openHomeInCloud().catch(() => false)])
  if (!isHomeOpen) return PairErrorCode.HTTP_FAIL_CODE
  const reply = await addPartnerDevice(ThirdPartyDeviceManager.doMeariJointParams(camera))
  const found = await judgePartner(reply, isThisCamera)
  if (typeof found === 'number') return found
  const { deviceid } = found
  // A name found in the account wins over the camera's own, so adding a camera again keeps what
  // the user called it.
  const defaultName = known ?? getCameraName(camera)
  if (found.name !== defaultName) await nameDevice({ deviceid, defaultName }) // if not, it can be named in its settings
  return { deviceid, defaultName }
}

/** Lists the cameras that were found, all ticked at first, and adds those that stay ticked. */
export default observer(function ChooseMeariDeviceScreen(props: ScreenProps<'ChooseMeariDeviceScreen'>) {
  const { navigation, route } = props
  const { search } = route.params
  const { run, cameras } = search
  // Holds the unticked cameras rather than the ticked ones, so that a camera found later starts
  // out ticked.
  const [unwanted, setUnwanted] = useState<ReadonlySet<string>>(new Set())
  const [refused, setRefused] = useState<ReadonlyMap<string, number>>(new Map())
  const [added, setAdded] = useState<ReadonlyMap<string, Added>>(new Map())
  const [isAdding, setAdding] = useState(false)
  useBack(navigation, run.askToQuit)

  const waiting = cameras.filter(({ sn }) => !added.has(sn))
  const chosen = waiting.filter(({ sn }) => !unwanted.has(sn))
  const toggle = (sn: string) => {
    const next = new Set(unwanted)
    // `delete` returns false if the number wasn't in the set, and only then is it added.
    if (!next.delete(sn)) next.add(sn)
    setUnwanted(next)
  }
  const searchAgain = () => {
    // The tag of a run is its page's name with a space at the end, so trimming it gives the page
    // to return to.
    const page = run.plan.tag.trim() as 'P2pCameraPairingScreen'
    replaceFrom(navigation, findKey(navigation, page) ?? route.key, page, { pairInfo: run.pairInfo as never })
  }
  const addChosen = async () => {
    setAdding(true)
    const [all, failures] = [new Map(added), new Map<string, number>()]
    // One at a time, so that leaving the page can stop the work between two cameras.
    for (const camera of chosen) {
      const outcome = await addCamera(camera)
      if (typeof outcome === 'number') failures.set(camera.sn, outcome)
      else all.set(camera.sn, outcome)
      // `all` starts with the devices of earlier presses, so one success is enough to keep this
      // true.
      run.isRegistered ||= all.size > 0
      if (!run.isOver) continue
      if (run.isRegistered) reloadHome() // the user has left, and wants no more of them
      return
    }
    setAdding(false)
    setAdded(all)
    setRefused(failures)
    // Example: of A, B and C only B fails. A and C leave the list, B stays unticked with its code.
    // The button still works because two devices are added, and the next press skips the loop and
    // finishes with A and C.
    setUnwanted(new Set([...unwanted, ...failures.keys()])) // the next press adds only the others
    if (failures.size || !all.size) return
    const [first, ...others] = all.values()
    if (!others.length) return run.succeed(first!)
    await homepage().catch(() => undefined) // the devices are added; their list may load later
    if (run.close()) closeAll(navigation)
  }
  const describe = (sn: string): string => {
    const code = refused.get(sn)
    // Compares with `undefined`, so that a code of 0 would be shown as well.
    return code === undefined
      ? sn
      : `${I18n.t(explanations[getFailureKind(registrationFailure, code)].title)} (${code})`
  }
  return (
    <Page
      bottom={
        <>
          <MainButton
            name={I18n.t('FINISH')}
            busy={isAdding}
            isIdle={!chosen.length && !added.size}
            onPress={() => (chosen.length || added.size ? void addChosen() : toast('SMART_CENTER_SIM_NO_DEVICE'))}
          />
          <QuietButton name={I18n.t('RE_SCAN')} disabled={isAdding} onPress={searchAgain} />
        </>
      }
    >
      <PageHead title={I18n.t('CAMERAS_FOUND')} text={I18n.t('CAMERAS_FOUND_TEXT')} />
      <Group>
        {waiting.map((camera) => (
          <Row
            key={camera.sn}
            icon={Cctv}
            name={getCameraName(camera)}
            description={describe(camera.sn)}
            picked={!unwanted.has(camera.sn)}
            several
            disabled={isAdding}
            onPress={() => toggle(camera.sn)}
          />
        ))}
      </Group>
    </Page>
  )
})
