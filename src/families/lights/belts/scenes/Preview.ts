import { toJS } from 'mobx'
import { OperatorUtils } from '../../../../connectivity/operator/OperatorUtils'
import { isExpected } from '../../../../core/util/isExpected'
import { isSame } from '../../../../things/changes/mergeEdits'
import { Pacer } from '../../../../things/kits/pacer/Pacer'
import type { Params } from '../../../../things/templates/template'
import { getPace } from '../../linked/getPace'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'

/**
 * Plays a scene on the LED strip (“belt”) while the user edits it. Afterwards the belt returns to its former light,
 * unless the scene was saved. Failures aren't shown: the preview is optional.
 */
export class Preview {
  /** The command that restores the belt's former light. */
  private readonly before: Params
  /** The last command of the preview; undefined if the belt needs no reset. */
  private last: Params | undefined
  /** Whether the belt was on after the last preview was sent. */
  private wasOn = false
  private sending: Promise<unknown> = Promise.resolve()
  private isOver = false
  /** When the user has last changed the scene. */
  private playedAt = 0
  private readonly pacer: Pacer<Params>

  constructor(private readonly belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL) {
    this.before = belt.getLightNow()
    this.pacer = new Pacer<Params>({
      pace: getPace(belt.thing),
      distance: (from, to) => (isSame(from, to) ? 0 : Infinity),
      send: (next) => this.send(next),
    })
  }
  /** Plays a scene on the belt, unless the preview has ended or the phone has slept. */
  private async send(next: Params): Promise<boolean> {
    if (this.isOver || !isExpected(this.playedAt)) return true
    this.last = { ...next, mode: beltModes.own }
    const answer = OperatorUtils.handle(this.belt.thing, this.last)
    this.sending = answer.catch(() => undefined)
    const { error } = await answer
    this.wasOn = this.belt.isOn()
    return error === 0
  }
  /** Plays the scene as the user has changed it; `isLast`: no slider is being moved. */
  play(scene: Params, isLast: boolean): void {
    this.playedAt = Date.now()
    this.pacer[isLast ? 'end' : 'move'](scene)
  }
  /** The scene was saved: the belt goes on playing it. */
  keepPlaying(): void {
    this.last = undefined
  }

  /** Whether the belt still shows the preview. If another phone has changed the belt, it isn't reset. */
  private get isShown(): boolean {
    const { mode, params } = this.belt
    const keys = ['diyMode', 'diyRGB'] as const
    const isAlike = mode === beltModes.own && this.belt.isOn() === this.wasOn
    return isAlike && keys.every((key) => isSame(toJS(params[key]), this.last?.[key]))
  }
  /** Ends the preview and restores the belt's former light. */
  async end(): Promise<void> {
    this.isOver = true
    const leftAt = Date.now()
    await this.sending
    if (!isExpected(leftAt)) return // after a sleep the phone doesn't know whether the belt is still on
    const off = !this.belt.isOn() && { switch: 'off' } // another phone may have turned the belt off meanwhile
    if (this.last && this.isShown) await OperatorUtils.handle(this.belt.thing, { ...this.before, ...off })
  }
}
