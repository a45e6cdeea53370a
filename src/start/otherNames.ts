/*
 * Gives existing pages further screen names, so that a caller who uses one of these names gets the
 * page it leads to. The declaration adds the names to `Routes` for type checking, and `screens`
 * gives each one a loader made by `leadsTo`. Such a loader holds no code of its own: it finds the
 * target's loader in the registry when it is called and passes on its result. A new name therefore
 * needs an entry in both lists.
 */
import type { ComponentType } from 'react'
import type { Load, Module, Routes } from '../core/module'
import { getRoutes } from '../core/registry'

/**
 * Merges with the `Routes` interface of the core module. An entry such as
 * `Routes['RoomManageScreen']` borrows the target's params, so a change of these applies to the
 * further names too.
 */
declare module '../core/module' {
  interface Routes {
    SwitchHomeScreen: undefined
    /**
     * This name and the next two share one page. When a stack opens it, `route.name` holds the
     * name that was used, not `RoomManageScreen`.
     */
    RoomListManageScreen: Routes['RoomManageScreen']
    HomeCreateRoomManageScreen: Routes['RoomManageScreen']
    MoveDeviceScreen: Routes['RoomManageScreen']
    HomeProfileEditScreen: Routes['HomeEditScreen']
    ShareHomeSettingScreen: Routes['HomeChooseRoleScreen']
    ShareHomeInputScreen: Routes['ShareHomeScreen']
    ShareDevicesFinallyScreen: Routes['DevicesShareScreen']
    UserCenterSubFAQScreen: Routes['UserCenterFAQScreen']
    WebViewScreen: Routes['SystemBrowserScreen']
    /**
     * Declared without params of its own, rather than with those of `SystemNotifyScreen`, to which
     * it leads.
     */
    MessageItemDetailScreen: undefined
    OperateHistoryRecordByDeviceScreen: Routes['OperateHistoryRecordScreen']
    ExternalModelSelectScreen: Routes['PowerStatisticsChannelSelectScreen']
    M8NypqUnSelectWorkModeScreen: Routes['M8UnSelectWorkModeScreen']
    DIYPowerOnOffScreen: Routes['StartUpDiyScreen']
    DIYPowerOnOffScreen184: Routes['StartUpDiyScreen']
    BluetoothLightSceneScreen: Routes['QJBluetoothLightSceneScreen']
    AmmeterPowerStatisticsChannelSelectScreen: Routes['PowerStatisticsChannelSelectScreen']
    ChooseTempScreen: Routes['DeviceSettingScreen']
    SlowStartTimeScreen: Routes['DeviceSettingScreen']
    TemperatureAndHumCalibrateScreen: Routes['TemperatureCalibrateScreen']
    ShareInfoPairManagerScreen: Routes['ShareInfoManagerScreen']
    SelectCountryCodePairScreen: Routes['SelectCountryCodeScreen']
  }
}

/** Loads the page that has this name in the app. */
const leadsTo =
  (page: keyof Routes): Load<ComponentType<any>> =>
  () =>
    getRoutes().get(page)!()

/** Further names by which web pages, messages and plug-ins of the service open some pages. */
const otherNames: Module = {
  name: 'other names',
  screens: {
    SwitchHomeScreen: leadsTo('HomeManageScreen'),
    RoomListManageScreen: leadsTo('RoomManageScreen'),
    HomeCreateRoomManageScreen: leadsTo('RoomManageScreen'),
    MoveDeviceScreen: leadsTo('RoomManageScreen'),
    HomeProfileEditScreen: leadsTo('HomeEditScreen'),
    ShareHomeSettingScreen: leadsTo('HomeChooseRoleScreen'),
    ShareHomeInputScreen: leadsTo('ShareHomeScreen'),
    ShareDevicesFinallyScreen: leadsTo('DevicesShareScreen'),
    UserCenterSubFAQScreen: leadsTo('UserCenterFAQScreen'),
    WebViewScreen: leadsTo('SystemBrowserScreen'),
    MessageItemDetailScreen: leadsTo('SystemNotifyScreen'),
    OperateHistoryRecordByDeviceScreen: leadsTo('OperateHistoryRecordScreen'),
    ExternalModelSelectScreen: leadsTo('PowerStatisticsChannelSelectScreen'),
    M8NypqUnSelectWorkModeScreen: leadsTo('M8UnSelectWorkModeScreen'),
    DIYPowerOnOffScreen: leadsTo('StartUpDiyScreen'),
    DIYPowerOnOffScreen184: leadsTo('StartUpDiyScreen'),
    BluetoothLightSceneScreen: leadsTo('QJBluetoothLightSceneScreen'),
    AmmeterPowerStatisticsChannelSelectScreen: leadsTo('PowerStatisticsChannelSelectScreen'),
    ChooseTempScreen: leadsTo('DeviceSettingScreen'),
    SlowStartTimeScreen: leadsTo('DeviceSettingScreen'),
    TemperatureAndHumCalibrateScreen: leadsTo('TemperatureCalibrateScreen'),
    ShareInfoPairManagerScreen: leadsTo('ShareInfoManagerScreen'),
    SelectCountryCodePairScreen: leadsTo('SelectCountryCodeScreen'),
  },
}

/**
 * Opening `ChooseTempScreen`, for example, calls its loader, which gets the loader of
 * `DeviceSettingScreen` from the registry and calls that. The targets needn't be registered when
 * this module is evaluated, but they must be when a name is opened, as the lookup has no fallback.
 */
export default otherNames
