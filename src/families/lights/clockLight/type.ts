import { onOffTimers } from '../../../things/kits/timers'
import type { CustomTimerManager } from '../../../things/templates/template'
import { linkedPage } from '../linked/connecting'
import { lightType } from '../shared/lightType'
import { BleTimerManager } from './BleTimerManager'
import { BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL } from './BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL'

/** A bedside lamp with a clock, a mosquito repellent and timers of its own. */
export default lightType({
  uiid: 201,
  name: 'Clock light',
  lamp: 'bed',
  page: 'BluetoothTwoColorClockLightDetailScreen',
  pageProps: linkedPage,
  protocol: BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL,
  device: { requestPriority: { ble: 9, wifi: 29 } },
  timers: { ...onOffTimers, customTimerManager: () => BleTimerManager as CustomTimerManager },
})
