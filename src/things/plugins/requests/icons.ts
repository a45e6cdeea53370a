import { WidgetIconTypes } from '../../../connectivity/devices/iconTypes'
import type { PluginRequests } from '../pluginRequests'

/** Tells plug-ins which pictures the user may choose for a device type, or for its channels. */
export const iconRequests: PluginRequests = {
  QXSDK_GET_SHOW_ICON({ data: { type, uiid } }) {
    const iconTypeList =
      type === 'Multiply'
        ? WidgetIconTypes.getIfSupportMutileIconType(uiid)
        : WidgetIconTypes.getIfSupportIconType(uiid)
    return { data: { iconTypeList } }
  },
}
