/*
 * Holds the setting pages for the kind of curtain, its saved positions, a door's key lock and the
 * remotes of a door's receiver. Most take the thing from the route through `useCurrentThing` and
 * send a change at once, either as a setting or, for the kind of curtain, as a tag. The positions
 * differ: they are collected in a draft that is handed to `Page`.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { tagOf } from '../../../things/changes/ofThing'
import { useDraft } from '../../../things/changes/Draft'
import { clearRemotesScreen } from '../../../things/kits/advertising/clearRemotesScreen'
import { motorOf } from '../../../things/kits/motor/drive'
import { MotorPositionSlider } from '../../../things/kits/motor/MotorPositionSlider'
import { curtainKinds, moving } from '../../../things/kits/motor/moving'
import { describePlace } from '../../../things/kits/motor/place'
import { presetKeys, presetsOf, readPreset } from '../../../things/kits/motor/PresetRow'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { Steps } from '../../../ui/page/Steps'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ROLLING_DOOR_REMOTE_PROTOCOL } from '../doorRemote/protocol'

/** Chooses the kind of curtain, which decides how it is drawn. */
export const CurtainTypeSettingScreen = observer(function CurtainTypeSettingScreen(
  props: ScreenProps<'CurtainTypeSettingScreen'>,
) {
  const { navigation, route } = props
  const styles = settingStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const kind = tagOf(thing, 'curtainType', (raw) => toNumber(raw))
  // The kind whose change is still under way, or undefined when there is none.
  const [asked, ask] = useState<number>()
  const chooseKind = async (type: number) => {
    // Tapping the kind that is already known closes the page without a change.
    if (type === kind.getKnown()) return closePage(navigation)
    ask(type)
    const isDone = await kind.change(() => type)
    // Cleared after success and failure alike, so that a failed change makes the mark fall back to
    // the known kind. The page then stays open for another try.
    ask(undefined)
    if (isDone) closePage(navigation)
  }
  return (
    <Page navigation={navigation} title={I18n.t('CURTAIN_TYPE')}>
      <View accessibilityRole="radiogroup" style={styles.kinds}>
        {curtainKinds.map((name, index) => {
          // The capital letter matters: JSX takes a lowercase tag for a built-in element, not for
          // a variable.
          const Picture = moving[name]
          // Kinds count from 1, the array from 0. If kind 1 is known and the third picture is
          // tapped, `asked` is 3 and the picture at index 2 is marked at once; should the change
          // fail, the mark returns to index 0.
          const isPicked = (asked ?? kind.getKnown()) === index + 1
          const text = I18n.t(`CURTAIN_KIND_${name}`)
          return (
            <QXTouchableOpacity
              key={name}
              accessibilityRole="radio"
              accessibilityLabel={text}
              aria-checked={isPicked}
              style={[styles.kind, isPicked && styles.picked]}
              onPress={() => void chooseKind(index + 1)}
            >
              <Picture size={HorizontalSize(130)} on closed={55} />
              <QXText role="value" numberOfLines={2} style={styles.centred}>
                {text}
              </QXText>
            </QXTouchableOpacity>
          )
        })}
      </View>
    </Page>
  )
})

/** Sets the saved positions of the curtain's page without moving the curtain. */
export const PercentSettingScreen = observer(function PercentSettingScreen(props: ScreenProps<'PercentSettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // Starts from the thing's saved positions. The sliders edit only this draft, both while they
  // move and when they are released, each under its own preset key.
  const draft = useDraft(() => presetsOf(thing))
  const isForward = motorOf(thing)?.isForward()
  return (
    <Page navigation={navigation} title={I18n.t('MOTOR_PRESETS')} draft={draft}>
      {presetKeys.map((key) => {
        // Read from the draft, not from the thing, so that the text and the slider follow an edit
        // before it is saved.
        const place = readPreset(draft.value, key)
        const name = I18n.t('MOTOR_PRESET', { number: key })
        // Only undefined counts as empty. A plain truth test would also call a position of 0
        // empty.
        const text = place === undefined ? I18n.t('MOTOR_PRESET_EMPTY') : describePlace(place, isForward)
        return (
          <Group key={key}>
            <Row name={name} value={text} />
            <View style={{ padding: HorizontalSize(30) }}>
              <MotorPositionSlider
                label={`${name}, ${text}`}
                value={place}
                isForward={isForward}
                onSliderChange={(value) => draft.edit({ [key]: value })}
                onSliderConfirm={(value) => draft.edit({ [key]: value })}
              />
            </View>
          </Group>
        )
      })}
    </Page>
  )
})

/** Locks the door's own keys. */
export const RollingDoorMotorFunctionScreen = observer(function RollingDoorMotorFunctionScreen(
  props: ScreenProps<'RollingDoorMotorFunctionScreen'>,
) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // The lock is sent as 1 or 0, and the row below reads it as on only when the param equals 1.
  const toggleChildLock = (isOn: boolean) => sendSetting(thing, { child: isOn ? 1 : 0 }, quietOptions)
  return (
    <Page navigation={navigation} title={I18n.t('DOOR_MOTOR')}>
      <Group note={I18n.t('DOOR_CHILD_LOCK_NOTE')}>
        <Row name={I18n.t('DOOR_CHILD_LOCK')} on={toNumber(thing.params['child']) === 1} onToggle={toggleChildLock} />
      </Group>
    </Page>
  )
})

/**
 * First arguments of the receiver's `advanced` command: 5 for the pairing page, 6 for the page
 * that clears the remotes.
 */
const [learnRemote, forgetRemotes] = [5, 6]

/** Makes a receiver learn the next remote that is pressed. */
export const BleRemoteDevicePairScreen = observer(function BleRemoteDevicePairScreen(
  props: ScreenProps<'BleRemoteDevicePairScreen'>,
) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const pair = async () => {
    // Looked up at each press. For a thing without this protocol, the press sends nothing.
    const door = stateOf(thing, ROLLING_DOOR_REMOTE_PROTOCOL)
    if (door) await sendSetting(thing, door.advanced(learnRemote, 0), { vibrates: true })
  }
  // `as const` keeps the literal keys, which `I18n.t` needs; a plain array would widen them to
  // strings.
  const steps = ['DOOR_PAIR_STEP_1', 'DOOR_PAIR_STEP_2', 'DOOR_PAIR_STEP_3'] as const
  return (
    <Page
      navigation={navigation}
      title={I18n.t('DOOR_PAIR')}
      bottom={<MainButton name={I18n.t('DOOR_PAIR_START')} onPress={() => void pair()} />}
    >
      <Steps steps={steps.map((step) => I18n.t(step))} />
    </Page>
  )
})

/** Makes a receiver forget all its remotes. */
export const ClearAllRemoteControlScreen = clearRemotesScreen((thing) =>
  stateOf(thing, ROLLING_DOOR_REMOTE_PROTOCOL)?.advanced(forgetRemotes, 0),
)

/**
 * A basis of 45% puts two kinds in a row: two take 90% plus the gap, a third no longer fits, and
 * growing fills the rest. Each kind has a transparent border, so picking one only changes its
 * colour and doesn't shift the layout.
 */
const settingStyles = createStyles((colors) => ({
  kinds: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20) },
  kind: {
    flexGrow: 1,
    flexBasis: '45%',
    alignItems: 'center',
    gap: HorizontalSize(14),
    padding: HorizontalSize(28),
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  picked: { borderColor: colors.highLightTextColor },
  centred: { textAlign: 'center' },
}))
