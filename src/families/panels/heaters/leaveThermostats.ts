import { I18n } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import type { Thing } from '../../../things/model/Thing'
import { requireWholeHome } from '../../../things/model/wholeHome'
import type { Ending } from '../../../things/scenes/agreeOnScenes'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

/**
 * Refuses to let a relay drive a motor while a thermostat switches it. With `moving` (all that moves to another home): refuses to
 * part a thermostat from its heater or thermometer. The user is told then, and the result is undefined.
 */
export async function leaveThermostats(device: Thing, moving?: readonly Thing[]): Promise<Ending | undefined> {
  const home = hasFreeChannels(device) ? await requireWholeHome() : []
  if (!home) return undefined
  const isMoving = ({ deviceid }: Thing) => Boolean(moving?.some((one) => one.deviceid === deviceid))
  const isParted = (panel: Thing, used: Thing) =>
    moving ? isMoving(panel) !== isMoving(used) : used.deviceid === device.deviceid
  const devices = home.filter(({ groupThing }) => !groupThing)
  const parted = devices.flatMap((panel) => {
    // a borrower moves things only in their own list: the owner's thermostat goes on
    if (moving && panel.sharedBy) return []
    const { heaters = [], thermometers = [] } = panel.protocol
    const ids = moving ? [...heaters, ...thermometers] : heaters
    const used = devices.filter((one) => ids.includes(one.deviceid) && isParted(panel, one))
    return used.length ? [{ panel, used }] : []
  })
  if (!parted.length) return async () => true
  const nameAll = (things: readonly Thing[]) => writeList([...new Set(things.map(({ name }) => name))])
  DialogUtil.createWarnDialog({
    title: I18n.t('THERMOSTAT_HOLDS', { name: nameAll(parted.flatMap(({ used }) => used)) }),
    desc: I18n.t('THERMOSTAT_HOLDS_DESC', { panels: nameAll(parted.map(({ panel }) => panel)) }),
    confirmText: I18n.t('ok'),
  })
  return undefined
}
