import { useRef, useState } from 'react'
import { handleAdvertising } from '../../../connectivity/bluetooth/advertisingTransport'
import { ThirdPartyDeviceApi } from '../../../connectivity/devices/ThirdPartyDeviceApi'
import { readWhole } from '../../../connectivity/http/failure'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { getRandomBytes } from '../../../native/services'
import { makeOnce } from '../../../things/changes/makeOnce'
import { tellFailure } from '../../../things/command/tellFailure'
import { LocalThing, type LocalThingRecord, Remote } from '../../../things/local/LocalThing'
import { RemoteStore } from '../../../things/local/RemoteStore'
import { homepage } from '../../../things/model/homepage'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { Steps } from '../../../ui/page/Steps'
import { toast } from '../../../ui/toasts/ToastUtil'
import { PageHead } from '../PageHead'
import { StepPicture } from '../pictures'
import { replaceFrom } from '../run/leave'
import { openHomeInCloud } from '../run/openHomeInCloud'
import { useBack } from '../useBack'
import { getRemoteGroups, type RemoteType } from './remoteTypes'

/** Types of devices that are only stored on this phone. */
const phoneOnlyTypes = [6666, 6667, 6668]
const addressLength = 4
/** Pause between two calls, in ms. Each call switches the receiver, so a second one would undo the first. */
const pauseBetweenCalls = 1000
/** A random address without the byte 255, which stands for all receivers. */
const createAddress = (): number[] => [...getRandomBytes(addressLength)].map((byte) => byte % 255)
const toHex = (bytes: readonly number[]): string => bytes.map((byte) => byte.toString(16).padStart(2, '0')).join('')

/** A receiver that isn't paired with this phone yet, and the address that it is to learn. */
interface Candidate {
  uiid: number
  name: string
  addr: string
  thing: LocalThing
}
function createCandidate({ uiid, name: key }: RemoteType): Candidate {
  const address = createAddress()
  const [name, addr] = [I18n.t(key), toHex(address)]
  if (phoneOnlyTypes.includes(uiid)) return { uiid, name, addr, thing: new Remote({ uiid, name, address }) }
  const thing = new LocalThing({ uiid, name, addr } as LocalThingRecord)
  thing.online = false // it is reached over Bluetooth alone
  return { uiid, name, addr, thing }
}

/** Sends a call for pairing or, if the type has none, its first key. A receiver learns the first address that it receives. */
async function callReceiver({ thing }: Candidate): Promise<boolean> {
  const { protocol } = thing
  const params = protocol.getPairParams?.() ?? protocol.toggleIndex?.(0)
  const result = await handleAdvertising({ params: params ?? {} })
  if (result.error !== 0) tellFailure(thing, result)
  return result.error === 0
}

/** A device in the account, with the address that its receiver has learned. */
interface AddedReceiver {
  id: string
  addr?: string
}
const getKnownReceivers = (): AddedReceiver[] =>
  ThingsStore.thingsList.map(({ deviceid: id, params }) => ({ id, addr: params['addr'] }))

/** Adds the device to the account. Returns its id, or undefined if the cloud has refused it. */
async function addReceiver(candidate: Candidate): Promise<string | undefined> {
  const { uiid: type, name, addr } = candidate
  const make = async (): Promise<AddedReceiver> => {
    await openHomeInCloud()
    const reply = await ThirdPartyDeviceApi.createRemoteToServer({ type, partnerDevice: { name, addr } })
    return { id: readWhole(reply, ({ itemData }) => itemData?.deviceid).itemData!.deviceid }
  }
  const read = async () => {
    await homepage()
    return getKnownReceivers()
  }
  try {
    const { id } = await makeOnce(candidate, {
      known: getKnownReceivers(),
      read,
      isIt: (one) => one.addr === addr,
      make,
    })
    await homepage().catch(() => undefined) // the device is added; its list may load later
    return id
  } catch (error) {
    HttpErrorCodes.interceptorWithV2(error)
    return undefined
  }
}

/** Adds a device that can only receive: the phone calls it, and the user says whether it has reacted. */
export default function AddRemoteDeviceScreen({ navigation, route }: ScreenProps<'AddRemoteDeviceScreen'>) {
  const [groups] = useState(getRemoteGroups)
  const [candidate, setCandidate] = useState<Candidate>()
  /** The candidate that the phone has called last. */
  const [called, setCalled] = useState<Candidate>()
  const [isBusy, setBusy] = useState(false)
  const goBack = () => (candidate ? setCandidate(undefined) : navigation.goBack())
  useBack(navigation, goBack, I18n.t('REMOTE_2_4G_TITLE'))
  const isAtWork = useRef(false)
  /** Ignores presses while `work` runs, and also afterwards if it returns true, as the page is then closing. */
  const during = async (work: () => Promise<boolean>) => {
    if (isAtWork.current) return
    isAtWork.current = true
    setBusy(true)
    const leaves = await work().catch((error: unknown) => {
      LogUtil.warn('AddRemoteDeviceScreen ', nameFailure(error))
      toast('OPERATE_FAIL')
      return false
    })
    if (leaves) return
    isAtWork.current = false
    setBusy(false)
  }
  if (!candidate)
    return (
      <Page>
        <PageHead title={I18n.t('REMOTE_ADD_WHICH')} text={I18n.t('REMOTE_ADD_WHICH_TEXT')} />
        {groups.map(({ title, types }) => (
          <Group key={title} title={I18n.t(title)}>
            {types.map((type) => (
              <Row
                key={type.uiid}
                icon={type.icon}
                name={I18n.t(type.name)}
                onPress={() => {
                  if (phoneOnlyTypes.includes(type.uiid) || netWorkStore.network.isNetConnected)
                    setCandidate(createCandidate(type))
                  else toast('NETWORK_DISABLE')
                }}
              />
            ))}
          </Group>
        ))}
      </Page>
    )
  const call = () =>
    during(async () => {
      if (await callReceiver(candidate)) setCalled(candidate)
      await PairUtils.sleep(pauseBetweenCalls)
      return false
    })
  const addDevice = () =>
    during(async () => {
      const { thing, name: defaultName, uiid } = candidate
      if (thing instanceof Remote) {
        await RemoteStore.addRemote(thing)
        toast('REMOTE_IS_ADDED', { name: defaultName })
        closeAll(navigation)
        return true
      }
      const deviceid = await addReceiver(candidate)
      if (!deviceid) return false
      if (navigation.isFocused()) {
        replaceFrom(navigation, route.key, 'RenameScreen', { deviceid, defaultName, uiid })
        return true
      }
      // the next receiver that is added from this page gets another one
      toast('REMOTE_IS_ADDED', { name: defaultName })
      setCandidate(undefined)
      return false
    })
  const hasCalled = called === candidate
  const callText = I18n.t(hasCalled ? 'REMOTE_CALL_AGAIN' : 'REMOTE_CALL')
  return (
    <Page
      bottom={
        hasCalled ? (
          <>
            <MainButton name={I18n.t('REMOTE_HAS_ANSWERED')} busy={isBusy} onPress={addDevice} />
            <QuietButton name={callText} disabled={isBusy} onPress={call} />
          </>
        ) : (
          <MainButton name={callText} busy={isBusy} onPress={call} />
        )
      }
    >
      <PageHead
        picture={<StepPicture name="near" size={HorizontalSize(300)} />}
        title={hasCalled ? I18n.t('REMOTE_ANSWERS') : candidate.name}
        text={hasCalled ? I18n.t('REMOTE_ANSWERS_TEXT') : undefined}
      />
      <Steps
        steps={[I18n.t('REMOTE_STEP_POWER'), I18n.t('REMOTE_STEP_CALL'), I18n.t('REMOTE_STEP_ANSWER')]}
        note={I18n.t('REMOTE_STEPS_NOTE')}
      />
    </Page>
  )
}
