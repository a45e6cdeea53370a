import { action, autorun, computed, isAction, observable, observableRef } from 'mobx'
import { expect, test } from 'vitest'

class Lamp {
  readonly level = 1
  @observable accessor brightness = this.level + 1
  @observableRef protected accessor scenes: readonly string[] = [
    'reading',
    'film', // over several lines
  ]
  @observable accessor hue: number | undefined
  @computed get sign(): string {
    return `${this.brightness} ${this.scenes.length} ${this.hue}`
  }
  @action turn(brightness: number): this {
    this.brightness = brightness
    return this
  }
  @action dim = (): void => void this.brightness--
}
class NightLamp extends Lamp {
  @observable override accessor brightness = 10
  override turn(brightness: number): this {
    return super.turn(brightness / 2)
  }
}
const withTimer = <Base extends new (...options: any[]) => Lamp>(Parent: Base) =>
  class extends Parent {
    @observable accessor minutes = this.brightness
  }

test('decorated classes are observable, set their fields in order, and can be extended', () => {
  const lamp = new Lamp()
  const signs: string[] = []
  const stop = autorun(() => signs.push(lamp.sign))
  lamp.turn(5).dim()
  lamp.hue = 120
  stop()
  expect(signs).toEqual(['2 2 undefined', '5 2 undefined', '4 2 undefined', '4 2 120'])
  expect([isAction(lamp.turn), isAction(lamp.dim), Object.keys(lamp)]).toEqual([true, true, ['level', 'dim']])

  const [night, other] = [new (withTimer(NightLamp))(), new (withTimer(Lamp))()]
  expect([night.minutes, night.turn(8).brightness, other.minutes, new NightLamp().brightness]).toEqual([10, 4, 2, 10])
})
