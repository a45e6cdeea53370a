import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { motorOf } from '../../../things/kits/motor/drive'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { isOwners } from '../../../things/settings/deviceRows'
import { opens } from '../../../things/settings/rows'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { closePage } from '../../../ui/page/leaving'
import { Row } from '../../../ui/page/Row'
import { CURTAIN_PROTOCOL } from '../curtain/protocol'
import { CURTAIN_MOTOR_PROTOCOL } from '../curtainMotor/protocol'

/** Whether positions can be saved: the motor has to know its end positions. */
const hasPlaces = (thing: Thing): boolean =>
  DeviceFunctionCreator.isSupportCurtainPreference(thing) &&
  (stateOf(thing, CURTAIN_PROTOCOL)?.isCalibrated() ?? Boolean(thing.protocol.canPercentControl?.()))

/** Makes the motor forget its end positions, and starts the setup again. */
async function restartSetup(thing: Thing, navigation: ScreenNavigation): Promise<void> {
  const isSure = await DialogUtil.askWarnDialog({
    title: I18n.t('START_INITIAL_SETTINGS', { name: thing.name }),
    desc: I18n.t('INITIAL_SETTINGS_NOTE'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('SET_IT_UP'),
  })
  // motors without such a command learn their end positions again in any case
  const params = stateOf(thing, CURTAIN_MOTOR_PROTOCOL, CURTAIN_PROTOCOL)?.clearLimit()
  if (!isSure || (params && !(await sendSetting(thing, params)))) return
  motorOf(thing)?.setQuickSetup(true)
  closePage(navigation)
}
const InitialSetupRow = ({ name, thing, navigation }: SettingRowProps) => (
  <Row name={name} arrow={false} onPress={() => void restartSetup(thing, navigation)} />
)

/** Rows for several types of curtains. Those for a single type are in its own folder. */
export default [
  { section: 'device', label: 'MOTOR_PRESETS', when: hasPlaces, ...opens('PercentSettingScreen') },
  {
    section: 'device',
    label: 'INITIAL_SETTINGS',
    when: (thing) =>
      DeviceFunctionCreator.isSupportInitialSetup(thing) &&
      Boolean(motorOf(thing)) &&
      !thing.groupThing &&
      isOwners(thing),
    Row: InitialSetupRow,
  },
] satisfies SettingItem[]
