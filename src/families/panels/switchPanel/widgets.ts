import { I18n } from '../../../core/texts/I18n'
import { isRecord, toRecord, toText } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import { getIconArray, getThingIcon } from '../../../things/scenes/sceneIcons'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { CircleQuestionMark } from '../../../ui/icons'
import type { Picture } from '../../../ui/touch/QXImage'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL, type Slot } from './protocol'

const idle = 'idle'
/** Reads a place of the panel's screen. One that can't be read counts as empty. */
export function readSlot(place: unknown): Slot {
  if (!isRecord(place)) return { ctype: idle }
  const id = toText(place['id'])
  return { ctype: toText(place['ctype']), ...(id && { id }) }
}
/** Whether a place of the panel's screen is empty. */
export const isIdle = (place: unknown): boolean => readSlot(place).ctype === idle
const kinds: readonly string[] = ['device', 'group', 'scene'] satisfies Widget['ctype'][]
/** An entry of the panel's screen: its kind and its id. */
export interface Widget {
  ctype: 'device' | 'group' | 'scene'
  id: string
}
export const isSameWidget = (a: Slot, b: Slot): boolean => a.ctype === b.ctype && a.id === b.id
/** Whether a place of the panel's screen shows this. */
export const hasWidget = (place: unknown, one: Slot): boolean => !isIdle(place) && isSameWidget(readSlot(place), one)

/** The places on a panel's screen, as many as the panel reports. */
export const slotsOf = (panel: Thing): Stored<readonly unknown[]> =>
  paramsOf<readonly unknown[]>(
    panel,
    ['HMI_resources'],
    (thing) => stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)?.HMI_resources ?? [],
    (next) => ({ HMI_resources: next }),
  )

/** Empties a place of the screen. Its other fields stay. */
function withoutWidget(place: unknown): unknown {
  const { id: _, ...more } = toRecord(place)
  return { ...more, ctype: idle }
}
/** Adds and removes entries. Added ones take the first empty places; all others stay where they are. */
export function arrangeWidgets(
  slots: readonly unknown[],
  added: readonly Widget[],
  removed: readonly Widget[],
): unknown[] {
  const waiting = added.filter((one) => !slots.some((slot) => hasWidget(slot, one)))
  return slots
    .map((slot) => (removed.some((one) => hasWidget(slot, one)) ? withoutWidget(slot) : slot))
    .map((slot) => (isIdle(slot) && waiting.length ? { ...toRecord(slot), ...waiting.shift()! } : slot))
}

/** Removes the entry that was pressed. Another phone may have moved it since. */
export function removeWidget(slots: readonly unknown[], place: number, pressed: Slot): unknown[] {
  const isPressed = (slot: unknown) => hasWidget(slot, pressed)
  const at = isPressed(slots[place]) ? place : slots.findIndex(isPressed)
  return slots.map((slot, index) => (index === at ? withoutWidget(slot) : slot))
}

const iconOfScene = (index: number): Picture => getIconArray()[index]?.icon ?? getIconArray()[0]!.icon
export const iconOfSceneEntity = ({ iconIndex }: { iconIndex?: unknown }): Picture => iconOfScene(Number(iconIndex))

/** Name and picture of an entry. One that isn't in this home has no name of its own. */
export function describeWidget({ ctype, id = '' }: Slot): { name: string; icon: Picture } {
  const scene = ctype === 'scene' ? SceneStore.getSceneWithID(id) : undefined
  if (scene) return { name: scene.name ?? '', icon: iconOfSceneEntity(scene) }
  if (ctype === 'scene' && !SceneStore.isFinishRequest) return { name: I18n.t('WIDGET_SCENE'), icon: iconOfScene(0) }
  const thing = ctype === 'scene' ? undefined : ThingsStore.findDeviceEntityByGroupIdOrDeviceId(id)
  return thing
    ? { name: thing.name, icon: getThingIcon(thing) }
    : { name: I18n.t(kinds.includes(ctype) ? 'WIDGET_ELSEWHERE' : 'WIDGET_OTHER'), icon: CircleQuestionMark }
}
