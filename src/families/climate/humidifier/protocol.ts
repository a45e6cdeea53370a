import { getTheParam, sendParams } from '../../../connectivity/operator/OperatorUtils'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { readNoticed } from '../../../things/kits/readings/states'
import type { Switched } from '../../../things/protocol/abilities'
import { PROTOCOL, type UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** The values with which a scene's condition can compare. */
export const RANGE_MIN_VALUE: Record<string, number> = { temperature: 0, humidity: 20 }
export const RANGE_MAX_VALUE: Record<string, number> = { temperature: 50, humidity: 90 }

/** Creates a command. Each one also sets the only mode that the app supports. */
const createCommand = (params: Params): Params => ({ mode: 'normal', ...params })

/** A humidifier. All of its state is in the thing's params. The app turns it off when its tank is empty. */
export class HUMIDIFIER_PROTOCOL extends PROTOCOL implements Switched {
  private isStopping = false

  override updateParams(params: Params, source?: UpdateSource | false): void {
    const { water } = this.params
    super.updateParams(params, source)
    const isNews = 'water' in params && !this.fromServer && (params['water'] !== water || this.isOn())
    if (isNews && this.hasWater() === false) void this.turnOffOnce()
  }
  /** Handles a param that all devices report. It returns false, so that the param is stored as well. */
  override handleCommon(key: string, value: any): boolean {
    super.handleCommon(key, value)
    return false
  }
  /** Turns the empty humidifier off, unless this command is already on its way. */
  private async turnOffOnce(): Promise<void> {
    if (this.isStopping) return
    this.isStopping = true
    await sendParams(this.thing, this.turnOff()).catch((error: unknown) =>
      LogUtil.warn('humidifier ', this.thing.deviceid, ' ', nameFailure(error)),
    )
    this.isStopping = false
  }

  /** Undefined until the device has reported it. */
  hasWater(): boolean | undefined {
    return readNoticed(this.params['water'])
  }
  get isReported(): boolean {
    return this.params['switch'] !== undefined
  }
  isOn(): boolean {
    return getTheParam<string>(this.thing, 'switch', 'off') === 'on'
  }
  turnOn(): Params {
    return createCommand({ switch: 'on' })
  }
  turnOff(): Params {
    return createCommand({ switch: 'off' })
  }
  toggle(isOn = this.isOn()): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }
  /** Turns the humidifier on in a gear. */
  _gear(state: number): Params {
    return createCommand({ switch: 'on', state })
  }
  getMinValue(key: string): number | undefined {
    return RANGE_MIN_VALUE[key]
  }
  getMaxValue(key: string): number | undefined {
    return RANGE_MAX_VALUE[key]
  }
}
