import { I18n, type TextKey } from '../../../core/texts/I18n'
import { HUB_PROTOCOL } from '../../../things/kits/hub/hubState'
import { reportedText, reportedWhole } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** One of the six buttons of a scene panel. */
export interface SceneButton {
  /** 1 to 6. */
  index: number
  title: string
  /** One of the `buttonPictures`, counted from 1. */
  icon: number
  /** The panel's number of the scene that the button starts. */
  sceneNum: number
}
const defaultTitles = [
  'WAKE_UP_MODE',
  'SLEEP_MODE',
  'MOVIE_MODE',
  'SECURITY_MODE',
  'DEVICE_LEFT_BUTTON',
  'DEVICE_RIGHT_BUTTON',
] as const satisfies readonly TextKey[]
export const getDefaultButtons = (): SceneButton[] =>
  defaultTitles.map((title, place) => ({
    index: place + 1,
    title: I18n.t(title),
    icon: place + 1,
    sceneNum: place + 1,
  }))

/** The position that a panel reports before the user has set one. */
export const defaultGeo = '23.124,113.248'

/** A panel whose buttons run scenes. */
export class SCENE_PANEL_PROTOCOL extends HUB_PROTOCOL {
  /** The name, picture and scene of each button, which the panel shows: see `SceneButton`. */
  @reportedWhole accessor HMI_resources: readonly unknown[] = getDefaultButtons()
  /** Where the panel is, for its weather and sunset: latitude and longitude, joined by a comma. */
  @reportedText accessor geo = defaultGeo

  /** The command that changes a button: the whole list, with this one replaced. */
  setHMIResources(button: SceneButton): Params {
    const known = this.HMI_resources
    const all = [...known, ...getDefaultButtons().slice(known.length)] // other clients may have stored fewer
    return { HMI_resources: all.map((one, place) => (place === button.index - 1 ? button : one)) }
  }
}
