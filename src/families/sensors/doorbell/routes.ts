import type { Thing } from '../../../things/model/Thing'
import type { OptionKey } from './DoorbellUtils'
import type { DoNotDisturbSlot } from './DoNotDisturbTimeUtils'
import type { Accessory } from './protocol'

interface AccessoryParams {
  thing: Thing
  data: Accessory
  title?: string
}
declare module '../../../core/module' {
  interface Routes {
    /** Sets how the doorbell's host, the part in the house, rings for one of its accessories (a button or a sensor). */
    DoorbellHostMachineScreen: AccessoryParams
    /** Changes the name of an accessory. */
    EditAttachmentNameScreen: AccessoryParams
    DoorbellHostSettingOptionScreen: AccessoryParams & {
      key: OptionKey
      /** The index of the present choice. */
      value?: number
      /** Lets the host play a bell as it is chosen. */
      playBell?: { volumeForBell: number }
      callback(index: number | undefined): void
    }
    DoNotDisturbTimeSlotsScreen: { thing: Thing }
    EditDoNotDisturbTimeSlotsScreen: { thing: Thing; type: 'add' | 'edit'; slot?: DoNotDisturbSlot }
    /** Chooses what starts a scene: an accessory, or leaving or coming home. */
    DoorbellOperationScreen: {
      /** The accessory's type; 2 for leaving and coming home. */
      type: 0 | 1 | 2
      /** The accessory's key, or "awayFromHome". */
      key: string
      data?: boolean
      title?: string
      isAdd: boolean
      onSubmitData(key: string, value: boolean): void
      onRightComponentPress(): void
    }
  }
}
