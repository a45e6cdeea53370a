/*
 * Puts the settings page together from sections that share one list of items, followed by pairing,
 * deletion and help where the thing allows them. The items known so far are drawn at once and
 * replaced when `loadSettingItems` is done. Camera details take another path: `loadCamera` has
 * `DeviceHelper` fetch them, and nothing is handed back to this screen. A group gets neither the
 * device section nor the help at the end.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { LogUtil } from '../../core/log/LogUtil'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { DeviceHelper } from '../../things/model/DeviceHelper'
import type { Thing } from '../../things/model/Thing'
import { useCurrentThing } from '../../things/model/useCurrentThing'
import { getSettingItems, loadSettingItems, SettingGroup } from '../../things/settings/SettingGroup'
import { DangerButton } from '../../ui/page/Buttons'
import { Page, useHeader } from '../../ui/page/Page'
import { useOnce } from '../../ui/touch/useOnce'
import { askToDeleteThing, mayDelete } from '../../things/settings/deleteThing'
import { isMeariCamera } from '../../things/settings/kinds'
import { DeviceHelp } from './DeviceHelp'
import { hasPairingMode, MatterPairing } from './MatterPairing'

/** Loads what the rows of cameras show into `DeviceHelper`. */
async function loadCamera({ deviceid, template, protocol }: Thing): Promise<void> {
  const { ezVedioSerial: deviceSerial, ezToken: token, sn = '' } = protocol
  const { cameraType } = template
  // The effect below calls this for every thing, so those without a camera type have to end here,
  // before any request.
  if (!cameraType) return
  // A failure is logged and goes no further. The caller drops the promise with `void`, so without
  // this `catch` it would become an unhandled rejection.
  await DeviceHelper.getCameraSettingInfo(cameraType, { deviceid, deviceSerial, token, sn }).catch((error: Error) =>
    LogUtil.info('loadCamera ', deviceid, ' ', error?.message),
  )
}

/** Whether the page shows the section for what only this type of device has. */
const hasDeviceSection = ({ groupThing, template }: Thing): boolean =>
  !groupThing && !template.settingTemplate.hideDeviceSetting && !template.settingTemplate.hiddenAllDeviceSetting

/** All that can be set of a device or a group. Its rows come from the modules: see `things/settings/SettingItem.ts`. */
export default observer(function DeviceSettingScreen({ navigation, route }: ScreenProps<'DeviceSettingScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('SETTING'))
  // The function itself is passed, not its result, so React calls it for the first render only.
  const [items, setItems] = useState(getSettingItems)
  const { deviceid } = thing
  // The list of items doesn't depend on the thing, so it is loaded once for the page, even if the
  // device changes.
  useEffect(() => void loadSettingItems().then(setItems), [])
  useEffect(() => void loadCamera(thing), [deviceid]) // eslint-disable-line react-hooks/exhaustive-deps -- once for each device, not for each reload
  const [isAsking, remove] = useOnce(() => askToDeleteThing(thing, navigation))
  // Each group gets the full list, and its `section` says which part it stands for.
  const common = { items, thing, navigation }
  return (
    <Page>
      <SettingGroup {...common} section="basic" title="BASIC_INFO" />
      <SettingGroup {...common} section="shortCut" title="SHORT_CUT_SETTING" />
      {hasDeviceSection(thing) && <SettingGroup {...common} section="device" title="DEVICE_OWN_SETTING" />}
      <SettingGroup
        {...common}
        section="info"
        title={isMeariCamera(thing) ? 'MEAR_DEVICE_INFO' : 'THING_SETTING_DEVICE_INFO'}
      />
      {hasPairingMode(thing) && <MatterPairing thing={thing} />}
      {mayDelete(thing) && (
        <DangerButton
          name={I18n.t(thing.groupThing ? 'DELETE_GROUP' : 'DELETE_DEVICE')}
          busy={isAsking}
          onPress={remove}
        />
      )}
      {!thing.groupThing && <DeviceHelp thing={thing} navigation={navigation} />}
    </Page>
  )
})
