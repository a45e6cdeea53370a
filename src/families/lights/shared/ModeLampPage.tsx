import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { UnreadablePage } from '../../../things/detail/UnreadablePage'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { temperatureColor } from '../../../ui/colour/colour'
import { Swatch } from '../../../ui/colour/ShortcutPickers'
import { Lightbulb, Palette, Sparkles } from '../../../ui/icons'
import { BottomSheetDialog, type BottomSheetDialogProps } from '../../../ui/lists/BottomSheetDialog'
import { QXText } from '../../../ui/text/QXText'
import { LightBody } from './LightBody'
import { isLightState } from './LightState'
import { type ModeLamp, whiteShades, whiteTypes } from './ModeLamp'
import { SceneGrid } from './SceneGrid'

const isModeLamp = (protocol: object): protocol is ModeLamp => isLightState(protocol) && 'toWhiteType' in protocol

const whites = [
  { type: whiteTypes.TYPE_COLD, text: 'COLD_WARM_LED_COLD_LIGHT' },
  { type: whiteTypes.TYPE_MIDDLE, text: 'COLD_WARM_LED_MIDDLE_LIGHT' },
  { type: whiteTypes.TYPE_WARM, text: 'COLD_WARM_LED_WARM_LIGHT' },
] as const

interface WhitesProps {
  type: number
  onPress(type: number): void
}
/** The three whites of a lamp that knows no others. */
export function ThreeWhites({ type, onPress }: WhitesProps) {
  const styles = pageStyles.use()
  return (
    <View accessibilityRole="radiogroup" style={styles.whites}>
      {whites.map((white) => (
        <View key={white.type} style={styles.white}>
          <Swatch
            size={112}
            color={temperatureColor(whiteShades[white.type]!)}
            name={I18n.t(white.text)}
            on={white.type === type}
            onPress={() => onPress(white.type)}
          />
          <QXText role="small">{I18n.t(white.text)}</QXText>
        </View>
      ))}
    </View>
  )
}

interface SceneDialogProps extends BottomSheetDialogProps {
  lamp: ModeLamp
  onPressItem(params: Params): void
}
/** The scenes of a lamp. The one that runs is marked, also when it changes from elsewhere. */
class SceneDialog extends BottomSheetDialog<SceneDialogProps> {
  override getContent() {
    const { lamp, onPressItem } = this.props
    const start = (scene: number) => {
      onPressItem(lamp.toScene(scene))
      this.close()
    }
    return <SceneGrid scenes={lamp.getScenes()} running={lamp.runningScene} onPress={start} />
  }
}

function getModeEntries(thing: Thing, lamp: ModeLamp): DetailBarEntry[] {
  if (!lamp.isOn()) return []
  const { white, color } = lamp.getTabs()
  const send = (params: Params) => void commandThing(thing, params)
  const choose = (tab: typeof white | typeof color) => () => send(tab!.choose!())
  return [
    {
      source: Sparkles,
      text: I18n.t('RGB_SCENARIO'),
      chosen: lamp.runningScene !== undefined,
      onPress: () => new SceneDialog({ title: I18n.t('RGB_SCENARIO'), lamp, onPressItem: send }).open(),
    },
    { source: Lightbulb, text: I18n.t('RGB_WHITE_LIGHT'), chosen: lamp.shining === 'white', onPress: choose(white) },
    { source: Palette, text: I18n.t('RGB_COLOURFUL_LIGHT'), chosen: lamp.shining === 'color', onPress: choose(color) },
  ]
}

/** The page of such a lamp: the bar chooses the way, and the page has what belongs to it. */
export default detailScreen(function ModeLampPage({ thing, navigation }) {
  const lamp = thing.protocol
  if (!isModeLamp(lamp)) return <UnreadablePage />
  const { shining, runningScene } = lamp
  return (
    <LightBody
      isOn={lamp.isOn()}
      {...lamp.getTabs()}
      hasTabs={false}
      hasWheel
      shining={shining}
      light={lamp.sceneLight}
      note={lamp.getScenes().find(({ key }) => key === runningScene)?.name}
      pace={onlyLast}
      bar={[...getTimerEntries(navigation, thing), ...getModeEntries(thing, lamp)]}
      top={
        shining === 'white' && (
          <ThreeWhites
            type={lamp.getColdWarmType()}
            onPress={(type) => void commandThing(thing, lamp.toWhiteType(type))}
          />
        )
      }
    />
  )
})

const pageStyles = createStyles(() => ({
  whites: { flexDirection: 'row', justifyContent: 'space-evenly', paddingBottom: HorizontalSize(12) },
  white: { alignItems: 'center', gap: HorizontalSize(12) },
}))
