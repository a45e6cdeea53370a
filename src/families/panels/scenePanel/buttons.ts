import { isRecord, toNumber, toText } from '../../../core/util/outside'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import {
  ArrowLeft,
  ArrowRight,
  BookOpen,
  CookingPot,
  Film,
  House,
  Lamp,
  LogOut,
  Moon,
  Music,
  Shield,
  Sunrise,
} from '../../../ui/icons'
import { getDefaultButtons, SCENE_PANEL_PROTOCOL, type SceneButton } from './protocol'

/** The pictures that a button can have, by the panel's numbers from 1. */
export const buttonPictures = [
  Sunrise,
  Moon,
  Film,
  Shield,
  ArrowLeft,
  ArrowRight,
  House,
  LogOut,
  CookingPot,
  BookOpen,
  Music,
  Lamp,
] as const
export const pictureOf = ({ icon }: SceneButton) => buttonPictures[icon - 1] ?? buttonPictures[0]

const getState = (panel: Thing) => stateOf(toCurrent(panel), SCENE_PANEL_PROTOCOL)

/** The six buttons of a panel, in their order on the wall. */
export const getButtons = (panel: Thing): SceneButton[] =>
  getDefaultButtons().map((fallback, place) => {
    const known = getState(panel)?.HMI_resources[place]
    if (!isRecord(known)) return fallback
    const { title, icon } = known
    return {
      ...fallback,
      ...known,
      index: fallback.index,
      title: toText(title) || fallback.title,
      icon: toNumber(icon, fallback.icon),
    }
  })

/** One button. The panel takes only the whole list, so the others are sent unchanged. */
export const buttonOf = (panel: Thing, index: number): Stored<SceneButton> =>
  paramsOf<SceneButton>(
    panel,
    ['HMI_resources'],
    (thing) => getButtons(thing)[index - 1]!,
    (button) => getState(panel)?.setHMIResources(button) ?? {},
  )
