import type { Params } from '../../../things/templates/template'
import { LastValues } from './LastValues'

interface SentLight {
  /** The kind of light, and each kind with its values. */
  light: Params
  /** The cloud's record of the lamp at that time. */
  cloud: string
}

/**
 * The last light that this phone has sent to a lamp by an advertisement. Neither lamp nor cloud report it, so it is stored
 * here, and counts until the cloud reports another state.
 */
export class LastSentLight {
  private readonly stored: LastValues<SentLight>
  private cloud: Params = {}
  /** The light that each advertisement sets. */
  private readonly lights = new WeakMap<object, Params>()

  constructor(
    deviceid: string,
    /** Shows this light instead of the cloud's, if the lamp is still reached by advertisements alone. */
    private readonly show: (light: Params) => void,
  ) {
    this.stored = new LastValues<SentLight>(`called_out_${deviceid}`)
  }
  /** The light in the cloud's record as a text, to notice when it changes. */
  private get cloudState(): string {
    const { ltype, white, color } = this.cloud
    return JSON.stringify([ltype, white, color])
  }
  /** Takes the cloud's record of the lamp, or a part of it, and shows the sent light if that is newer. */
  async readCloudRecord(record: Params): Promise<void> {
    this.cloud = { ...this.cloud, ...record }
    await this.stored.load()
    const { light, cloud } = this.stored.values
    if (light && cloud === this.cloudState) this.show(light)
  }
  /** Remembers which light an advertisement (`frame`) sets. The light is stored once the advertisement has been sent. */
  attach(light: Params, frame: Params): Params {
    this.lights.set(frame['advertiseData'], light)
    return frame
  }
  /**
   * The params to show after a command was sent. For an advertisement that is the light that it sets; others, such as those
   * for pairing, change nothing.
   */
  read(params: Params): Params {
    const frame = params['advertiseData']
    if (!frame) return params
    const light = this.lights.get(frame)
    if (!light) return {}
    const { light: before, cloud } = this.stored.values
    this.stored.save({ light: { ...(cloud === this.cloudState && before), ...light }, cloud: this.cloudState })
    return light
  }
}
