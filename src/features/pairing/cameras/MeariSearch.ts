/*
 * Gathers camera reports into one observable list, which the page for choosing them shows. Reports
 * arrive as native events or through a direct call of `onFound`. The first accepted camera stops
 * the countdown and calls `onFirst`; later ones only extend the list.
 */
import { observableRef, runInAction } from 'mobx'
import { ThirdPartyDeviceManager } from '../../../connectivity/partners/ThirdPartyDeviceManager'
import type { MeariCamera } from '../../../native/cameras'
import { onNativeEvent } from '../../../native/events'
import type { PairRun } from '../run/PairRun'

export const getCameraName = (camera: MeariCamera): string =>
  camera.deviceName || ThirdPartyDeviceManager.doMeariJointParams(camera).partnerDevice[0]!.miruiDeviceName

/** Collects the cameras that a partner's software finds, until the run ends. */
export class MeariSearch {
  @observableRef accessor cameras: readonly MeariCamera[] = []

  constructor(
    readonly run: PairRun,
    private readonly onFirst: () => void,
  ) {
    run.onEnd(onNativeEvent('onMeariSearchResult', this.onFound))
  }
  /**
   * An arrow function, so it keeps `this` when handed over as a listener. It takes one camera or a
   * list, and drops entries without `sn` and those already collected.
   */
  readonly onFound = (found: unknown): void => {
    const fresh = ([found].flat() as (MeariCamera | undefined)[]).filter(
      (camera): camera is MeariCamera => Boolean(camera?.sn) && !this.cameras.some(({ sn }) => sn === camera!.sn),
    )
    if (!fresh.length || this.run.isOver) return
    const isFirst = !this.cameras.length
    runInAction(() => (this.cameras = [...this.cameras, ...fresh]))
    if (!isFirst) return
    this.run.stopCountdown() // from now on the user takes the time
    this.onFirst()
  }
}
