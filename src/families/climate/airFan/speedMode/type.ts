import { deviceType } from '../../../../things/kits/deviceType'
import type { Thing } from '../../../../things/model/Thing'
import { DynamicDeviceListTemplate } from '../../../../things/plugins/DynamicDeviceItems'
import { DynamicDeviceProtocol } from '../../../../things/plugins/DynamicDeviceProtocol'
import { fanLight } from '../../../../things/plugins/functions/hostedModels'
import { getPluginScenes } from '../../../../things/plugins/pluginScenes'
import { getPluginModel } from '../../../../things/plugins/pluginTypes'
import { reuse } from '../../../../things/templates/creators'
import { FanLightPicture } from '../../../../things/templates/pictures/lights'
import type { Params } from '../../../../things/templates/template'
import { speedModeTimers } from './timers'

const uiid = 220
const createProtocol = reuse(DynamicDeviceProtocol)
/** The description of what the fan can do: the cloud's or, until that has loaded, the app's own. */
const getModel = () => getPluginModel(uiid) ?? fanLight

/** A fan with a lamp. Only its page and timers are written here; the rest comes from a description, as for plug-ins. */
export default deviceType({
  uiid,
  name: '风扇灯, described',
  page: 'Uiid220_FanLight_DetailScreen',
  protocol: {
    creator(params: Params, thing: Thing) {
      thing.dynamicDeviceJSON = getModel()
      return createProtocol(params, thing)
    },
  },
  icon: FanLightPicture,
  list: DynamicDeviceListTemplate(),
  timers: speedModeTimers,
  scenes: () => getPluginScenes(uiid, getModel()),
})
