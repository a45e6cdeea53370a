import { ThingHttp } from '../../../../connectivity/devices/ThingHttp'
import { readWhole } from '../../../../connectivity/http/failure'
import type { MeterHome } from '../../../../connectivity/http/requests/energy'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { I18n } from '../../../../core/texts/I18n'
import { isRecord, toList } from '../../../../core/util/outside'
import { getThingPicture } from '../../../../things/cards/parts'
import { DeviceHelper } from '../../../../things/model/DeviceHelper'
import { getPlaceName } from '../../../../things/model/HomeStore'
import { isStateCurrent } from '../../../../things/model/stateAge'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { toCurrent } from '../../../../things/model/useCurrentThing'
import { stateOf } from '../../../../things/protocol/stateOf'
import { getThingIcon } from '../../../../things/scenes/sceneIcons'
import { ensureScenes } from '../../../../things/scenes/sceneService'
import { SceneStore } from '../../../../things/scenes/SceneStore'
import { useLoaded } from '../../../../ui/page/useLoaded'
import type { Picture } from '../../../../ui/touch/QXImage'
import { describeWidget } from '../../switchPanel/widgets'
import { MIRAVO_PRO_PROTOCOL } from '../protocol'
import { relationOf } from '../relation'
import type { Kind, Shown } from './content'

const getState = (panel: Thing) => stateOf(toCurrent(panel), MIRAVO_PRO_PROTOCOL)
/** The devices whose consumption the panel could show, with the names of their homes. */
export const getMeters = (panel: Thing): (MeterHome['devices'][number] & { home: string })[] =>
  toList<MeterHome>(getState(panel)?.meters)
    .filter(isRecord)
    .flatMap(({ familyName: home, devices }) =>
      toList<MeterHome['devices'][number]>(devices)
        .filter(isRecord)
        .map((device) => ({ ...device, home })),
    )

/** Loads the names of all things on a page, also of those from other homes. */
export const loadNames: Record<Kind, (panel: Thing) => Promise<unknown>> = {
  device: (panel) => relationOf(panel).refresh!(),
  scene: ensureScenes,
  async energy(panel) {
    const meters = readWhole(await ThingHttp.getAllDeviceEnergy({}), Array.isArray)
    const state = getState(panel)
    if (state) state.meters = meters
  },
}
/** Loads the names of the things on a page, again after each reconnection. For observers. */
export const useNames = (panel: Thing, kind: Kind) =>
  useLoaded(`${panel.deviceid} ${kind} ${netWorkStore.network.isNetConnected}`, () => loadNames[kind](panel))

/** An entry of a panel's page, as the app shows it. */
export interface Item {
  id: string
  name: string
  /** The picture on the panel. */
  icon: Picture
  /** The picture in lists of the app. */
  sign: Picture
  /** Its room or its home. */
  home: string
  isOnline: boolean
}
/** The name, pictures and place of an entry on a page. */
export function describeItem(panel: Thing, kind: Kind, { id, uiid = 0 }: Shown): Item {
  if (kind === 'scene') {
    const home = SceneStore.getSceneWithID(id)?.familyName ?? ''
    const look = describeWidget({ ctype: 'scene', id })
    return { id, ...look, sign: look.icon, home, isOnline: true }
  }
  const meter = kind === 'energy' ? getMeters(panel).findLast(({ recordId }) => recordId === id) : undefined
  const thing = ThingsStore.findDeviceEntityByGroupIdOrDeviceId(meter?.deviceid ?? id)
  if (thing)
    return {
      id,
      name: thing.name,
      icon: getThingIcon(thing),
      sign: getThingPicture(thing),
      home: getPlaceName(thing.family) ?? '',
      isOnline: isStateCurrent(thing),
    }
  const state = getState(panel)
  const related = meter ?? state?.relation?.find((entry) => entry.id === id)
  const isKnown = kind === 'energy' ? state?.meters : state?.relation // until the list has been read, a missing entry may still come
  const icon = DeviceHelper.getDeviceIconByUiid(related?.uiid ?? uiid)
  return {
    id,
    name: related?.name || (isKnown ? I18n.t('WIDGET_ELSEWHERE') : ''),
    icon,
    sign: icon,
    home: meter?.home ?? getPlaceName({ ...(related as { familyid?: string } | undefined) }) ?? '',
    isOnline: related?.online ?? true,
  }
}
