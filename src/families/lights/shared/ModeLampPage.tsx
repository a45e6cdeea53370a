/*
 * Builds the control page of a lamp that shows colour, white or scenes. The lamp's state is read
 * on each render and handed to `LightBody`, while the bar gets its timer entries and, for a lamp
 * that is on, the mode buttons. A press on white, colour or a scene tile ends in `playScene` with
 * params that the lamp itself makes, so the page holds no state of its own.
 */
import { I18n } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { UnreadablePage } from '../../../things/detail/UnreadablePage'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'
import { Lightbulb, Palette, Sparkles } from '../../../ui/icons'
import { BottomSheetDialog, type BottomSheetDialogProps } from '../../../ui/lists/BottomSheetDialog'
import { LightBody } from './LightBody'
import { isLightState } from './LightState'
import type { ModeLamp } from './ModeLamp'
import { playScene } from './playScene'
import { SceneGrid } from './SceneGrid'

/**
 * Tests only for `getTabs` and `toScene`; the other members of `ModeLamp` are taken on trust, so a
 * protocol with these two must have them all.
 */
const isModeLamp = (protocol: object): protocol is ModeLamp => isLightState(protocol) && 'toScene' in protocol

interface SceneDialogProps extends BottomSheetDialogProps {
  thing: Thing
  lamp: ModeLamp
}
/** The scenes of a lamp; the running one is marked. */
class SceneDialog extends BottomSheetDialog<SceneDialogProps> {
  override getContent() {
    const { thing, lamp } = this.props
    const start = (scene: number) => {
      // The sheet closes at once, without waiting for the command's promise.
      void playScene(thing, lamp.toScene(scene))
      this.close()
    }
    // While the lamp is off, no tile is marked, even if `runningScene` still has a number.
    const running = lamp.isOn() ? lamp.runningScene : undefined
    return <SceneGrid scenes={lamp.getScenes()} running={running} onPress={start} />
  }
}

/** The buttons for scenes, white and colour, which only a lamp that is on has. */
function getModeEntries(thing: Thing, lamp: ModeLamp): DetailBarEntry[] {
  if (!lamp.isOn()) return []
  const { white, color } = lamp.getTabs()
  // The tab is taken when the bar is built, but its `choose` runs only on a press. The assertions
  // need a lamp with both tabs, each with a `choose` command.
  const choose = (tab: typeof white | typeof color) => () => void playScene(thing, tab!.choose!(), true)
  return [
    {
      source: Sparkles,
      text: I18n.t('RGB_SCENARIO'),
      chosen: lamp.runningScene !== undefined,
      onPress: () => new SceneDialog({ title: I18n.t('RGB_SCENARIO'), thing, lamp }).open(),
    },
    { source: Lightbulb, text: I18n.t('RGB_WHITE_LIGHT'), chosen: lamp.shownKind === 'white', onPress: choose(white) },
    {
      source: Palette,
      text: I18n.t('RGB_COLOURFUL_LIGHT'),
      chosen: lamp.shownKind === 'color',
      onPress: choose(color),
    },
  ]
}

/** The page of a `ModeLamp`: the bar chooses colour, white or scenes, the page shows their controls. */
export default detailScreen(function ModeLampPage({ thing, navigation }) {
  const lamp = thing.protocol
  if (!isModeLamp(lamp)) return <UnreadablePage />
  const { shownKind, runningScene } = lamp
  // The body's own tabs are off because the bar switches the kind of light. Without a running
  // scene no key matches, so `note` is undefined.
  return (
    <LightBody
      isOn={lamp.isOn()}
      {...lamp.getTabs()}
      hasTabs={false}
      hidesWhileOff
      hasWheel
      shownKind={shownKind}
      light={lamp.sceneLight}
      note={lamp.getScenes().find(({ key }) => key === runningScene)?.name}
      pace={onlyLast}
      bar={[...getTimerEntries(navigation, thing), ...getModeEntries(thing, lamp)]}
    />
  )
})
