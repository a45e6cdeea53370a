import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import { PartTile } from '../../../things/detail/PartTile'
import type { Thing } from '../../../things/model/Thing'
import { Shield, ShieldCheck } from '../../../ui/icons'

const cards = [
  { defense: 1, text: 'ARM', Icon: ShieldCheck },
  { defense: 0, text: 'DISARM', Icon: Shield },
] as const

/** Whether movement raises an alarm; the card that holds is filled. */
export const ArmCards = observer(function ArmCards({ thing, isArmed }: { thing: Thing; isArmed: boolean }) {
  const styles = cardStyles.use()
  const { highLightTextColor, descColor } = getThemeColor(useQXColorScheme())
  const [asked, ask] = useAsked<number>()
  const last = asked ?? Number(isArmed)
  return (
    <View style={styles.cards}>
      {cards.map(({ defense, text, Icon }) => {
        const holds = isArmed === Boolean(defense)
        return (
          <PartTile
            key={text}
            name={I18n.t(text)}
            picture={<Icon size={HorizontalSize(48)} color={holds ? highLightTextColor : descColor} />}
            isOn={holds}
            busy={asked === defense}
            onPress={() => void (defense === last || ask(defense, commandThing(thing, { defense })))}
          />
        )
      })}
    </View>
  )
})

const cardStyles = createStyles(() => ({ cards: { flexDirection: 'row', gap: HorizontalSize(20) } }))
