import { toNumber } from '../../../core/util/outside'
import { createCommand, type SmartThingsCommand, smartThingsError } from '../../../things/kits/smartThings'
import type { HasOwnErrors } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { fromHsv, hexToRgb, type Rgb, rgb2Hsv } from '../../../ui/colour/colour'
import type { LightState } from '../shared/LightState'
import type { TabName, Tabs } from '../shared/settings'
import { toKelvin, toTemperature } from './kelvin'

/** The range of white in kelvin. */
const kelvin = [2200, 6500] as const

/** Wraps a value like the partner's cloud does in its reports. */
const toReported = (given: unknown) => ({ value: given })

/** The state after each command. It is shown at once, because the partner's cloud reports it late. */
const outcomes: Record<string, (argument: any, command: string) => Params> = {
  switch: (_, command) => ({ switch: toReported(command) }),
  switchLevel: (level) => ({ level: toReported(level) }),
  colorControl: ({ hue, saturation }) => ({ hue: toReported(hue), saturation: toReported(saturation) }),
  colorTemperature: (temperature) => ({ colorTemperature: toReported(temperature) }),
}

/** A bulb whose commands and state are lists of capabilities. */
export class SMART_THINGS_BULB_PROTOCOL extends PROTOCOL implements LightState, HasOwnErrors {
  readonly ownErrors = smartThingsError

  /** Shows what a sent command changes before the partner's cloud reports it. */
  protected override updateParam(key: string, reported: any, params: Params): void {
    if (key !== 'commands') return super.updateParam(key, reported, params)
    for (const { capability, command, arguments: args } of reported as SmartThingsCommand[])
      this.params[capability] = { ...this.params[capability], ...outcomes[capability]?.(args[0], command) }
    const kinds = (reported as SmartThingsCommand[]).map(({ capability }) => capability)
    if (kinds.includes('colorTemperature')) this.params['shining'] = 'white'
    if (kinds.includes('colorControl')) this.params['shining'] = 'color'
  }
  /** Reads a reported value; a capability such as "colorControl" can have several attributes. */
  private read(capability: string, attribute: string): unknown {
    return this.params[capability]?.[attribute]?.value
  }

  get isReported(): boolean {
    return this.read('switch', 'switch') !== undefined
  }
  isOn(): boolean {
    return this.read('switch', 'switch') === 'on'
  }
  turnOn(): Params {
    return { commands: [createCommand('switch', 'on')] }
  }
  turnOff(): Params {
    return { commands: [createCommand('switch', 'off')] }
  }
  toggle(isOn: boolean): Params {
    return isOn ? this.turnOff() : this.turnOn()
  }

  /** Whether the bulb shows a colour or white. */
  get shownKind(): TabName {
    return this.params['shining'] ?? 'color'
  }
  getTabs(): Tabs {
    const brightness = toNumber(this.read('switchLevel', 'level'), 100)
    const hue = toNumber(this.read('colorControl', 'hue'))
    const saturation = toNumber(this.read('colorControl', 'saturation'), 100)
    const toParams =
      <V>(toCommand: (chosen: V) => SmartThingsCommand) =>
      (change: { brightness?: number; value?: V }): Params => ({
        commands: [
          ...(change.value === undefined ? [] : [toCommand(change.value)]),
          ...(change.brightness === undefined ? [] : [createCommand('switchLevel', 'setLevel', change.brightness)]),
        ],
      })
    return {
      color: {
        brightness,
        value: hexToRgb(fromHsv({ h: hue * 3.6, s: saturation / 100, v: 1 })),
        toParams: toParams((color: Rgb) => {
          const { h, s } = rgb2Hsv(color)
          return createCommand('colorControl', 'setColor', {
            hue: Math.round(h / 3.6),
            saturation: Math.round(s * 100),
          })
        }),
      },
      white: {
        brightness,
        value: toTemperature(toNumber(this.read('colorTemperature', 'colorTemperature'), 4000), kelvin),
        toParams: toParams((white: number) =>
          createCommand('colorTemperature', 'setColorTemperature', toKelvin(white, kelvin)),
        ),
      },
    }
  }
}
