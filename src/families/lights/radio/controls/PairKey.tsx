/*
 * Supplies the small keys at the top of a lamp's page. The pairing key gets both its look and its
 * action from `usePairing`, while the support keys send a named command directly and ignore its
 * result.
 */
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { SmallKey } from '../../../../things/kits/advertising/SmallKey'
import { Bluetooth, Lightbulb } from '../../../../ui/icons'
import type { LISTENING_LIGHT_PROTOCOL } from '../protocols/LISTENING_LIGHT_PROTOCOL'
import { sendCommand } from './sendCommand'
import { usePairing } from './usePairing'

/** Pairs the lamp with the home. */
export function PairKey({ lamp }: { lamp: LISTENING_LIGHT_PROTOCOL }) {
  // Has to stay above the return for groups, because React needs the same hooks in each render.
  const { isPairing, pair } = usePairing(lamp)
  // The empty view holds the first place in the page's top row; with nothing there,
  // `space-between` would move the corner element to the start.
  if (lamp.thing.groupThing) return <View /> // each lamp is paired on its own page
  // `pair` stays connected while pairing runs: calling it again ends the present wait and starts a
  // new one.
  const text = I18n.t(isPairing ? 'Pairing_Bluetooth_Light' : 'Pair_Bluetooth_Light')
  return <SmallKey icon={Bluetooth} text={text} isOn={isPairing} onPress={pair} />
}

/** Toggles the two small lights beside the main one. */
export const SupportKeys = ({ lamp }: { lamp: LISTENING_LIGHT_PROTOCOL }) => (
  <View style={keyStyles.use().keys}>
    {([1, 2] as const).map((number) => (
      <SmallKey
        key={number}
        icon={Lightbulb}
        text={I18n.t('SUPPORT_LIGHT', { number })}
        onPress={() => void sendCommand(lamp, `AUXILIARY_LIGHT${number}`)}
      />
    ))}
  </View>
)

const keyStyles = createStyles(() => ({
  keys: { flexDirection: 'row', gap: HorizontalSize(16) },
}))
