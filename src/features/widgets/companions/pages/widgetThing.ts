import { getThingPicture } from '../../../../things/cards/parts'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { getDeviceIcon, UnknownPicture } from '../../../../things/templates/pictures'
import type { Picture } from '../../../../things/templates/template'
import { getTypePicture } from '../../../../things/templates/typePicture'
import { allThings } from '../../app/allThings'
import { TodayWidgetManager } from '../TodayWidgetManager'

/** A thing as the picture of the today widget shows it. */
interface WidgetView {
  name: string
  icon: Picture
  isOn: boolean
  isOffline: boolean
  /** The thing is in another home than the current one. */
  isElsewhere: boolean
}

/** How the widget shows a thing, in whichever home it stands. */
export function describeWidgetThing(id: string): WidgetView {
  const thing = ThingsStore.findDeviceEntityByGroupIdOrDeviceId(id)
  const { name = '', uiid, params, online } = TodayWidgetManager.describe(id) ?? {}
  const words = [params?.switch, ...(params?.switches ?? []).map((channel: { switch: string }) => channel.switch)]
  return {
    name,
    icon: thing
      ? getThingPicture(thing)
      : getDeviceIcon(TodayWidgetManager.getIconType(id), uiid ? getTypePicture(uiid, UnknownPicture) : UnknownPicture),
    isOn: online !== false && words.includes('on'),
    isOffline: online === false,
    isElsewhere: !thing && (!allThings.isComplete || Boolean(allThings.findElsewhere(id))),
  }
}
