/*
 * Shows a battery motor or a group of them: the battery, the panel that moves it, the stored
 * presets and the wizard for the first setup. State is read from one device, which stands for the
 * group if there is one, while commands go to the thing that was opened. A low battery brings up a
 * warning while the page is open. The wizard sets the running mode, checks the direction where the
 * device supports that, and then stores the upper and the lower end position.
 */
import { autorun } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { View } from 'react-native'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { isExpected } from '../../../core/util/isExpected'
import { toNumber } from '../../../core/util/outside'
import { commandThing } from '../../../things/command/commandThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { settingsOwner, shownDevice, moveTo } from '../../../things/kits/motor/drive'
import { getFirstPage, StepPicture } from '../../../things/kits/motor/limitPages'
import { MotorButtons } from '../../../things/kits/motor/MotorButtons'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import { PresetRow } from '../../../things/kits/motor/PresetRow'
import { SetupWizard, type WizardPage } from '../../../things/kits/motor/SetupWizard'
import { useQuickSetup } from '../../../things/kits/motor/useQuickSetup'
import { isStateCurrent } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { QXText } from '../../../ui/text/QXText'
import { getPlaceTip } from '../zigbeeCurtain/placeTip'
import { DirectionKeys } from './DirectionKeys'
import { CURTAIN_MOTOR_PROTOCOL } from './protocol'

/** Battery levels in percent. */
const [low, fair] = [20, 60]

/** Asks for the battery level, and warns once if it is low. */
function useBatteryWarning({ name }: Thing, protocol: CURTAIN_MOTOR_PROTOCOL): void {
  const hasWarned = useRef(false) // outlives `protocol`, which changes when a group's main motor goes offline
  // Runs again when `protocol` changes: the old autorun is disposed of, and the battery of the
  // newly shown motor is asked for. The answer isn't awaited here; the autorun picks the level up
  // from the protocol.
  useEffect(() => {
    void OperatorUtils.handle(protocol.thing, protocol.queryBattery())
    return autorun(() => {
      const battery = toNumber(protocol.battery, -1) // below 0 it has none, or has never reported it
      // Warns from 0 to 19 percent; at 20 it stays silent. A level from a state that isn't current
      // doesn't count, as the battery may have been charged since.
      if (hasWarned.current || battery < 0 || battery >= low || !isStateCurrent(protocol.thing)) return
      hasWarned.current = true
      // The name is put in by a function because a plain replacement string would give signs such
      // as "$&" in a device's name a special meaning.
      DialogUtil.createWarnDialog({
        title: I18n.t('LOW_BATTERY_CHARGE_IN_TIME').replace('%deviceName', () => name),
        confirmText: I18n.t('DIALOG_CONFIRM'),
      })
    })
  }, [protocol]) // eslint-disable-line react-hooks/exhaustive-deps -- a new name needs no new question
}

/**
 * Draws the level as a small battery with its percentage beside it, or nothing at all if no level
 * is known.
 */
const Battery = observer(function Battery({ protocol }: { protocol: CURTAIN_MOTOR_PROTOCOL }) {
  const styles = batteryStyles.use()
  const battery = toNumber(protocol.battery, -1)
  if (battery < 0) return null
  // The limits fall on different sides: 19 is low, 20 and 60 are both fair, and 61 is full. Only
  // the width of the bar is capped at 100; the text shows the number as it was reported.
  const { color } = battery < low ? styles.low : battery <= fair ? styles.fair : styles.full
  const text = writePercent(battery)
  return (
    <View accessible accessibilityLabel={I18n.t('MOTOR_BATTERY', { percent: battery })} style={styles.line}>
      <View style={[styles.frame, { borderColor: color }]}>
        <View
          style={{ width: `${Math.min(battery, 100)}%`, height: '100%', borderRadius: 1, backgroundColor: color }}
        />
      </View>
      <View style={[styles.nub, { backgroundColor: color }]} />
      <QXText role="small" digits style={{ color, marginStart: HorizontalSize(10) }}>
        {text}
      </QXText>
    </View>
  )
})

/** The pages of the first setup. */
function getSetupPages(thing: Thing, protocol: CURTAIN_MOTOR_PROTOCOL): WizardPage[] {
  const { kind, drive } = protocol
  const sendParams = (params: object) => commandThing(thing, params)
  /** Stops the motor first: the place where it stands becomes the limit. After a sleep it may stand elsewhere. */
  const setLimit = (end: 'upper' | 'lower') => async () => {
    // Taken before the stop is sent, so that the time spent waiting for the motor's answer counts
    // in the check below.
    const pressedAt = Date.now()
    const isStopped = await sendParams(protocol.toggleAction('pause'))
    return isStopped && isExpected(pressedAt) && sendParams(protocol.setLimit(end))
  }
  // The picture for a limit page, with the buttons that bring the motor to that end: 0 is fully
  // open, for the upper limit, and 100 fully closed, for the lower one.
  const withButtons = (closed: number) => (
    <>
      <StepPicture kind={kind} closed={closed} />
      <MotorButtons thing={thing} drive={drive} isSideways={kind === 'curtains'} />
    </>
  )
  // The order matters. Reversing the motor swaps what "open" and "close" do, so the direction has
  // to be right before the ends are stored. The mode is sent only if it isn't 2 yet, and the page
  // about the direction is left out for devices that can't be reversed.
  return [
    getFirstPage(kind),
    {
      title: 'RUNNING_MODE_TITLE',
      desc: 'RUNNING_MODE_TIPS',
      button: 'NEXT',
      send: Number(protocol.runningMode) === 2 ? undefined : () => sendParams(protocol.setRunningMode(2)),
      picture: <StepPicture kind={kind} closed={50} size={290} />,
    },
    ...(DeviceFunctionCreator.isSupportMotorReversal(thing)
      ? [
          {
            title: 'ROTATION_DIRECTION',
            desc: 'ROTATION_DIRECTION_TIPS',
            button: 'NEXT',
            picture: <DirectionKeys thing={thing} protocol={protocol} />,
          } as const,
        ]
      : []),
    {
      title: 'TOP_LIMIT_POSITION_SETTING',
      desc: 'TOP_LIMIT_POSITION_TIPS',
      button: 'NEXT',
      send: setLimit('upper'),
      picture: withButtons(0),
    },
    {
      title: 'BOTTOM_LIMIT_POSITION_SETTING',
      desc: 'BOTTOM_LIMIT_POSITION_TIPS',
      button: 'FINISH',
      send: setLimit('lower'),
      picture: withButtons(100),
    },
  ]
}

/**
 * `own` is the state of the opened thing itself. It serves as the fallback when the shown device
 * has no state of this protocol.
 */
export default detailScreen(CURTAIN_MOTOR_PROTOCOL, function CurtainMotorDetail({ thing, navigation, protocol: own }) {
  const main = shownDevice(thing)
  const protocol = stateOf(main, CURTAIN_MOTOR_PROTOCOL) ?? own
  const { drive, kind } = protocol
  // True once both end positions are set. Until then the presets can't be saved and their row
  // shows the tip.
  const canGoToPlace = protocol.canPercentControl()
  const setup = useQuickSetup(thing, protocol, canGoToPlace)
  // Gets the shown device rather than the group, so that the warning names the motor whose battery
  // is low.
  useBatteryWarning(main, protocol)
  const tip = getPlaceTip(thing)
  // The battery and the setup belong to a single motor, so a group shows neither. Presets are kept
  // with the settings' owner, but recalling one moves the opened thing. Their tip disappears only
  // if both ends are set and the mode isn't 1; a mode that hasn't been reported yet counts as not
  // 1.
  return (
    <DetailPage top={!thing.groupThing && <Battery protocol={protocol} />} bar={getTimerEntries(navigation, thing)}>
      <MotorPanel thing={thing} drive={drive} kind={kind} tip={tip} />
      <PresetRow
        thing={settingsOwner(thing)}
        kind={kind}
        isForward
        tip={canGoToPlace && Number(protocol.runningMode) !== 1 ? undefined : tip}
        canSave={canGoToPlace}
        place={protocol.place}
        recall={(place) => void moveTo(thing, drive, place)}
      />
      {!thing.groupThing && <SetupWizard {...setup} marksSteps pages={getSetupPages(thing, protocol)} />}
    </DetailPage>
  )
})

/**
 * `low`, `fair` and `full` hold nothing but a colour, which `Battery` reads out and applies to the
 * frame, the nub, the bar and the text alike.
 */
const batteryStyles = createStyles((colors) => ({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingHorizontal: HorizontalSize(36),
  },
  frame: { width: HorizontalSize(42), height: HorizontalSize(20), padding: 1.5, borderWidth: 1, borderRadius: 3 },
  nub: { width: 2, height: HorizontalSize(8), marginStart: 1, borderTopEndRadius: 1, borderBottomEndRadius: 1 },
  low: { color: colors.errorTextColor },
  fair: { color: colors.tipsTextColor },
  full: { color: colors.highLightTextColor },
}))
