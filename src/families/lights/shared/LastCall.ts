import type { Params } from '../../../things/templates/template'
import { LastValues } from './LastValues'

interface Call {
  /** The kind of light, and each kind with its values. */
  light: Params
  /** What the cloud said of the lamp then. */
  cloud: string
}

/**
 * The light that this phone has called out to a lamp which never answers. It outlasts the app, as the cloud has heard nothing
 * of it, and counts until the cloud says something new.
 */
export class LastCall {
  private readonly kept: LastValues<Call>
  private cloud: Params = {}
  /** By the frame that asks for it. */
  private readonly lights = new WeakMap<object, Params>()

  constructor(
    deviceid: string,
    /** Lays the light over what the cloud said, if the lamp still only hears. */
    private readonly show: (light: Params) => void,
  ) {
    this.kept = new LastValues<Call>(`called_out_${deviceid}`)
  }
  private get said(): string {
    const { ltype, white, color } = this.cloud
    return JSON.stringify([ltype, white, color])
  }
  /** Takes the cloud's record, or a part of it. */
  async follow(record: Params): Promise<void> {
    this.cloud = { ...this.cloud, ...record }
    await this.kept.load()
    const { light, cloud } = this.kept.values
    if (light && cloud === this.said) this.show(light)
  }
  /** The frame that asks for this light. Until it is out, the lamp is as it was. */
  call(light: Params, frame: Params): Params {
    this.lights.set(frame['advertiseData'], light)
    return frame
  }
  /** What a lamp has been told, in its own words. The light of a frame counts from now on; others, such as keys, say none. */
  read(params: Params): Params {
    const frame = params['advertiseData']
    if (!frame) return params
    const light = this.lights.get(frame)
    if (!light) return {}
    const { light: before, cloud } = this.kept.values
    this.kept.keep({ light: { ...(cloud === this.said && before), ...light }, cloud: this.said })
    return light
  }
}
