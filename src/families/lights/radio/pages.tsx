/*
 * Builds the detail pages for several kinds of lamps that are controlled without any feedback.
 * Each page creates one drag with `useLampDrag` and hands it to a shared layout, whose ring sends
 * the changes; other controls that set the light use that same drag, so they work on one held
 * change. Named commands take a separate path through `sendCommand`. Since no state comes back,
 * the pages choose their tab and their selected options from what was saved in `lamp.last`.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { useIsLow } from '../../../core/look/useIsLow'
import { I18n } from '../../../core/texts/I18n'
import { QXDeviceIcon } from '../../../things/cards/parts'
import { useAsked } from '../../../things/command/useAsked'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { RGBBox } from '../../../ui/colour/RGBBox'
import { Lightbulb, Palette, Sparkles, Sun } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import type { TabName } from '../shared/settings'
import { getLampTimers } from './controls/bar'
import { sendCommand } from './controls/sendCommand'
import { LightRing } from './controls/LightRing'
import { PairKey, SupportKeys } from './controls/PairKey'
import { type LampDrag, useLampDrag } from './controls/useLampDrag'
import {
  BLUETOOTH_LIGHT166_QJ_PROTOCOL,
  BLUETOOTH_LIGHT_QJ_PROTOCOL,
  toFullColor,
} from './protocols/BLUETOOTH_LIGHT166_QJ_PROTOCOL'
import { BLUETOOTH_LIGHT148_PROTOCOL } from './protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'
import { BLUETOOTH_WT_RGB_LIGHT_PROTOCOL } from './protocols/BLUETOOTH_WT_RGB_LIGHT_PROTOCOL'
import type { LISTENING_LIGHT_PROTOCOL } from './protocols/LISTENING_LIGHT_PROTOCOL'

/**
 * Extends `LampDrag` so that a page can spread the result of `useLampDrag` into it. The layout
 * collects `drag` and `set` as the rest of its props and passes them on to the ring untouched.
 */
interface ListeningLampPageProps extends LampDrag {
  lamp: LISTENING_LIGHT_PROTOCOL
  tab: TabName
  bar: readonly DetailBarEntry[]
  /** Shown beside the key "Pair". */
  corner?: ReactNode
  /** Between the top and the ring. */
  children?: ReactNode
}

/** The page of lamps that never report their state, so it doesn't show one. */
function ListeningLampPage({ lamp, tab, bar, corner, children, ...drag }: ListeningLampPageProps) {
  const styles = pageStyles.use()
  // On a low screen only the icon and the note are dropped. The view around them stays, because
  // its `flexGrow` takes up the free height and keeps the ring at the bottom.
  const isLow = useIsLow()
  return (
    <DetailPage isLit bar={bar}>
      <View style={styles.top}>
        <PairKey lamp={lamp} />
        {corner}
      </View>
      <View style={styles.middle}>
        {!isLow && (
          <>
            <QXDeviceIcon thing={lamp.thing} size={150} />
            <QXText role="note" style={styles.note}>
              {I18n.t('LAMP_ONLY_LISTENS')}
            </QXText>
          </>
        )}
      </View>
      {children}
      <LightRing {...{ lamp, tab }} {...drag} />
    </DetailPage>
  )
}

/** The open tab, at first that of the last chosen light, and a function that opens another one. */
function useTab(lamp: LISTENING_LIGHT_PROTOCOL): [TabName, (tab: TabName) => void] {
  // Stays undefined until the user opens a tab. Until then each render follows the last chosen
  // light; afterwards the user's choice wins for as long as the page is mounted.
  const [opened, open] = useState<TabName>()
  const { shining } = lamp.last.values // also while a mode runs
  // The saved value is looked up among the lamp's own kinds instead of being used directly, as it
  // can be missing or name something that isn't a tab here. Then the first kind opens, so
  // `lightKinds` must not be empty.
  return [opened ?? lamp.lightKinds.find((tab) => tab === shining) ?? lamp.lightKinds[0]!, open]
}

/**
 * Needs a text for each entry that `lightKinds` can contain, since the choices below look their
 * names up here.
 */
const kinds = { color: 'RGB_COLOURFUL_LIGHT', white: 'RGB_WHITE_LIGHT' } as const

/** The page of the oldest lamps. */
export const OldestLampPage = detailScreen(BLUETOOTH_WT_RGB_LIGHT_PROTOCOL, function OldestPage(props) {
  const { thing, navigation, protocol: lamp } = props
  const [tab, open] = useTab(lamp)
  // Called once per page: a second call would create a separate drag with its own held change.
  const drag = useLampDrag(lamp)
  return (
    <ListeningLampPage {...{ lamp, tab }} {...drag} bar={getLampTimers(navigation, thing)}>
      {lamp.lightKinds.length > 1 && (
        <ChoiceBar
          label={I18n.t('LIGHT_KIND')}
          value={tab}
          choices={lamp.lightKinds.map((value) => ({ value, text: I18n.t(kinds[value]) }))}
          onPress={open}
        />
      )}
    </ListeningLampPage>
  )
})

/** The colour as three numbers. The lamp only shows full colours, but the numbers stay as the user has set them. */
const ColorNumbers = observer(function ColorNumbers({
  lamp,
  drag,
  set,
}: LampDrag & { lamp: BLUETOOTH_LIGHT166_QJ_PROTOCOL }) {
  // During a change the box shows the exact colour being set, and otherwise the saved one. A held
  // value without a `box` also falls back to the saved colour. `set` gets two colours: `value` is
  // the full colour for the lamp, and `box` is the user's own, which `useLampDrag` saves as
  // `boxColor` once the sending has settled.
  return (
    <RGBBox
      value={drag.held?.box ?? lamp.boxColor}
      onChange={(box, isLast) => set({ tab: 'color', value: toFullColor(box), box }, isLast)}
    />
  )
})

/** The page of lamps with colour, white and presets. */
export const ColorLampPage = detailScreen(BLUETOOTH_LIGHT166_QJ_PROTOCOL, function ColorfulPage(props) {
  const { thing, navigation, protocol: lamp } = props
  // This tab decides three things together: what the ring controls, which bar entry is marked, and
  // whether the colour numbers are shown.
  const [tab, open] = useTab(lamp)
  const drag = useLampDrag(lamp)
  // The first two entries switch the tab on this page and therefore have `chosen`; the others open
  // something else. The timers at the end can be missing, for example for a group that isn't
  // online.
  const bar: DetailBarEntry[] = [
    {
      source: Lightbulb,
      text: I18n.t('RGB_WHITE_LIGHT'),
      chosen: tab === 'white',
      onPress: () => open('white'),
    },
    { source: Palette, text: I18n.t('RGB_COLOURFUL_LIGHT'), chosen: tab === 'color', onPress: () => open('color') },
    {
      source: Sparkles,
      text: I18n.t('Presets_Bluetooth_Light'),
      onPress: () => navigation.push('QJBluetoothLightSceneScreen', { thing }),
    },
    ...getLampTimers(navigation, thing),
  ]
  // With the white tab open `corner` is false, which React renders as nothing, so the colour
  // numbers are unmounted and not merely hidden.
  return (
    <ListeningLampPage
      {...{ lamp, tab, bar }}
      {...drag}
      corner={tab === 'color' && <ColorNumbers lamp={lamp} {...drag} />}
    />
  )
})

/** The colours of a plant light. */
export const getColorConfig = () => [
  { key: 'blue_red', text: I18n.t('MODE_A_B') },
  { key: 'blue', text: I18n.t('MODE_A') },
  { key: 'red', text: I18n.t('MODE_B') },
]
/** The numbers of channels that a plant light can use. */
export const getModeConfig = () => [
  { key: 'three', text: I18n.t('GANG_3') },
  { key: 'two', text: I18n.t('GANG_2') },
  { key: 'one', text: I18n.t('GANG_1') },
]

/** The page of plant lights. */
export const PlantLightPage = detailScreen(BLUETOOTH_LIGHT_QJ_PROTOCOL, function PlantPage(props) {
  const { thing, navigation, protocol: lamp } = props
  const drag = useLampDrag(lamp)
  // One asked name serves both choice bars, so the keys of the two configs must not overlap.
  const [asked, ask] = useAsked<string>()
  const chooseOption = async (kind: 'colors' | 'channels', name: string) => {
    // The choice is saved only after the command has succeeded, so a failure keeps the old
    // selection. In a group, sending stops at the first failure; the lamps before it have already
    // had their command by then.
    if (await sendCommand(lamp, name)) lamp.last.save({ [kind]: name })
  }
  // Each bar takes over the asked name only if it is one of its own keys. If 'red' was asked, the
  // colour bar shows 'red', while the channel bar finds no such key and keeps its saved value.
  const getChoiceProps = (kind: 'colors' | 'channels', config: { key: string; text: string }[]) => ({
    value: config.some(({ key }) => key === asked) ? asked : lamp.last.values[kind],
    choices: config.map(({ key, text }) => ({ value: key, text })),
    // `chooseOption` runs first, as an argument, so `ask` receives the promise of a command that
    // is already on its way.
    onPress: (name: string) => void ask(name, chooseOption(kind, name)),
  })
  // The tab is fixed to white, because this page has no tabs: the colours of a plant light are
  // chosen by named commands, not with the ring.
  return (
    <ListeningLampPage lamp={lamp} tab="white" {...drag} bar={getLampTimers(navigation, thing)}>
      <ChoiceBar label={I18n.t('SWEEPING_ROBOT_MODE_COLOR')} {...getChoiceProps('colors', getColorConfig())} />
      <ChoiceBar label={I18n.t('LAMP_CHANNELS')} {...getChoiceProps('channels', getModeConfig())} />
    </ListeningLampPage>
  )
})

/** The page of white lamps with two support lights. */
export const SupportLampPage = detailScreen(BLUETOOTH_LIGHT148_PROTOCOL, function SupportPage(props) {
  const { thing, navigation, protocol: lamp } = props
  const drag = useLampDrag(lamp)
  // Both entries push another screen and change nothing here, so they have no `chosen`.
  const bar: DetailBarEntry[] = [
    { source: Sun, text: I18n.t('MODEL'), onPress: () => navigation.push('Uiid148ModeDetailScreen', { thing }) },
    {
      source: Sparkles,
      text: I18n.t('Presets_Bluetooth_Light'),
      onPress: () => navigation.push('SelfDevSceneListScreen', { thing }),
    },
    ...getLampTimers(navigation, thing),
  ]
  // The support keys sit in the corner but bypass the drag: they toggle by command, and nothing
  // about them is saved here.
  return <ListeningLampPage {...{ lamp, bar }} tab="white" {...drag} corner={<SupportKeys lamp={lamp} />} />
})

/**
 * `top` may wrap, so a wide corner element moves below the pairing key instead of squeezing it.
 */
const pageStyles = createStyles(() => ({
  top: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    alignItems: 'flex-start',
    gap: HorizontalSize(16),
    paddingTop: HorizontalSize(20),
  },
  middle: { flexGrow: 1, justifyContent: 'center', alignItems: 'center', gap: HorizontalSize(20) },
  note: { maxWidth: HorizontalSize(480), textAlign: 'center' },
}))
