import { hasRoute } from '../../core/registry'
import { addOpener, openThing } from '../../things/cards/openThing'
import { HBKN_M8_PROTOCOL } from '../../things/kits/relay/HBKN_M8_PROTOCOL'
import { DeviceHelper } from '../../things/model/DeviceHelper'
import { SplitThing } from '../../things/split/SplitThing'
import { listenToPlugs } from './matter/MATTER_PLUGIN_PROTOCOL'

const ready = 1

/** A channel opens its device, and a relay that nobody has told yet what it drives asks for that first. */
function addOpeners(): void {
  addOpener((navigation, thing) => {
    if (thing instanceof SplitThing) openThing(navigation, thing.parentThing)
    return thing instanceof SplitThing
  })
  addOpener((navigation, thing) => {
    const { protocol } = thing
    const isNew = protocol instanceof HBKN_M8_PROTOCOL && protocol.INIT_SETTING !== ready
    if (!isNew || !hasRoute('WorkModeSettingScreen')) return false
    DeviceHelper._intentWorkModeSettingScreen(navigation, thing)
    return true
  })
}

export function start(): () => void {
  addOpeners()
  return listenToPlugs()
}
