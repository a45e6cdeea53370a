/*
 * Lets the user set the white, the colour or the scene that a timer's or scene's action gives the
 * bulb. The pages share one draft: the stored light is read from the operation on opening, changes
 * are laid over it, and the operation is written only on “Save”. After that the opener's `done` is
 * called and the page closes, so leaving by the back button changes nothing.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isSame } from '../../../things/changes/mergeEdits'
import { rgbToHex, temperatureColor } from '../../../ui/colour/colour'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { LampInRoom } from '../shared/LampInRoom'
import { lamps } from '../shared/lamps'
import type { ActionEdit } from '../shared/lightActions'
import { LightChoice, type ChosenLight } from '../shared/LightChoice'
import { readChosenLight, writeChosenLight } from '../shared/chosenLight'
import { sceneIcons } from '../shared/sceneIcons'
import { partnerScenes, plainForms } from './presets'

/** A draft of the action's light, and a function to change it. "Save" hands it back. */
function useActionLight(
  { navigation, route }: ScreenProps,
  title: string,
): [ChosenLight, (change: ChosenLight) => void] {
  const { operation, done } = route.params as ActionEdit
  // Read once, so that the comparison below keeps a fixed starting point.
  const [first] = useState(() => readChosenLight(operation, plainForms))
  const [touched, setTouched] = useState<ChosenLight>()
  const save = () => {
    // Passes only what the user has touched, not the whole draft.
    writeChosenLight(operation, touched ?? {}, plainForms)
    done()
    navigation.goBack()
  }
  // Touched values win: a stored brightness of 60 and a touched 61 give 61. Moved back to 60, the
  // draft counts as unchanged.
  const light = { ...first, ...touched }
  useHeader(navigation, title, I18n.t('SAVE'), save, !isSame(light, first))
  // Merges with earlier changes, so a new temperature doesn't undo a brightness set before it.
  return [light, (change) => setTouched((known) => ({ ...known, ...change }))]
}

/** Makes the page that sets the white or the colour of a timer's or scene's action. */
const lightPage = (kind: 'white' | 'color') =>
  function LightActionScreen(props: ScreenProps) {
    const styles = pageStyles.use()
    const [chosenLight, change] = useActionLight(
      props,
      I18n.t(kind === 'white' ? 'RGB_WHITE_LIGHT' : 'RGB_COLOURFUL_LIGHT'),
    )
    // These defaults only serve to draw the lamp; they don't enter the draft.
    const { brightness = 100, temperature = 50, color = { r: 255, g: 0, b: 0 } } = chosenLight
    const shine = kind === 'white' ? temperatureColor(temperature) : rgbToHex(color.r, color.g, color.b)
    return (
      <Page>
        <View style={styles.lamp}>
          <LampInRoom
            picture={lamps.bulb}
            getLight={() => ({ brightness, color: shine })}
            reach={HorizontalSize(520)}
          />
        </View>
        <Group note={I18n.t('PARTNER_ACTION_TIP')}>
          <View style={styles.card}>
            <LightChoice kinds={[kind]} chosenLight={{ ...chosenLight, kind }} onChange={change} />
          </View>
        </Group>
      </Page>
    )
  }
/**
 * Made once, when the module loads. A component made during rendering would be a new type each
 * time and lose its draft.
 */
export const WhiteLightTimerActionScreen = lightPage('white')
export const ColorLightTimerActionScreen = lightPage('color')

/** Chooses one of the bulb's scenes for a timer's or scene's action. */
export function LightSceneTimerActionScreen(props: ScreenProps) {
  const [chosenLight, change] = useActionLight(props, I18n.t('RGB_SCENARIO'))
  // Without a scene in the draft the first one, `brightCW`, is ticked.
  const chosen = chosenLight.scene ?? partnerScenes[0]!.key
  return (
    <Page>
      <Group>
        {partnerScenes.map(({ key, title, icon }) => (
          <Row
            key={key}
            name={I18n.t(title)}
            icon={icon && sceneIcons[icon]}
            picked={key === chosen}
            onPress={() => change({ kind: 'scene', scene: key })}
          />
        ))}
      </Group>
    </Page>
  )
}

const pageStyles = createStyles(() => ({
  lamp: { alignItems: 'center', paddingVertical: HorizontalSize(80) },
  card: { padding: HorizontalSize(28) },
}))
