import type { ScreenNavigation } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { AutoControlEntry } from '../probeSwitch/entries'
import type { Action, AutoMode } from './AutoMode'

type Leave = (autoMode: AutoMode, navigation: ScreenNavigation) => unknown
/** An editor of one entry: its opener saves, and closes it when that has worked. */
interface EntryParams {
  thing: Thing
  /** Days of the week, 0 is Sunday. */
  days?: readonly number[]
  /** "any" is all day. */
  type?: string
  startAt?: string
  endAt?: string
  onSubmitAutoControl: Leave
  onPressDelete?: Leave
}

declare module '../../../core/module' {
  interface Routes {
    AutoModeScreen: { thing: Thing }
    ControlTypeScreen: {
      AutoMode: AutoMode
      thing: Thing
      temperatureSensorError: boolean
      humiditySensorError: boolean
    }
    TemperatureAndHumiditySwitchScreen: {
      name?: string
      AutoMode: AutoMode
      /** The upper limit; else the lower. */
      operateMoreType: boolean
      callBack(autoMode: AutoMode): void
      thing: Thing
      unit: 'c' | 'f'
    }
    AutoControlPeriodListScreen: { thing: Thing }
    EffectivePeriodListScreen: { thing: Thing }
    AutoModeScreenWithEffectiveTimeScreen: EntryParams & { tid?: string; actions?: Action }
    AutoControlListScreen: {
      thing: Thing
      /** Switches automatic control as a whole; true when the device has accepted. */
      onPressEnableAutoCtl(params: { autoControlEnabled: 0 | 1 }): Promise<boolean>
      /** The device keeps its times in UTC. */
      useUTCTime?: boolean
    }
    ConfigAutoControlScreen: EntryParams & { index?: number; edit?: boolean; actions?: AutoControlEntry }
    FinalStateOfRelayScreen: { AutoMode: AutoMode; thing: Thing }
    TempHumiPushScreen: { thing: Thing; name: string }
  }
}
