/*
 * Lets the user pick either, both or neither of two sides for the status light. Nothing is sent
 * from here: saving passes the two sides to the caller's saveCallback and goes back.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/** Chooses the sides on which the status light shines. */
export default function LightPositionScreen({ navigation, route }: ScreenProps<'LightPositionScreen'>) {
  const { effects, saveCallback } = route.params
  // A side counts as lit only while the status light as a whole is "on". With statusLight "off"
  // and statusLightTop 1, the page starts with that side unpicked.
  const isLit = (side: unknown) => effects.statusLight === 'on' && toNumber(side) === 1
  const [wasTop, wasBelow] = [isLit(effects.statusLightTop), isLit(effects.statusLightBelow)]
  const [isTop, setTop] = useState(wasTop)
  const [isBelow, setBelow] = useState(wasBelow)
  const save = () => {
    // The sides go back as 1 or 0, so picking just the first gives (1, 0).
    saveCallback(Number(isTop), Number(isBelow))
    navigation.goBack()
  }
  useHeader(navigation, I18n.t('W6_OUTPUT_INDICATOR'), I18n.t('SAVE'), save, isTop !== wasTop || isBelow !== wasBelow)
  return (
    <Page>
      <Group>
        <Row name={I18n.t('W6_SIDE_ONE')} several picked={isTop} onPress={() => setTop(!isTop)} />
        <Row name={I18n.t('W6_SIDE_TWO')} several picked={isBelow} onPress={() => setBelow(!isBelow)} />
      </Group>
    </Page>
  )
}
