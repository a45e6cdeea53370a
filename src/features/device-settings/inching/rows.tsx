import { observer } from 'mobx-react-lite'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import { compareVersions } from '../../../things/firmware/compareVersions'
import type { Thing } from '../../../things/model/Thing'
import { storesList } from '../../../things/settings/channelEntries'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import {
  checkUIIDTemplate,
  DeviceFunctionCreator,
  FUNCTION_TYPE,
} from '../../../things/templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { inching } from '../../../things/templates/firmwareTables'
import { Row } from '../../../ui/page/Row'
import { readInching, readPulses } from './inching'

// Inching: a device switches back by itself after a short time.

const severalChannelsScreen = 'MultiInchingScreen'

/**
 * The page for inching, unless the type chooses one for each device. Types often name the page for one channel even if
 * their devices need that for several.
 */
function getDefaultScreen(thing: Thing): string {
  const { template, protocol } = thing
  const { inchingScreen = '' } = template.settingTemplate
  const hasOwnKeys = 'getInchingParams' in protocol
  const hasSeveral = (template.device.size ?? 1) > 1 || (!hasOwnKeys && storesList(thing, 'pulses', 'pulse'))
  return hasSeveral && inchingScreen === 'SingleInchingScreen' ? severalChannelsScreen : inchingScreen
}
/** The page for inching of this device. */
const getScreen = (thing: Thing): string =>
  thing.template.settingTemplate.dynamicInchingScreen?.(thing) ?? getDefaultScreen(thing)

/** Whether a device can't do inching although its type can: because of its hardware, or older firmware. */
function lacksInching({ uiid, productModel, extra, fwVersion }: Thing): boolean {
  const minVersion = inching.supportModelAndVersion[extra.model ?? '']
  return (
    inching.exceptUIID.includes(uiid) ||
    Boolean(inching.exceptUIIDAndProductModel[uiid]?.includes(productModel)) ||
    Boolean(minVersion && fwVersion && compareVersions(fwVersion, minVersion) < 0)
  )
}
/** Whether a device can do inching. If its type says nothing about it, the module in the device decides. */
const supportsInching = (thing: Thing): boolean =>
  checkUIIDTemplate(thing, FUNCTION_TYPE.PULSE)
    ? DeviceFunctionCreator.isSupportPulse(thing) && !lacksInching(thing)
    : !DeviceFunctionCreator.checkLock(thing) && FirmWareFunctionConfig.getDeviceInching(thing.deviceid)

const hasInching = (thing: Thing): boolean =>
  !thing.groupThing &&
  supportsInching(thing) &&
  thing.protocol.supportInching?.() !== false &&
  hasFreeChannels(thing) &&
  hasRoute(getScreen(thing))

/** Whether inching is on, for one channel at least. */
function isInchingOn(thing: Thing): boolean {
  if (getScreen(thing) !== severalChannelsScreen) return readInching(thing).pulse === 'on'
  const size = thing.template.device.size ?? 1
  return readPulses(thing).some(({ outlet, pulse }) => outlet < size && pulse === 'on')
}

const InchingRow = observer(function InchingRow({ name, thing, navigation }: SettingRowProps) {
  const { isSupportPluseWithAction, isSupportPluseWithHour } = DeviceFunctionCreator
  const isPlain = Boolean(thing.template.settingTemplate.dynamicInchingScreen)
  const supportAction = !isPlain && isSupportPluseWithAction(thing)
  const open = () => {
    const abilities = isPlain ? {} : { supportAction, supportHour: isSupportPluseWithHour(thing) }
    navigation.push(getScreen(thing), { thing, ...abilities })
  }
  return (
    <Row
      name={supportAction ? I18n.t('INCHING_BACK') : name}
      value={I18n.t(isInchingOn(thing) ? 'ON' : 'OFF')}
      onPress={open}
    />
  )
})

export const inchingRows: readonly SettingItem[] = [
  { section: 'device', label: 'INCHING_SETTING', when: hasInching, Row: InchingRow },
]
