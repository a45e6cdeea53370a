/*
 * Shows what the light and the fan do when power returns, and lets the user change each of them.
 * The rows read the setting from the protocol's state. A press opens a sheet, and the choice goes
 * through `powerOnOf`, which puts it into the whole list and sends that as `configure`.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import type { PowerOn } from '../../../../things/kits/channelSwitch/records'
import { paramsOf } from '../../../../things/changes/ofThing'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { stateOf } from '../../../../things/protocol/stateOf'
import type { Thing } from '../../../../things/model/Thing'
import { sendSetting } from '../../../../things/settings/sendSetting'
import { Fan, Lightbulb } from '../../../../ui/icons'
import { chooseInSheet } from '../../../../ui/lists/openSheet'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { FAN_LIGHT_PROTOCOL } from './protocol'

/**
 * The keys are the values that the device stores as `startup`; their order here is the order in
 * the sheet.
 */
const words: Record<string, TextKey> = { on: 'ON', off: 'OFF', stay: 'FAN_LIGHT_STAY' }
const parts = [
  { outlet: 0, name: 'fan_light', icon: Lightbulb },
  { outlet: 1, name: 'FAN', icon: Fan },
] as const

const findStartup = (configure: readonly PowerOn[], outlet: number): string | undefined =>
  configure.find((entry) => entry.outlet === outlet)?.startup

/**
 * The power-on setting as the device stores it. Light and fan are sent together; a part without a known setting is left
 * out.
 */
const powerOnOf = (thing: Thing) =>
  paramsOf<readonly PowerOn[]>(
    thing,
    ['configure'],
    (now) => {
      // Reads from the thing that is passed in, and gives an empty list if it has no such protocol
      // state.
      const configure = stateOf(now, FAN_LIGHT_PROTOCOL)?.powerOnOffParams ?? []
      return parts.flatMap(({ outlet }) => {
        const startup = findStartup(configure, outlet)
        return startup ? [{ startup, outlet }] : []
      })
    },
    (configure) => ({ configure }),
    { send: sendSetting },
  )

/** What light and fan do when they get power again. */
export default observer(function FanLightDevicePowerOnMainScreen(
  props: ScreenProps<'FanLightDevicePowerOnMainScreen'>,
) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('FAN_LIGHT_POWER_ON'))
  const protocol = stateOf(thing, FAN_LIGHT_PROTOCOL)
  if (!protocol) return null
  const chooseStartup = async (outlet: number, title: string) => {
    const startup = await chooseInSheet({
      title,
      choices: Object.entries(words).map(([id, name]) => ({ id, name: I18n.t(name) })),
      picked: findStartup(protocol.powerOnOffParams, outlet),
    })
    // The sheet was closed without a choice, so nothing is sent.
    if (!startup) return
    // Starts from the fresh list, as the other part may have changed while the sheet was open.
    // With light "on" and fan "off", choosing "stay" for the fan gives "on" for outlet 0 and
    // "stay" for outlet 1. The new entry is appended, so sorting restores the order of the
    // outlets.
    await powerOnOf(thing).change((fresh) =>
      [...fresh.filter((one) => one.outlet !== outlet), { startup, outlet }].sort((a, b) => a.outlet - b.outlet),
    )
  }
  return (
    <Page>
      <Group note={I18n.t('FAN_LIGHT_POWER_ON_NOTE')}>
        {parts.map(({ outlet, name, icon }) => (
          <Row
            key={outlet}
            name={I18n.t(name)}
            icon={icon}
            value={I18n.t(words[findStartup(protocol.powerOnOffParams, outlet) ?? ''] ?? 'unknow')}
            onPress={() => void chooseStartup(outlet, I18n.t(name))}
          />
        ))}
      </Group>
    </Page>
  )
})
