/*
 * Draws the page of a ceiling fan and turns its presses into radio commands. What it shows comes
 * from `useFanCommands`: a remembered state if the thing supports one, otherwise an empty state
 * and the gear last chosen here. Each press goes back through that hook, which sends first and
 * remembers the change only after sending succeeded. Which small keys and tiles appear depends on
 * what the thing supports.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { StorageKeys } from '../../../../core/storage/StorageKeys'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { useFresh } from '../../../../things/changes/useFresh'
import type { DetailBarEntry } from '../../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../../things/detail/DetailPage'
import { detailScreen } from '../../../../things/detail/detailScreen'
import { SmallKey } from '../../../../things/kits/advertising/SmallKey'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { Fan as FanIcon, Lightbulb, MoveVertical, Power, VolumeX } from '../../../../ui/icons'
import { Fan } from '../../airFan/Fan'
import { useSheet } from '../../../../things/kits/appliance/useSheet'
import { ModeTiles } from '../../../../things/kits/appliance/ModeTiles'
import { getDelayEntry } from '../delayEntry'
import { PairKey } from '../PairKey'
import { radioStyles } from '../radioStyles'
import { CEILING_FAN_PROTOCOL } from './CEILING_FAN_PROTOCOL'
import { findChosen, tiles } from './choices'
import { refreshFromCloud } from './fanRecord'
import { ItemSheet } from './ItemSheet'
import { LampSliders } from './LampSliders'
import { useFanCommands } from './useFanCommands'

/** How fast the blades in the picture turn in a gear, in turns per second. */
const getSpeed = (gear: number): number => (gear ? (3 + 2 * gear) / 5 : 0)

export default detailScreen(CEILING_FAN_PROTOCOL, function CeilingFan({ thing, navigation, protocol }) {
  const styles = radioStyles.use()
  const openSheet = useSheet()
  const { waiting, state, shownGear, isKnown, sendKey, choose, turnOff } = useFanCommands(thing, protocol)
  // The outer arrow is the initializer that React calls once, and the inner one is the value it
  // keeps. With a single arrow, React would call `refreshFromCloud` during the first render and
  // keep its result in place of the function. Kept this way, `refresh` is the same function in
  // every render.
  const [refresh] = useState(() => () => refreshFromCloud(thing))
  // Without a remembered state there is nothing to fetch, so the hook gets undefined.
  useFresh(isKnown ? refresh : undefined)
  const toEntry = (type: string, name: TextKey, source: typeof Power, press: () => unknown): DetailBarEntry => ({
    source,
    text: I18n.t(name),
    busy: waiting === type,
    onPress: () => void press(),
  })
  const { SWITCH, FAN_SWITCH_OFF, LIGHT_SWITCH, TIMER, SILENCE, WIND_DEFLECTOR, AUXILIARY_LIGHT_LAMP } = StorageKeys
  // Both "off" entries pass through `turnOff`, which remembers an explicit false and resets the
  // gear. The light passes no value, so its remembered switch flips. The timer key has no state
  // key, so sending it leaves the remembered state alone.
  const bar = [
    toEntry(SWITCH, 'TITLE_OFF', Power, () => turnOff(SWITCH, 'mainSwitch')),
    toEntry(FAN_SWITCH_OFF, 'FAN_OFF', FanIcon, () => turnOff(FAN_SWITCH_OFF, 'fanSwitch')),
    toEntry(LIGHT_SWITCH, 'LIGHT_ON_OFF', Lightbulb, () => sendKey(LIGHT_SWITCH, 'lightSwitch')),
    ...getDelayEntry(navigation, thing, () => void sendKey(TIMER)),
  ]
  // `as const` keeps each name a literal, as `I18n.t` needs. The type of a key is both its command
  // and the field of the state that it changes, hence `state[type]` and `sendKey(type, type)`
  // below.
  const smallKeys = [
    {
      type: AUXILIARY_LIGHT_LAMP,
      name: 'FAN_AUXILIARY_LIGHT',
      icon: Lightbulb,
      isThere: DeviceFunctionCreator.isSupportindAuxiliaryLightLamp(thing),
    },
    {
      type: WIND_DEFLECTOR,
      name: 'FAN_DEFLECTOR',
      icon: MoveVertical,
      isThere: DeviceFunctionCreator.isSupportWindDeflector(thing),
    },
  ] as const
  const shownTiles = tiles.filter(
    ({ stateKey }) => stateKey !== 'lightEffect' || DeviceFunctionCreator.isSupportLightEffect(thing),
  )
  // With an unknown state the fan is drawn as on, but its blades stand until a gear is chosen,
  // because gear 0 gives speed 0. Gear 4 gives (3 + 2 * 4) / 5 = 2.2 turns per second.
  return (
    <DetailPage
      isOn={Boolean(state.lightSwitch)}
      isLit
      top={
        <View style={styles.top}>
          <PairKey onPair={() => sendKey(StorageKeys.SEND_PAIR_CODE)} />
          <SmallKey
            icon={VolumeX}
            text={I18n.t('FAN_SILENCE')}
            isOn={state.silence}
            onPress={() => void sendKey(SILENCE, 'silence')}
          />
        </View>
      }
      hero={
        <Fan
          look="ceiling"
          isSmall
          isOn={!isKnown || Boolean(state.fanSwitch)}
          isLampOn={Boolean(state.lightSwitch)}
          speed={getSpeed(shownGear)}
        />
      }
      bar={bar}
    >
      <View style={styles.middle}>
        {smallKeys.map(
          ({ type, name, icon, isThere }) =>
            isThere && (
              <SmallKey
                key={type}
                icon={icon}
                text={I18n.t(name)}
                isOn={state[type]}
                onPress={() => void sendKey(type, type)}
              />
            ),
        )}
      </View>
      <LampSliders protocol={protocol} />
      <ModeTiles
        several
        tiles={shownTiles.map((tile) => {
          const chosen = findChosen(tile, state)
          const name = I18n.t(tile.name)
          // A tile is labelled with its chosen item, or with its own name if there is none. `isOn`
          // is undefined rather than false for a fan whose state is unknown, so that "not known"
          // stays distinct from "nothing chosen".
          return {
            name: chosen ? I18n.t(chosen.name) : name,
            opens: chosen ? `${name}, ${I18n.t(chosen.name)}` : name,
            icon: tile.icon,
            isOn: isKnown ? Boolean(chosen) : undefined,
            onPress: () =>
              openSheet(name, () => (
                <ItemSheet {...{ thing, tile, isKnown }} onChoose={(item) => choose(tile, item)} />
              )),
          }
        })}
      />
    </DetailPage>
  )
})
