/*
 * Shows a heading with the sensor's armed state above two tiles that send `defense` as 1 or 0. The
 * heading follows `isArmed`, which the caller passes in, while the tiles depend on the request in
 * progress. A press therefore marks its tile as busy but doesn't change the heading; that waits
 * for a new `isArmed`.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import { PartTile } from '../../../things/detail/PartTile'
import { isStateCurrent } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { Shield, ShieldCheck } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'

/**
 * `defense` is both the value sent and the one compared with `asked`. Disarming is 0, so the
 * comparison has to be `===`: a test for truth would miss it.
 */
const cards = [
  { defense: 1, text: 'ARM', Icon: ShieldCheck },
  { defense: 0, text: 'DISARM', Icon: Shield },
] as const

/** Shows whether a sensor is armed, once that is known, with two buttons that arm and disarm it. */
export const ArmCards = observer(function ArmCards({ thing, isArmed }: { thing: Thing; isArmed: boolean | undefined }) {
  const styles = cardStyles.use()
  const { textColor } = getThemeColor(useQXColorScheme())
  const [asked, ask] = useAsked<number>()
  // While `isArmed` is undefined the heading is left out, but both tiles stay usable. The
  // highlight needs a current state too: an outdated "armed" keeps its words and loses its colour.
  return (
    <View>
      {isArmed !== undefined && (
        <QXText role="heading" style={[styles.state, isArmed && isStateCurrent(thing) && styles.armed]}>
          {I18n.t(isArmed ? 'ARMED' : 'DISARMED')}
        </QXText>
      )}
      <View style={styles.cards}>
        {cards.map(({ defense, text, Icon }) => (
          <PartTile
            key={text}
            name={I18n.t(text)}
            picture={<Icon size={HorizontalSize(48)} color={textColor} />}
            busy={asked === defense}
            onPress={() => void ask(defense, commandThing(thing, { defense }))}
          />
        ))}
      </View>
    </View>
  )
})

const cardStyles = createStyles((colors) => ({
  state: { marginBottom: HorizontalSize(20), textAlign: 'center' },
  armed: { color: colors.highLightTextColor },
  cards: { flexDirection: 'row', gap: HorizontalSize(20) },
}))
