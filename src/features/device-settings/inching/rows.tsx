import { observer } from 'mobx-react-lite'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { inching } from '../../../things/templates/firmwareTables'
import { Row } from '../../../ui/page/Row'
import { readInching, readPulses } from './inching'

const severalScreen = 'MultiInchingScreen'

/** Most types name the page for one channel, although some speak of theirs in lists. */
function getScreen({ template, params }: Thing): string {
  const { inchingScreen = '' } = template.settingTemplate
  const hasList = (template.device.size ?? 1) > 1 || Array.isArray(params['pulses'])
  return hasList && inchingScreen === 'SingleInchingScreen' ? severalScreen : inchingScreen
}
const findScreen = (thing: Thing): string =>
  thing.template.settingTemplate.dynamicInchingScreen?.(thing) ?? getScreen(thing)

/** Of modules that are known it depends on their firmware. */
function isOldModule({ uiid, deviceid, extra }: Thing): boolean {
  const { exceptUIID, supportModelAndVersion, useMultipleChannelProtocol } = inching
  const isKnown = extra.model! in { ...supportModelAndVersion, ...useMultipleChannelProtocol }
  return exceptUIID.includes(uiid) || (isKnown && !FirmWareFunctionConfig.getDeviceInching(deviceid))
}

const hasInching = (thing: Thing): boolean =>
  !thing.groupThing &&
  DeviceFunctionCreator.isSupportPulse(thing) &&
  thing.protocol['supportInching']?.() !== false &&
  !isOldModule(thing) &&
  hasRoute(findScreen(thing))

function isInching(thing: Thing): boolean {
  if (findScreen(thing) !== severalScreen) return readInching(thing).pulse === 'on'
  const size = thing.template.device.size ?? 1
  return readPulses(thing).some(({ outlet, pulse }) => outlet < size && pulse === 'on')
}

const InchingRow = observer(function InchingRow({ name, thing, navigation }: SettingRowProps) {
  const open = () => {
    if (thing.template.settingTemplate.dynamicInchingScreen) return navigation.push(findScreen(thing), { thing })
    const { isSupportPluseWithAction, isSupportPluseWithHour } = DeviceFunctionCreator
    const abilities = { supportAction: isSupportPluseWithAction(thing), supportHour: isSupportPluseWithHour(thing) }
    navigation.push(findScreen(thing), { thing, ...abilities })
  }
  return <Row name={name} value={I18n.t(isInching(thing) ? 'ON' : 'OFF')} onPress={open} />
})

export const inchingRows: readonly SettingItem[] = [
  { section: 'device', at: 120, label: 'INCHING_SETTING', when: hasInching, Row: InchingRow },
]
