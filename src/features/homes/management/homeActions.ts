import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homepage } from '../../../things/model/homepage'
import { type Home, homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ask, reload, toast } from './busy'

/** An own home that can take over from the one that goes. */
export const getReceivers = (home: Home): Home[] => homeStore.ownHomeList.filter(({ id }) => id !== home.id)

async function hasDevices(home: Home): Promise<boolean> {
  if (home.id === homeStore.currentHome.id) return ThingsStore.thingsList.length > 0
  void LoadingUtil.loading()
  const things = await HomeHttp.httpReadTheHomeThingList({ familyid: home.id })
  LoadingUtil.hiddenLoading()
  return Array.isArray(things) && things.length > 0
}

/** The home is gone, whether or not the fresh list arrives. */
async function forget(home: Home): Promise<void> {
  const { id } = home
  const [next] = getReceivers(home)
  if (id === homeStore.currentHome.id && next) await homeStore.saveCurrentHome(next)
  await homeStore.deleteHomeById(id)
  if (SceneStore.sceneFilterFamily.id === id) SceneStore.clearSceneFilterFamily()
  await reload(homepage)
}

async function removeEmpty(navigation: ScreenNavigation, home: Home): Promise<void> {
  const receivers = getReceivers(home)
  const receiver = receivers.find(({ id }) => id === homeStore.currentHome.id) ?? receivers[0]!
  if (!(await ask(() => HomeHttp.httpDeleteHome(home.id, receiver.id)))) return
  await forget(home)
  navigation.goBack()
}

/** A user keeps at least one home; the devices of a home that goes move to another. */
export async function deleteHome(navigation: ScreenNavigation, home: Home): Promise<void> {
  if (homeStore.ownHomeList.length < 2) {
    const confirmText = I18n.t('LAN_HELP_DIALOG_SUPPORT_I_KNOWN')
    DialogUtil.createWarnDialog({ title: I18n.t('DELETE_FAIL_AT_LEAST_ONE_HOME'), confirmText })
    return
  }
  if (!(await hasDevices(home))) {
    // the button that deletes stands where "cancel" usually does, out of the way of a hasty thumb
    DialogUtil.createWarnDialog({
      title: I18n.t('SURE_DELETE'),
      cancelText: I18n.t('CONFIRM'),
      confirmText: I18n.t('cancel'),
      cancelCallBack: () => void removeEmpty(navigation, home),
    })
    return
  }
  DialogUtil.createWarnDialog({
    title: I18n.t('AFTER_DELETE_HOME_PLEASE_CHOOSE_WHICH_HOME'),
    desc: I18n.t('AFTER_CAN_AT_NEW_HOME_USE'),
    boldDesc: true,
    cancelText: I18n.t('cancel'),
    confirmText: I18n.t('CHOOSE_NEW_HOME'),
    confirmCallBack: () => navigation.push('HomeChooseScreen', { home }),
  })
}

/** The chosen home takes the devices and becomes the current one. */
export async function deleteHomeInto(navigation: ScreenNavigation, home: Home, receiver?: Home): Promise<void> {
  if (!receiver) return toast('PLEASE_CHOOSE_ONE_HOME')
  if (!(await ask(() => HomeHttp.httpDeleteHome(home.id, receiver.id), 'CURRENT_NETWORK_NOT_USABLE'))) return
  await homeStore.saveCurrentHome(receiver)
  await forget(home)
  navigation.pop(2) // the page of the home is no more
}

export function leaveHome(navigation: ScreenNavigation, home: Home): void {
  const leave = async () => {
    if (!(await ask(() => HomeHttp.httpLeaveHome(home.id), 'operat_fail_retry'))) return
    await forget(home)
    toast('HOME_LEFT')
    navigation.goBack()
  }
  DialogUtil.createNormalDialog({
    desc: I18n.t('LEAVE_HOME_TIP'),
    confirmText: I18n.t('LEAVE_HOME'),
    cancelText: I18n.t('CANCEL'),
    confirmCallBack: () => void leave(),
  })
}

export type Member = NonNullable<Home['members']>[number]
export const getMemberName = ({ comment, nickname, email, phoneNumber }: Member): string =>
  comment || nickname || email || phoneNumber || I18n.t('MEMBER_FOR_SHARE')

/** Members are known by their key: the list may have changed since it was drawn. */
export async function changeMember(home: Home, apikey: string, change?: Partial<Member>): Promise<void> {
  const { members = [] } = homeStore.homeList.find(({ id }) => id === home.id) ?? home
  const next = change
    ? members.map((member) => (member['apikey'] === apikey ? { ...member, ...change } : member))
    : members.filter((member) => member['apikey'] !== apikey)
  await homeStore.updateHome({ ...home, members: next })
}

export async function removeMember(home: Home, member: Member): Promise<boolean> {
  const confirmed = await DialogUtil.askWarnDialog({
    desc: I18n.t('REMOVE_SHARED_HOME_TIPS'),
    confirmText: I18n.t('HOME_REMOVE_MEMBER'),
    cancelText: I18n.t('cancel'),
  })
  const apikey = member['apikey'] as string
  if (!confirmed) return false
  if (!(await ask(() => HomeHttp.httpCancelHomeShare({ familyid: home.id, apikey }), 'operat_fail_retry'))) return false
  await changeMember(home, apikey)
  toast('CANCEL_SHARE_HOME_SUCCESS')
  return true
}
