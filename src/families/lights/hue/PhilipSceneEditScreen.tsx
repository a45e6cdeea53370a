/*
 * Turns a preset from the bridge's units into an RGB colour and a brightness in percent, lets the
 * user change both, and turns them back on saving. Edits stay in local state until the header's
 * save action runs. Saving first sends the preset to a lamp that is on, then stores it under the
 * key by which it was found in the lamp's presets, runs getSceneParam and closes the page.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { closePage } from '../../../ui/page/leaving'
import type { Params } from '../../../things/templates/template'
import { fromHsv, hexToRgb, rgb2Hsv, rgbToHex } from '../../../ui/colour/colour'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { LampInRoom } from '../shared/LampInRoom'
import { lamps } from '../shared/lamps'
import { LightChoice } from '../shared/LightChoice'
import { PHILIPS_HUE_RGB_LIGHT_PROTOCOL } from './PHILIPS_HUE_RGB_LIGHT_PROTOCOL'

export interface HueEditParams {
  thing: Thing
  /** The preset's name. */
  ltype: string
}

/** Reads a preset's colour and brightness from the bridge's units. */
function readPreset({ hue = 0, sat = 254, bri = 254 }: Params) {
  // Params that the preset lacks take the defaults, so an empty one reads as hue 0 with full
  // saturation at 100 %. Hue 21845 gives 120 degrees, and bri 127 gives 50 %. The lower limit
  // matters for bri 1, which would otherwise round from 0.39 to 0 %.
  return {
    color: hexToRgb(fromHsv({ h: (hue / 65535) * 360, s: sat / 254, v: 1 })),
    brightness: Math.max(1, Math.round((100 * bri) / 254)),
  }
}

/** Edits the colour and brightness of a light preset, which all Philips Hue lamps share. */
export default observer(function PhilipSceneEditScreen({ navigation, route }: ScreenProps<'PhilipSceneEditScreen'>) {
  const styles = editStyles.use()
  const { ltype } = route.params as HueEditParams
  const thing = useCurrentThing(route.params.thing, navigation)
  const lamp = stateOf(thing, PHILIPS_HUE_RGB_LIGHT_PROTOCOL)
  // Read once, on the first render, so presets that are reloaded meanwhile neither overwrite the
  // user's edits nor move the values they are compared with.
  const [first] = useState(() => readPreset(lamp?.presets[ltype] ?? {}))
  const [{ color, brightness }, setLight] = useState(first)
  // Colours are objects and are compared by identity. This works because the state starts with the
  // very object in first; a preset read again on each render would always count as changed.
  const isChanged = color !== first.color || brightness !== first.brightness
  const save = async () => {
    if (!lamp) return
    const { h, s } = rgb2Hsv(color)
    // The reverse of readPreset: 120 degrees become hue 21845, and a saturation of 0.5 becomes
    // 127. The v of the HSV colour is left out, because bri carries the brightness.
    const preset = { hue: Math.round((h / 360) * 65535), sat: Math.round(s * 254), bri: lamp.brToPhilipBri(brightness) }
    // A command without success ends the save before anything is stored, and the page stays open
    // with the edits. For a lamp that is off, the preset is stored without being sent.
    if (lamp.isOn() && !(await commandThing(thing, preset))) return // the bridge refuses colours for a lamp that is off
    await DataStorageUtils.save(ltype, preset)
    await lamp.getSceneParam()
    closePage(navigation)
  }
  useHeader(navigation, I18n.t('EDIT'), I18n.t('SAVE'), save, isChanged)
  // This has to come after the hooks, which React needs in the same order on every render. That is
  // why save checks the lamp for itself.
  if (!lamp) return null
  const shine = rgbToHex(color.r, color.g, color.b)
  return (
    <Page>
      <View style={styles.lamp}>
        <LampInRoom
          picture={thing.icon ?? lamps.bulb}
          getLight={() => ({ brightness, color: shine })}
          reach={HorizontalSize(560)}
        />
      </View>
      <Group>
        <View style={styles.card}>
          <LightChoice
            kinds={['color']}
            chosenLight={{ kind: 'color', brightness, color }}
            onChange={(next) => setLight({ brightness: next.brightness ?? brightness, color: next.color ?? color })}
          />
        </View>
      </Group>
    </Page>
  )
})

const editStyles = createStyles(() => ({
  lamp: { alignItems: 'center', paddingVertical: HorizontalSize(80) },
  card: { padding: HorizontalSize(28) },
}))
