/*
 * Stands before the search for a Matter device and lets the user go on only when the requirements
 * are met. The button first asks `hasHub`, whose three answers decide the path: true leads on to
 * Bluetooth and the permissions, false swaps the page for advice about hubs, and undefined reports
 * a cloud failure. The route params pass unchanged to `MatterStartPairingScreen`, so the way back
 * stays the same there.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { type Refused, scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { isMatterSupportHub } from '../../../connectivity/matter/MatterPairUtils'
import { MatterHubManager } from '../../../connectivity/pairing/MatterHubManager'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { openMatterHelp } from '../../../things/detail/matterHelp'
import { tellCloudFailure } from '../../../things/changes/stored'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { awaitWholeHome } from '../../../things/model/wholeHome'
import { Vignette } from '../../../ui/drawings/Vignette'
import { CircleQuestionMark } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { Steps } from '../../../ui/page/Steps'
import { ScanNeeds } from '../bluetooth/ScanNeeds'
import { MatterPicture } from '../categories/pictures'
import { askForLocalNetwork } from '../checkLocation'
import { PageHead } from '../PageHead'
import { useBack } from '../useBack'
import { askToLeave, myBackHandle } from './leaveMatter'

/**
 * Whether one of the user's homes has a Matter hub that is online: only through a hub the device reaches the cloud. Undefined if
 * not all homes can be read.
 */
async function hasHub(): Promise<boolean | undefined> {
  const isHomeKnown = Boolean(await awaitWholeHome())
  const { things, isWhole } = await MatterServerApi.getAllHomeThingList()
  // The list is handed over before it is judged, even when it is incomplete.
  MatterHubManager.getInstance().setTempAllHomeThing(things)
  const hasOne = things.some((thing) => isMatterSupportHub(thing.uiid) && DeviceHelper.isOnline(thing as Thing))
  // One online hub is enough for true, even in a partial list. Without one, false needs both
  // flags: if `isWhole` is false, the answer is undefined, since a hub may be in a home that
  // wasn't read.
  return hasOne || (isHomeKnown && isWhole ? false : undefined)
}

/** Checks what is needed to add a Matter device: a hub, Bluetooth and some permissions. */
export default observer(function MatterPreparePairingScreen({
  navigation,
  route,
}: ScreenProps<'MatterPreparePairingScreen'>) {
  // Set by the button and cleared on each focus, so a user who returns from the help page sees the
  // preparations again and can repeat the check.
  const [needsHub, setNeedsHub] = useState(false)
  const refused = useRef<Refused>({})
  useBack(navigation, () => askToLeave(navigation, route.params))
  useEffect(() => {
    // Nothing waits for this first look, and its failure is dropped; the button asks for access
    // anyway.
    void scanAccess.look().catch(() => undefined)
    const stops = [scanAccess.watch(), navigation.addListener('focus', () => setNeedsHub(false))]
    return () => {
      stops.forEach((stop) => stop())
      MatterHubManager.getInstance().stopSearchHub(true)
    }
  }, [navigation])
  const [isBusy, next] = useOnce(async () => {
    const canGoOn = await hasHub()
    // The requests above take time. If the user has left meanwhile, no message or permission
    // prompt may appear over another page.
    if (!navigation.isFocused()) return
    if (canGoOn === undefined) return tellCloudFailure(undefined)
    if (!canGoOn) return setNeedsHub(true)
    const isReady = await scanAccess.ask(refused.current)
    await askForLocalNetwork().catch(() => undefined) // says where it can be allowed; the user may go on without it
    // Access can be granted while `isOn` is still false. Then this press ends with `mend`, and the
    // user presses again to go on. Focus is checked once more before navigating, as the prompts
    // take time too.
    if (isReady && !scanAccess.isOn) await scanAccess.mend('power')
    else if (isReady && navigation.isFocused()) navigation.navigate('MatterStartPairingScreen', { ...route.params })
  })
  const help = (
    <Group>
      <Row icon={CircleQuestionMark} name={I18n.t('WHAT_IS_MATTER_HUB')} onPress={() => openMatterHelp(navigation)} />
    </Group>
  )
  // The button here leaves at once through `myBackHandle`, whereas going back asks first through
  // `askToLeave`.
  if (needsHub)
    return (
      <Page bottom={<MainButton name={I18n.t('GO_BACK')} onPress={() => myBackHandle(navigation, route.params)} />}>
        <PageHead
          picture={<Vignette name="noDevices" size={HorizontalSize(300)} />}
          title={I18n.t('NEED_MATER_HUB_TO_ADD')}
        />
        <Steps steps={[I18n.t('MAKE_SURE_HAVE_MATTER_HUB_AT_LEAST'), I18n.t('MAKE_SURE_HAVE_MATTER_HUB_AND_ONLINE')]} />
        {help}
      </Page>
    )
  return (
    <Page bottom={<MainButton name={I18n.t('NEXT_STEP')} busy={isBusy} onPress={next} />}>
      <PageHead
        picture={<MatterPicture size={HorizontalSize(240)} on />}
        title={I18n.t('MATTER_START_NOTICE_THINGS')}
      />
      <ScanNeeds />
      <Steps steps={[I18n.t('MATTER_NOTICE_NUMBER_ONE'), I18n.t('MATTER_NOTICE_NUMBER_TWO')]} />
      {help}
    </Page>
  )
})
