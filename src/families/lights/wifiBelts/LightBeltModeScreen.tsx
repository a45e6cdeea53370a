/*
 * Shows a belt's modes in up to three groups and starts the one that the user presses. The
 * functions that list and start modes come with the route, so one page serves belts with different
 * modes. The mark follows the mode that was asked for, and otherwise the belt's observed state.
 */
import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDragSender } from '../../../things/kits/pacer/DragSender'
import { defaultPace } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { LevelSlider } from '../shared/LevelSlider'
import { SceneGrid } from '../shared/SceneGrid'
import { useAsked } from '../../../things/command/useAsked'
import { LIGHT_BELT_PROTOCOL } from './LIGHT_BELT_PROTOCOL'
import type { ModeEntry, ModeKind } from './modes'

export interface BeltModeParams {
  thing: Thing
  /** The mode when the page was opened; the LED strip's own state is newer. */
  initMode: number
  /** The modes of one kind: "normal", "rgb" or "diy". */
  getListData(kind: string): ModeEntry[]
  /** Starts a mode; true when the LED strip has accepted. */
  onChangeMode(mode: number): Promise<boolean>
}

const kinds: readonly ModeKind[] = ['normal', 'rgb', 'diy']

/** The slider for the speed of the running mode. */
const Speed = observer(function Speed({ belt, desc }: { belt: LIGHT_BELT_PROTOCOL; desc: string }) {
  const { thing } = belt
  // While the user drags, `drag.held` is shown instead of the reported speed, so an older report
  // can't pull the thumb back.
  const drag = useDragSender<number>({ thing, pace: defaultPace, toParams: (speed) => ({ speed }) })
  return (
    <Group note={desc}>
      <View style={modeStyles.use().inside}>
        <LevelSlider
          label="CHANGE_SPEED"
          value={drag.held ?? belt.speed}
          onChange={(next, isLast) => drag[isLast ? 'end' : 'move'](next)}
        />
      </View>
    </Group>
  )
})

/** All modes of a belt as animated pictures; the running one is marked. */
export default observer(function LightBeltModeScreen({ navigation, route }: ScreenProps<'LightBeltModeScreen'>) {
  const { thing: opened, initMode, getListData, onChangeMode } = route.params as BeltModeParams
  useHeader(navigation, I18n.t('MODEL'))
  // The state can be missing, hence `belt?.` below; the page then lists the modes without a speed
  // slider.
  const belt = stateOf(useCurrentThing(opened, navigation), LIGHT_BELT_PROTOCOL)
  const [asked, ask] = useAsked<number>() // one mark for all grids
  // A belt that is off marks nothing, even if its last mode was 5. The comparison with `false`
  // matters: without a state, `isOn` gives undefined, and the mark falls back to `initMode`.
  const running = asked ?? (belt?.isOn() === false ? undefined : (belt?.mode ?? initMode))
  const styles = modeStyles.use()
  return (
    <Page>
      {kinds.map((kind) => {
        const entries = getListData(kind)
        // Mode numbers don't repeat across the groups, so at most one group gets the slider. With
        // mode 4 running that is "diy"; mode 8 has a fixed speed and gets none.
        const edited = entries.find(({ mode, isEdit }) => isEdit && mode === running)
        // The belt without music has no "rgb" or "diy" modes, and a title without tiles would be
        // left.
        if (!entries.length) return null
        // The mode number becomes the tile's `key`, which is compared with `running` and comes
        // back in `onPress`.
        const tiles = entries.map(({ mode: key, title: name, colors, transition }) => ({
          key,
          name,
          colors,
          transition,
        }))
        return (
          <Fragment key={kind}>
            <Group title={I18n.t(`BELT_MODES_${kind}`)}>
              <View style={styles.grid}>
                <SceneGrid scenes={tiles} running={running} onPress={(mode) => void ask(mode, onChangeMode(mode))} />
              </View>
            </Group>
            {belt && edited && <Speed belt={belt} desc={edited.speedDesc!} />}
          </Fragment>
        )
      })}
    </Page>
  )
})

const modeStyles = createStyles(() => ({
  grid: { paddingVertical: HorizontalSize(28) },
  inside: { padding: HorizontalSize(28) },
}))
