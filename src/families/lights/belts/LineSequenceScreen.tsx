/*
 * Lets the user assign red, green and blue to the three colour wires of an LED strip. The order
 * starts as the one the belt reports; the first press replaces it with a local copy in `own`.
 * Wires are filled from the top, so `chosen` is always a prefix without gaps. After a successful
 * send the local copy is dropped and the page follows the belt again.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { toText } from '../../../core/util/outside'
import { I18n } from '../../../core/texts/I18n'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Swatch } from '../../../ui/colour/ShortcutPickers'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { useBelt } from './scenes/useBelt'

const lines = [
  { code: 'R', name: 'RGB_RED', color: '#D32F24' },
  { code: 'G', name: 'RGB_GREEN', color: '#198445' },
  { code: 'B', name: 'RGB_BLUE', color: '#2E62D9' },
] as const

/** Chooses the colour of each of the LED strip's wires, from "V+" down. */
export const LineSequenceScreen = observer(function LineSequenceScreen(props: ScreenProps) {
  const styles = lineStyles.use()
  const belt = useBelt(props)
  const [own, setOwn] = useState<readonly string[]>() // undefined until the user chooses: the page follows the belt
  // The stored order is one string, split into letters: "GRB" becomes G, R, B.
  const chosen = own ?? [...toText(belt?.lineSequence)]
  const isChanged = chosen.join('') !== toText(belt?.lineSequence)
  // Stays below the hooks, which must run in the same order on every render.
  if (!belt) return null
  /** The page stays open, so that the user can check the order on the belt. */
  const save = async () => {
    if (chosen.length < lines.length) return toast('LINE_SEQUENCE_MISSING')
    // If sending fails, `own` is kept, so the user's choice isn't lost.
    if (await sendSetting(belt.thing, belt.getLineSequence(chosen.map((code) => ({ chosen: code }))))) setOwn(undefined)
  }
  // A press keeps the wires above and clears those below: with R, G, B chosen, pressing B on the
  // second wire leaves R, B, and the third must be chosen again.
  const renderChoices = (place: number) => (
    <View style={styles.choices} accessibilityRole="radiogroup">
      {lines.map(({ code, name, color }) => {
        // A colour is free if all wires above are set and none of them uses it. With R and G
        // chosen, the second wire offers G and B, the third only B.
        const isFree = place <= chosen.length && !chosen.slice(0, place).includes(code)
        return (
          <View key={code} style={!isFree && styles.taken}>
            <Swatch
              color={color}
              name={I18n.t(name)}
              sign={code}
              on={chosen[place] === code}
              disabled={!isFree}
              onPress={() => setOwn([...chosen.slice(0, place), code])}
            />
          </View>
        )
      })}
    </View>
  )
  return (
    <Page
      navigation={props.navigation}
      title={I18n.t('LINE_SEQUENCE')}
      draft={{ isChanged, canSave: !chosen.length, save }}
    >
      <Group note={I18n.t('LINE_SEQUENCE_NOTE')}>
        <Row name={'V+\u200E'} />
        {lines.map((_, place) => (
          <Row key={place} name={I18n.t('LINE_NUMBER', { number: place + 1 })} control={renderChoices(place)} />
        ))}
      </Group>
    </Page>
  )
})

const lineStyles = createStyles(() => ({
  choices: { flexDirection: 'row', gap: HorizontalSize(8) },
  taken: { opacity: 0.35 },
}))
