import { getThingPicture } from '../../../../things/cards/parts'
import { freshness } from '../../../../things/model/freshness'
import { getPlaceName, type Home, homeStore, nameHome, nameHomeOf, ownHome } from '../../../../things/model/HomeStore'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { SceneEntity } from '../../../../things/scenes/SceneEntity'
import { requestAllSceneList } from '../../../../things/scenes/sceneService'
import type { TextKey } from '../../../../core/texts/I18n'
import { House, Users } from '../../../../ui/icons'
import type { Picture } from '../../../../ui/touch/QXImage'
import type { WidgetKind } from '../../core/kinds'
import type { WidgetActions } from '../../core/WidgetActions'
import { allThings, readDevices } from '../allThings'
import {
  MyDeviceWidgetController,
  MyRemoteWidgetUtil,
  MySceneWidgetUtil,
  MyStatusWidgetController,
} from '../controllers'
import { type DeviceController, isChannel } from '../DeviceController'
import { allHomes } from '../SceneController'
import type { WidgetController } from '../WidgetController'

/** A home, or all homes. */
export interface Place {
  id: string
  name: string
  icon?: typeof House
}
/** A device or scene that a picker offers. */
export interface Choice {
  key: string
  name: string
  /** The room or home that it stands in. */
  place: string
  icon?: Picture
  /** Makes the entry that the widget stores. */
  create(): object
}

/** What a picker offers, and for which widgets. */
export interface PickerKind {
  title: TextKey
  /** Shown in place of an empty list. */
  empty: TextKey
  /** Shown when the user saves without a choice. */
  missing: TextKey
  /** Whether the user may pick several. */
  several?: boolean
  controller: WidgetController
  actions: WidgetActions<any>
  getPlaces(): Place[]
  getFirstPlace(): Place
  /** Loads what the first list shows. Fails with the cloud's answer. */
  load(): Promise<unknown>
  /** Reads the things of this home, for `list`. Fails if they can't be read. */
  read(place: Place): Promise<unknown>
  /** The choices in this home. `read` is what the method `read` has returned for it. */
  list(place: Place, read: unknown): Choice[]
}

const toPlace = (home: Home): Place => ({
  id: home.id,
  name: nameHome(home),
  icon: home.familyType === ownHome ? House : Users,
})
const getHomes = () => homeStore.homeList.map(toPlace)

/** Reads the devices of a home. Undefined for the current home, whose devices the app has at hand. */
async function readHome({ id }: Place): Promise<Thing[] | undefined> {
  if (id === homeStore.currentHome.id) return void (await freshness.load())
  const things = await readDevices(id)
  if (!things) throw new Error('the home can’t be read')
  return things
}

const createDevicePicker = (controller: DeviceController<any>) => ({
  controller,
  actions: controller.actions,
  title: 'SELECT_DEVICES' as TextKey,
  empty: 'no_choice_device' as const,
  missing: 'SELECT_A_DEVICE' as const,
  getPlaces: getHomes,
  getFirstPlace: () => toPlace(homeStore.currentHome),
  load: () => allThings.loadCurrent(),
  read: readHome,
  list: (home: Place, read: unknown) =>
    controller.getCustomAppWidgetThingList((read as Thing[] | undefined) ?? ThingsStore.thingsList).map((thing) => ({
      key: isChannel(thing) ? `${thing.deviceid} ${thing.outlet}` : thing.deviceid,
      name: thing.name,
      place: getPlaceName(thing.family) ?? home.name,
      icon: getThingPicture(thing),
      create: () => controller.createItem(thing),
    })),
})

const toChoice = (scene: SceneEntity): Choice => ({
  key: scene.id!,
  name: scene.name,
  place: nameHomeOf(scene.familyid, scene.familyName),
  icon: scene.getNormalIcon(),
  create: () => MySceneWidgetUtil.createItem(scene),
})
const scenePicker: PickerKind = {
  controller: MySceneWidgetUtil,
  actions: MySceneWidgetUtil.actions,
  title: 'SELECT_A_MANUAL_SCENE',
  empty: 'DC_NOT_DATA',
  missing: 'SELECT_A_MANUAL_SCENE',
  getPlaces: () => [allHomes, ...getHomes()],
  getFirstPlace: () => allHomes,
  load: requestAllSceneList,
  read: async () => undefined, // those of all homes are at hand
  list: ({ id }) => MySceneWidgetUtil.getFamilyManulaSceneList(id).map(toChoice),
}

export const pickerKinds: Record<WidgetKind, PickerKind> = {
  device: createDevicePicker(MyDeviceWidgetController),
  remote: { ...createDevicePicker(MyRemoteWidgetUtil), several: true, title: 'ADD_TODAY_WIDGET' },
  status: createDevicePicker(MyStatusWidgetController),
  scene: scenePicker,
}
