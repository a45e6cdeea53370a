/*
 * Draws three pages for doors that never report their state: one with a lock that the app keeps,
 * one with a light key, and one for a gate with motor keys. The first two press keys through
 * `useDoorRemote`, which asks, glows, sends and writes the history; the gate asks and sends by
 * itself, without glow or history. The lock is a remembered setting, read at render to disable
 * keys and read afresh just before a press on "open" or "close" goes out.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { askBeforeSending } from '../../../connectivity/operator/presses'
import { pressTimeout } from '../../../core/config/connectivity'
import { attempt } from '../../../core/launch/attempt'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { useFresh } from '../../../things/changes/useFresh'
import { useAsked } from '../../../things/command/useAsked'
import { commandThing } from '../../../things/command/commandThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { settingsOwner, type Motion } from '../../../things/kits/motor/drive'
import { MotorKeys } from '../../../things/kits/motor/MotorButtons'
import { moving } from '../../../things/kits/motor/moving'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ChevronDown, ChevronUp, Lightbulb, Lock, Square } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { BrandLogo } from '../../../things/detail/BrandLogo'
import { getLatestRunning, isDoorLocked, setDoorLock } from './lock'
import { DoorKey, ROLLING_DOOR_REMOTE_PROTOCOL } from './protocol'
import { RemoteBody, RemoteKey } from './RemoteBody'
import { canSendToDoor, motion, useDoorRemote } from './useDoorRemote'

/**
 * Shown at two moments: when the lock has just been set, and when a press is refused because of
 * it.
 */
const explainLock = () =>
  DialogUtil.createNormalDialog({ title: I18n.t('TIP'), desc: I18n.t('ROLL_SHUTTER_STOP_UNLOCK') })

/** The page of a door whose remote can be locked: then only "stop" works, and unlocks it. */
export const LockableDoorScreen = detailScreen(ROLLING_DOOR_REMOTE_PROTOCOL, function Lockable({ thing, protocol }) {
  const { isLit, press } = useDoorRemote(thing, protocol)
  // The lock is stored under this owner's `deviceid`, while key presses go to `thing`. Reads and
  // writes of the lock must use the same owner, or they would miss each other.
  const door = settingsOwner(thing)
  const isLocked = isDoorLocked(door)
  // The outer arrow is the initializer that `useState` calls once; the state is the inner
  // function. So `readLock` stays the same function through all renders, and it keeps the `thing`
  // of the first one.
  const [readLock] = useState(() => () => getLatestRunning(settingsOwner(thing)))
  useFresh(readLock) // another phone may lock it
  const stopAndUnlock = async () => {
    // The lock is lifted only after "stop" was sent, so a refused or failed press leaves it in
    // place. The second check avoids storing and uploading a new `false` with each ordinary stop.
    if ((await press(DoorKey.stop)) && isDoorLocked(door)) setDoorLock(door, false)
  }
  const lock = async () => {
    // A press on a locked door's lock key sends nothing and doesn't unlock; it only explains that
    // "stop" does.
    if (isDoorLocked(door)) return explainLock()
    // The key is sent before the lock is kept. If sending fails, nothing is stored and no dialog
    // appears.
    if (!(await press(DoorKey.fourth))) return undefined
    setDoorLock(door, true)
    return explainLock()
  }
  // Handed to `press` as `mayPress`, so it runs after the check that the door can be reached and
  // before the glow and the message. It's needed besides `disabled`, which knows only the lock as
  // of the last render.
  const isUnlocked = async () => {
    await attempt('lock', readLock, pressTimeout) // another phone may have locked it a moment ago
    if (isDoorLocked(door)) explainLock()
    return !isDoorLocked(door)
  }
  return (
    <DetailPage>
      <View style={pageStyles.use().stage}>
        <BrandLogo thing={thing} />
        <RemoteBody isLit={isLit}>
          <RemoteKey
            icon={ChevronUp}
            text={I18n.t('rolling_door_pull_up')}
            disabled={isLocked}
            onPress={() => press(DoorKey.open, isUnlocked)}
          />
          <RemoteKey
            icon={ChevronDown}
            text={I18n.t('rolling_door_pull_down')}
            disabled={isLocked}
            onPress={() => press(DoorKey.close, isUnlocked)}
          />
          <RemoteKey icon={Square} text={I18n.t('RF_BRIDGE_STOP')} onPress={stopAndUnlock} />
          <RemoteKey icon={Lock} text={I18n.t('LOCK_CONTROL')} isOn={isLocked} onPress={lock} />
        </RemoteBody>
      </View>
    </DetailPage>
  )
})

/** The page of a door whose remote has a key for a light in place of the lock. */
export const DoorWithLightScreen = detailScreen(ROLLING_DOOR_REMOTE_PROTOCOL, function WithLight({ thing, protocol }) {
  const { isLit, press } = useDoorRemote(thing, protocol)
  // In the order in which they're drawn. The `DoorKey` numbers 0 to 3 differ from each other, so
  // they serve as React keys too.
  const keys = [
    { icon: Lightbulb, text: I18n.t('DOOR_LIGHT'), key: DoorKey.fourth },
    { icon: ChevronUp, text: I18n.t('rolling_door_pull_up'), key: DoorKey.open },
    { icon: Square, text: I18n.t('RF_BRIDGE_STOP'), key: DoorKey.stop },
    { icon: ChevronDown, text: I18n.t('rolling_door_pull_down'), key: DoorKey.close },
  ]
  return (
    <DetailPage>
      <View style={pageStyles.use().stage}>
        <RemoteBody isLit={isLit}>
          {keys.map(({ key, ...look }) => (
            <RemoteKey key={key} {...look} isWide onPress={() => press(key)} />
          ))}
        </RemoteBody>
      </View>
    </DetailPage>
  )
})

/**
 * Translates the motor keys' motions into the remote's keys: `pause` becomes `DoorKey.stop`, so
 * `toggleIndex` gets 1.
 */
const keyOf: Readonly<Record<Motion, DoorKey>> = { open: DoorKey.open, pause: DoorKey.stop, close: DoorKey.close }
/**
 * The picture stays at this value whatever is pressed, as the gate's real position is unknown.
 */
const halfOpen = 55

/** A gate that receives commands, but never reports its state. */
function GateDetail({ thing, protocol }: DetailProps & { protocol: ROLLING_DOOR_REMOTE_PROTOCOL }) {
  const styles = pageStyles.use()
  const [asked, ask] = useAsked<Motion>()
  const Door = moving.door
  // Resolves to false if the question before sending is refused, otherwise to the result of the
  // command. `ask` gets this promise along with the wish.
  const sendMotion = async (wish: Motion) => {
    if (!(await askBeforeSending(thing, motion, () => canSendToDoor(protocol)))) return false
    return commandThing(thing, protocol.toggleIndex(keyOf[wish]), { about: motion })
  }
  return (
    <DetailPage>
      <View style={styles.stage}>
        <View style={styles.picture}>
          <Door size={Size(400)} on closed={halfOpen} />
        </View>
        <QXText role="note" style={styles.note}>
          {I18n.t('DOOR_ONLY_LISTENS')}
        </QXText>
      </View>
      <MotorKeys isLarge name={thing.name} chosen={asked} onPress={(wish) => void ask(wish, sendMotion(wish))} />
    </DetailPage>
  )
}
/** The page of a gate that receives commands, but never reports its state. */
export const GateScreen = detailScreen(ROLLING_DOOR_REMOTE_PROTOCOL, GateDetail)

/**
 * `stage` is shared by all three pages, so a change to it moves each of them; `picture` and `note`
 * belong to the gate.
 */
const pageStyles = createStyles(() => ({
  stage: { flexGrow: 1, justifyContent: 'center', gap: HorizontalSize(40), paddingVertical: HorizontalSize(30) },
  picture: { alignItems: 'center' },
  note: { alignSelf: 'center', maxWidth: HorizontalSize(520), textAlign: 'center' },
}))
