import { onlyLast, defaultPace } from '../../../things/kits/pacer/Pacer'
import type { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { lightPage } from '../shared/lightPage'

interface LanLight extends PROTOCOL {
  /** Commands go out as Bluetooth advertisements. */
  readonly advertising: boolean
  getDimmableApi(): string
}

/** The page of lamps with one record for brightness and warmth, over Wi-Fi, Bluetooth and advertisements. */
export default lightPage<LanLight>((lamp) => ({
  path: lamp.getDimmableApi(),
  pace: lamp.advertising ? onlyLast : defaultPace,
}))
