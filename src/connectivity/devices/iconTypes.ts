import { observableRef, runInAction } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { isRecord, toList } from '../../core/util/outside'
import { nameFailure } from '../http/failure'
import { request, send } from '../http/request'

/** Which icons the user may choose for a device type. */
export interface IconTypes {
  uiid: number
  iconTypes?: readonly (number | string)[]
}
interface Lists {
  supportIconType?: IconTypes[]
  /** For channels that are shown as devices of their own. */
  splitChannelIconType?: IconTypes[]
}
const query = request<object, Lists>({ method: 'GET', path: 'GET_DEVICE_SUPPORT_ICONTYPE' })

/** Loads and keeps the icons that the user may choose for each device type. */
class IconLists {
  @observableRef private accessor lists: Lists = {}

  /** Loads the lists from the cloud, each time the home tab opens. */
  async getDeViceSupportIcon(): Promise<void> {
    const lists = await send(query, {}).then(
      ({ error, data }) => (error === 0 ? data : undefined),
      (error: unknown) => LogUtil.info('WidgetIconTypes ', nameFailure(error)),
    )
    const read = (list: unknown) => toList<IconTypes>(list).filter(isRecord)
    const { supportIconType, splitChannelIconType } = lists ?? {}
    runInAction(() => {
      this.lists = { supportIconType: read(supportIconType), splitChannelIconType: read(splitChannelIconType) }
    })
  }
  getIfSupportIconType(uiid: number): IconTypes | undefined {
    return this.lists.supportIconType?.find((entry) => entry.uiid === uiid)
  }
  /** The icons for a channel that is shown as a device of its own. */
  getIfSupportMutileIconType(uiid: number): IconTypes | undefined {
    return this.lists.splitChannelIconType?.find((entry) => entry.uiid === uiid)
  }
}

/** The icons that the cloud offers for each device type, in place of the type's own. */
export const WidgetIconTypes = new IconLists()
