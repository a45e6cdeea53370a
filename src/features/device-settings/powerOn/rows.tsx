import { observer } from 'mobx-react-lite'
import { lookUp } from '../../../core/util/outside'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { FUNCTION_TYPE, hasFeature } from '../../../things/templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { netLight } from '../../../things/templates/firmwareTables'
import { Row } from '../../../ui/page/Row'
import { defaultStartup, stateNames, type PowerOnAbilities, readPowerOn } from './powerOn'

const defaultScreen = 'SingleDevicePowerOnScreen'

/** The page for the power-on state. Types often name the page for one channel even if they have several. */
function getScreen({ template }: Thing): string {
  const { powerOnOffScreen = '' } = template.settingTemplate
  const hasSeveral = (template.device.size ?? 1) > 1
  return hasSeveral && powerOnOffScreen === defaultScreen ? 'MultipleDevicePowerOnSelectScreen' : powerOnOffScreen
}

/** Whether a device can return to its last state, which only some old modules can't. */
const canStay = ({ deviceid, extra }: Thing): boolean =>
  !(extra.model! in netLight.supportModelAndVersion) || FirmWareFunctionConfig.getDevicePowerOnOffStay(deviceid)

const getAbilities = (thing: Thing): PowerOnAbilities => {
  const { startUpWithDelay, startUpWithFlip } = thing.template.settingTemplate
  return {
    supportStyle: canStay(thing),
    isSupportStartUpWithDelay: Boolean(startUpWithDelay),
    isSupportStartUpWithFlip: Boolean(startUpWithFlip),
  }
}

/** Whether the power-on state can be set. Lamps that never report have their own command for it. */
function hasPowerOn(thing: Thing): boolean {
  if (thing.groupThing || !hasRoute(getScreen(thing))) return false
  if (thing.protocol.work === 'motor') return false // a motor always stands still after a power cut
  return hasFeature(thing, FUNCTION_TYPE.START_UP) || 'getPowerOnParams' in thing.protocol
}

const PowerOnRow = observer(function PowerOnRow({ name, thing, navigation }: SettingRowProps) {
  const screen = getScreen(thing)
  const label = screen === defaultScreen ? lookUp(stateNames, readPowerOn(thing).startup ?? defaultStartup) : undefined
  const open = () => navigation.push(screen, { thing, ...getAbilities(thing) })
  return <Row name={name} value={label && I18n.t(label)} onPress={open} />
})

export const powerOnRows: readonly SettingItem[] = [
  { section: 'device', label: 'ENERGIZING_STATE', when: hasPowerOn, Row: PowerOnRow },
]
