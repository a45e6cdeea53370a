import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { deleteOrGone } from '../../../connectivity/http/deleteOrGone'
import type { ScreenNavigation } from '../../../core/module'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { readHomes, reloadHome } from '../../../things/model/homepage'
import { type Home, homeStore, nameHome } from '../../../things/model/HomeStore'
import { chosenHome, showHome } from '../../../things/model/loadHome'
import { switchHome } from '../../../things/model/switchHome'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { describeHangingScenes, findHangingScenes } from '../../../things/scenes/hangingScenes'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { forgetThingsElsewhere } from '../../../things/scenes/thingsElsewhere'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { askToTryAgain } from '../../../ui/dialogs/askToTryAgain'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { sendOnce } from '../../../things/changes/makeOnce'
import { ask } from '../../../things/model/askCloud'
import { toast } from '../../../ui/toasts/ToastUtil'

/** The user's other own homes: one of them takes the devices of a home that is deleted. */
export const getReceivingHomes = (homeId: string): Home[] => homeStore.ownHomeList.filter(({ id }) => id !== homeId)

/** Whether the home has devices; undefined when they can't be read now. */
async function hasDevices({ id }: Home): Promise<boolean | undefined> {
  if (id === homeStore.currentHome.id && ThingsStore.isKnownWhole) return ThingsStore.thingsList.length > 0
  const things = await HomeHttp.httpReadTheHomeThingList({ familyid: id })
  return things ? things.length > 0 : undefined
}

/** Sends the request that deletes or leaves a home. `chosenHome` keeps the app from announcing that the home is gone. */
async function sendRemoval({ id }: Home, request: () => Promise<Result>): Promise<boolean> {
  chosenHome.leaving = id
  const isGone = async () => {
    await readHomes()
    return !homeStore.homeList.some((home) => home.id === id)
  }
  const isDone = Boolean(await ask(() => sendOnce(() => deleteOrGone(request), isGone)))
  if (!isDone) chosenHome.leaving = ''
  return isDone
}

/** Takes the home out of the list. If it was the open one, `receiver` opens in its place, and its devices load behind it. */
async function showNextHome({ id }: Home, receiver?: string): Promise<void> {
  await homeStore.deleteHomeById(id)
  if (SceneStore.sceneFilterFamily.id === id) SceneStore.clearSceneFilterFamily()
  const next = homeStore.homeList.find((home) => home.id === receiver && receiver !== homeStore.currentHome.id)
  if (!next) return reloadHome()
  showHome(next)
  switchHome(next.id).catch(reloadHome)
}

/** Deletes a home without devices. */
async function removeEmpty(navigation: ScreenNavigation, home: Home): Promise<void> {
  const receivers = getReceivingHomes(home.id)
  const isCurrent = home.id === homeStore.currentHome.id
  const receiver = receivers.find(({ id }) => id === homeStore.currentHome.id) ?? receivers[0]!
  if (!(await sendRemoval(home, () => HomeHttp.httpDeleteHome(home.id, receiver.id)))) return
  navigation.goBack()
  await showNextHome(home, isCurrent ? receiver.id : undefined)
}

/** Asks, then deletes a home. If it has devices, the user first chooses a home for them. The last own home stays. */
export async function deleteHome(navigation: ScreenNavigation, home: Home): Promise<void> {
  if (homeStore.ownHomeList.length < 2) {
    const confirmText = I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN')
    DialogUtil.createWarnDialog({ title: I18n.t('DELETE_FAIL_AT_LEAST_ONE_HOME'), confirmText })
    return
  }
  const reading = hasDevices(home)
  if (!(await LoadingUtil.during(reading, I18n.t('CANCEL')))) return
  const hasAny = await reading
  if (hasAny === undefined) {
    const failure = { title: I18n.t('HOME_UNREADABLE', { name: home.name }), desc: I18n.t('HOME_UNREADABLE_TEXT') }
    if (await askToTryAgain(failure)) await deleteHome(navigation, home)
    return
  }
  if (!hasAny) {
    const text = { title: I18n.t('HOME_ASK_DELETE', { name: home.name }), desc: I18n.t('HOME_DELETE_TIP') }
    if (await askToDelete(text)) await removeEmpty(navigation, home)
    return
  }
  DialogUtil.createWarnDialog({
    title: I18n.t('AFTER_DELETE_HOME_PLEASE_CHOOSE_WHICH_HOME'),
    desc: [I18n.t('AFTER_CAN_AT_NEW_HOME_USE', { name: home.name }), I18n.t('HOME_DELETE_TIP')].join('\n'),
    boldDesc: true,
    cancelText: I18n.t('cancel'),
    confirmText: I18n.t('CHOOSE_NEW_HOME'),
    confirmCallBack: () => navigation.push('HomeChooseScreen', { homeId: home.id }),
  })
}

/** Deletes a home. `receiver`, another home, takes its devices and becomes the current one. */
export async function deleteHomeInto(navigation: ScreenNavigation, home: Home, receiver?: string): Promise<void> {
  if (!receiver) return toast('PLEASE_CHOOSE_ONE_HOME')
  if (!(await sendRemoval(home, () => HomeHttp.httpDeleteHome(home.id, receiver)))) return
  navigation.pop(2) // the page of the home is no more
  await showNextHome(home, receiver)
}

/** Asks, then leaves another user's home. The question names the user's own scenes that use its devices. */
export function leaveHome(navigation: ScreenNavigation, home: Home): void {
  const leave = async () => {
    if (!(await sendRemoval(home, () => HomeHttp.httpLeaveHome(home.id)))) return
    forgetThingsElsewhere() // scenes must not go on naming its devices
    navigation.goBack()
    toast('HOME_LEFT')
    await showNextHome(home, home.id === homeStore.currentHome.id ? getReceivingHomes(home.id)[0]?.id : undefined)
  }
  const scenes = findHangingScenes(({ device }) => device?.family.familyid === home.id)
  DialogUtil.createNormalDialog({
    title: I18n.t('HOME_ASK_LEAVE', { name: nameHome(home) }),
    desc: [I18n.t('LEAVE_HOME_TIP'), ...describeHangingScenes(scenes, false)].join('\n'),
    confirmText: I18n.t('LEAVE_HOME'),
    cancelText: I18n.t('CANCEL'),
    isDanger: true,
    confirmCallBack: () => void leave(),
  })
}
