/*
 * Registers two scene remotes through one factory, `sceneRemote`, which fills in all that they
 * share. Cards and rows are given functions instead of finished strings, so the status is read
 * when they ask for it and not when the list item is created. Deleting a remote runs
 * `leaveParent`, which asks the parent device to drop it; that step is skipped if the store
 * doesn't find the parent or its protocol has no `deleteSubDevice`.
 */
import type { Routes } from '../../../core/module'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { later } from '../../../things/templates/later'
import { RemotePicture } from '../../../things/templates/pictures'
import { M2_PROTOCOL } from './protocol'
import { SceneRemoteListStatus } from './SceneRemoteListStatus'

/** Removes a deleted remote from the device that has learned it. */
const leaveParent = ({ parentid = '', deviceid }: Thing): void =>
  ThingsStore.findDeviceEntityById(parentid)?.protocol.deleteSubDevice?.(deviceid)

interface SceneRemote {
  uiid: number
  name: string
  /**
   * Typed by `Routes`, so a page name that isn't declared there doesn't compile.
   */
  page: keyof Routes
  /** The number of buttons. */
  size: number
  /** Whether the page for conditions has a note about held buttons. */
  hasNote?: boolean
}
/** A remote that starts scenes. It is reached only through the device that has learned it. */
const sceneRemote = ({ uiid, name, page, size, hasNote }: SceneRemote) =>
  deviceType({
    uiid,
    name,
    page,
    protocol: M2_PROTOCOL,
    icon: RemotePicture,
    list: listItems(
      (thing, navigation) => (
        <StatusDeviceCard {...{ thing, navigation }} getStatusText={() => SceneRemoteListStatus.getStatusText(thing)} />
      ),
      (thing, navigation) => (
        <SwitchRowListItemComponent
          {...{ thing, navigation }}
          listType={{ listType: 'oneLine' }}
          getStatusText={() => SceneRemoteListStatus.getRowStatusText(thing).trim()}
        />
      ),
    ),
    device: { size, hasButtons: true, wave: ['bleRemote'], isRemoteSubDevice: true },
    settings: {
      notSupportSwitchFamily: true,
      historyAbility: false,
      supportShareSubDevice: true,
      shortCutSettingForbidden: false,
      sharedForbidden: true,
      hiddenOTAComp: true,
      modifyScreen: 'MultiChannelModifyDeviceNameScreen',
      onDeleteDevice: leaveParent,
      hiddenInShareableList: () => true,
    },
    features: ['REMOTE_SUPPORT', 'LOCAL_REMOTE_SCENE'],
    scenes: later(async () => {
      // The import sits inside the callback, so the scene code isn't a static dependency of this
      // list. `hasNote` is kept from the factory's argument: the remote with six buttons leaves it
      // undefined and gets the plain scenes, the one with three buttons gets those with the note.
      const { buttonScenes, notedScenes } = await import('./scenes')
      return hasNote ? notedScenes : buttonScenes
    }),
    more: { vibrate: false },
    printName: `uiid_${uiid}_template`,
  })

export default [
  sceneRemote({ uiid: 174, name: 'Scene remote, 6 buttons', size: 6, page: 'UIID174_M2_DetailScreen' }),
  sceneRemote({
    uiid: 177,
    name: 'Scene remote, 3 buttons',
    size: 3,
    page: 'UIID177_GDkpq_DetailScreen',
    hasNote: true,
  }),
]
