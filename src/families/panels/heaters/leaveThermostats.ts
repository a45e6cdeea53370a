import { I18n } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import type { Thing } from '../../../things/model/Thing'
import { requireWholeHome } from '../../../things/model/wholeHome'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Ending } from '../../../things/scenes/agreeOnScenes'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { getThermostats } from '../miravoPro/thermostat/record'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from '../switchPanel/protocol'

/**
 * Lets a relay drive a motor only if no thermostat switches it. Else, or if the home hasn't loaded completely, the user
 * is told, and the result is undefined.
 */
export async function leaveThermostats(device: Thing): Promise<Ending | undefined> {
  const { deviceid, name } = device
  const isControlledBy = (panel: Thing): boolean =>
    stateOf(panel, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)?.HMI_ATCDevice?.id === deviceid ||
    (Boolean(panel.protocol.isMiravoPro) && getThermostats(panel).some((one) => one.operations.includes(deviceid)))
  const home = hasFreeChannels(device) ? await requireWholeHome() : []
  if (!home) return undefined
  const panels = home.filter((thing) => !thing.groupThing && isControlledBy(thing))
  if (!panels.length) return async () => true
  DialogUtil.createWarnDialog({
    title: I18n.t('THERMOSTAT_HOLDS', { name }),
    desc: I18n.t('THERMOSTAT_HOLDS_DESC', { panels: writeList(panels.map((panel) => panel.name)) }),
    confirmText: I18n.t('ok'),
  })
  return undefined
}
