import { I18n } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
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
export const isIdle = (slot: Slot): boolean => !isRecord(slot) || slot.ctype === idle
const kinds: readonly string[] = ['device', 'group', 'scene'] satisfies Widget['ctype'][]
/** What stands on the panel: a kind of thing and its id. */
export interface Widget {
  ctype: 'device' | 'group' | 'scene'
  id: string
}
export const isSame = (a: Pick<Slot, 'ctype' | 'id'>, b: Pick<Slot, 'ctype' | 'id'>): boolean =>
  a.ctype === b.ctype && a.id === b.id
export const holds = (slot: Slot, one: Pick<Slot, 'ctype' | 'id'>): boolean => !isIdle(slot) && isSame(slot, one)

/** The places on a panel's screen; it has told how many there are. */
export const slotsOf = (panel: Thing): Stored<readonly Slot[]> =>
  paramsOf<readonly Slot[]>(
    panel,
    ['HMI_resources'],
    (thing) => toList<Slot>(stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)?.HMI_resources),
    (next) => ({ HMI_resources: next }),
  )

const emptied = ({ ctype: _, id: __, ...slot }: Slot): Slot => ({ ...slot, ctype: idle })
/** New ones take the first empty places; all others stay where they are, and so does what can't be read. */
export function arrange(slots: readonly Slot[], added: readonly Widget[], removed: readonly Widget[]): Slot[] {
  const waiting = added.filter((one) => !slots.some((slot) => holds(slot, one)))
  return slots
    .map((slot) => (removed.some((one) => holds(slot, one)) ? emptied(slot) : slot))
    .map((slot) => (isIdle(slot) && waiting.length ? { ...slot, ...waiting.shift()! } : slot))
}

/** Empties the place that was pressed, or wherever that has moved to since. */
export function clear(slots: readonly Slot[], place: number, pressed: Slot): Slot[] {
  const isPressed = (slot?: Slot) => Boolean(slot) && holds(slot!, pressed)
  const at = isPressed(slots[place]) ? place : slots.findIndex(isPressed)
  return slots.map((slot, index) => (index === at ? emptied(slot) : slot))
}

const iconOfScene = (index: number): Picture => getIconArray()[index]?.icon ?? getIconArray()[0]!.icon
export const iconOfSceneEntity = ({ iconIndex }: { iconIndex?: unknown }): Picture => iconOfScene(Number(iconIndex))

/** How something on the panel looks; what isn't in this home any more has no name. */
export function describeWidget({ ctype, id = '' }: Pick<Slot, 'ctype' | 'id'>): { name: string; icon: Picture } {
  const scene = ctype === 'scene' ? SceneStore.getSceneWithID(id) : undefined
  if (scene) return { name: scene.name ?? '', icon: iconOfSceneEntity(scene) }
  if (ctype === 'scene' && !SceneStore.isFinishRequest) return { name: I18n.t('WIDGET_SCENE'), icon: iconOfScene(0) }
  const thing = ctype === 'scene' ? undefined : ThingsStore.findDeviceEntityByGroupIdOrDeviceId(id)
  return thing
    ? { name: thing.name, icon: getThingIcon(thing) }
    : { name: I18n.t(kinds.includes(ctype) ? 'WIDGET_ELSEWHERE' : 'WIDGET_OTHER'), icon: CircleQuestionMark }
}
