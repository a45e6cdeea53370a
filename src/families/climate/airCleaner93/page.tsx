/*
 * Draws the detail page of an air cleaner that measures the air, and turns presses on its controls
 * into commands. The observers read the state from the protocol object, so they draw again when it
 * changes; presses in `Choices` go out through `useTileCommand`, whose `waiting` key shows which
 * control is busy. While the page is open, a timer also keeps asking the device for measurements.
 * The child lock holds back the sliders, the mode and ionizer tiles and the timer entries, but
 * neither the power entry nor the lock's own tile.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { findAsked } from '../../../connectivity/operator/presses'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { Size } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Leaf, Lock, Moon, RefreshCcwDot } from '../../../ui/icons'
import { toast } from '../../../ui/toasts/ToastUtil'
import { LevelSlider } from '../appliance/LevelSlider'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { AirCleanerPicture } from '../appliance/pictures'
import { WhileOn } from '../../../things/detail/WhileOn'
import { powerEntry, powerPicture } from '../../../things/detail/powerEntry'
import { Surroundings } from '../../../things/kits/appliance/Surroundings'
import { useTileCommand } from '../../../things/kits/appliance/useTileCommand'
import { FaultLine } from '../../../things/kits/appliance/FaultLine'
import { writePower } from '../../../things/kits/appliance/writePower'
import { describeFault } from './fault'
import { AIR_CLEANER_93_PROTOCOL } from './protocol'

export const SPEED_MIN_VALUE = 1
export const SPEED_MAX_VALUE = 10
export const OXYGEN_MIN_VALUE = 0
export const OXYGEN_MAX_VALUE = 100
const measuringInterval = 60_000

const grades: Record<number, { text: TextKey; color: string }> = {
  1: { text: 'Air_quality_fine', color: '#5CC48A' },
  2: { text: 'Air_quality_good', color: '#E7B23C' },
}
const worst = { text: 'Air_quality_wrong', color: '#E5714F' } as const
/**
 * Without a report there is no grade, so the page shows '--' and passes no glow color. A reported
 * 1 or 2 has its own entry, and any other number, such as 3 or 0, counts as the worst grade.
 */
const getGrade = ({ air }: AIR_CLEANER_93_PROTOCOL) => (air === undefined ? undefined : (grades[air] ?? worst))

/** Asks the air cleaner to measure once a minute while its page is open. */
function useMeasuring(thing: Thing): void {
  useEffect(() => {
    const requestMeasurement = () => {
      // The power state is read at each tick, not once at the start: the timer runs on while the
      // device is off, and measuring resumes by the next tick after it is turned on.
      if (thing.protocol.isOn?.()) void OperatorUtils.handle(thing, { uploadInfo: 'get' }, null, null, () => undefined)
    }
    // `setInterval` first fires after a whole interval, so without this call the page would wait a
    // minute for its first request.
    requestMeasurement()
    const timer = setInterval(requestMeasurement, measuringInterval)
    // Stops the requests when the page closes, or before a new timer starts for another `thing`.
    return () => clearInterval(timer)
  }, [thing])
}

const sayLocked = () => toast('CHILD_LOCK_IS_ON')

/** Sliders for the fan speed and the active oxygen, and tiles for modes, ionizer and child lock. */
const Choices = observer(function Choices({ thing, protocol }: { thing: Thing; protocol: AIR_CLEANER_93_PROTOCOL }) {
  const { waiting, send, toggle } = useTileCommand<'speed' | 'oxygen' | 'lock' | 'negaions' | 'auto' | 'sleep'>(thing)
  const isLocked = protocol.isLock()
  // In either of these modes the device sets speed and oxygen itself, so both sliders rest, even
  // without the lock.
  const isSelfControlled = protocol.isAutomatic() || protocol.isSleep()
  // The key serves three purposes: it names the protocol field to show, the command to wait for
  // and the parameter to send. Choosing 7 on the speed slider sends `{ speed: 7 }`. When the lock
  // and a mode both hold a slider back, the message names the lock, which has to go first.
  const getSliderProps = (key: 'speed' | 'oxygen') => ({
    value: protocol[key],
    busy: waiting === key,
    isResting: isLocked || isSelfControlled,
    onChoose: (value: number) => send(key, { [key]: value }),
    onResting: () => (isLocked ? sayLocked() : toast('AIR_CLEANER_BY_ITSELF')),
  })
  // Only the lock makes these tiles rest. An active mode must not, because pressing its tile again
  // is the way back to manual.
  const getTileProps = (key: 'negaions' | 'auto' | 'sleep', name: TextKey, icon: typeof Leaf, isOn: boolean) => ({
    name: I18n.t(name),
    icon,
    isOn,
    busy: waiting === key,
    isResting: isLocked,
  })
  // Wraps a press handler, so that a locked device answers with a message and `work` doesn't run.
  // `work` is a function so that its command is worked out at the press, from the mode at that
  // moment, and not while drawing.
  const unlessLocked = (work: () => unknown) => () => void (isLocked ? sayLocked() : work())
  const toggleLock = async () => {
    // A lock value found by `findAsked` goes before the reported one, so a second press reverses
    // what was last asked for.
    const isLockOn = (findAsked(thing, 'lock') ?? protocol.lock) === 1
    // Only locking needs a confirmation. If the lock is on, `||` skips the dialog and 0 is sent at
    // once; if it is off, 1 is sent only after the user agrees.
    const isSure =
      isLockOn ||
      (await DialogUtil.askWarnDialog({
        title: I18n.t('CHILD_LOCK_ON_TIPS'),
        confirmText: I18n.t('LOCK_TURN_ON'),
        cancelText: I18n.t('CANCEL'),
      }))
    if (isSure) await send('lock', { lock: isLockOn ? 0 : 1 })
  }
  return (
    <>
      <LevelSlider
        name={I18n.t('AIR_CONDITION_FAN_SPEED')}
        min={SPEED_MIN_VALUE}
        max={SPEED_MAX_VALUE}
        {...getSliderProps('speed')}
      />
      <LevelSlider
        name={I18n.t('ACTIVE_OXYGEN')}
        unit="%"
        min={OXYGEN_MIN_VALUE}
        max={OXYGEN_MAX_VALUE}
        {...getSliderProps('oxygen')}
      />
      <ModeTiles
        several
        tiles={[
          {
            ...getTileProps('auto', 'auto', RefreshCcwDot, protocol.isAutomatic()),
            onPress: unlessLocked(() => send('auto', protocol.toggleAutoMode())),
          },
          {
            ...getTileProps('sleep', 'FAN_MODEL_SLEEP', Moon, protocol.isSleep()),
            onPress: unlessLocked(() => send('sleep', protocol.toggleSleepMode())),
          },
          {
            ...getTileProps('negaions', 'ANION', Leaf, protocol.isOnAnion()),
            onPress: unlessLocked(() => toggle('negaions', protocol.isOnAnion(), [1, 0])),
          },
          {
            name: I18n.t('CHILD_LOCK'),
            icon: Lock,
            isOn: isLocked,
            busy: waiting === 'lock',
            // Not wrapped in `unlessLocked`, or the lock could never be turned off from this page.
            onPress: () => void toggleLock(),
          },
        ]}
      />
    </>
  )
})

export default detailScreen(AIR_CLEANER_93_PROTOCOL, function AirCleaner({ thing, navigation, protocol }) {
  useMeasuring(thing)
  const isOn = protocol.isOn()
  const grade = getGrade(protocol)
  const fault = describeFault(protocol.fault)
  // Keeps the look of a timer entry but replaces its press with the lock message. The power entry
  // in the bar doesn't go through this, so the device can still be turned on and off while locked.
  const disableWhileLocked = (entry: DetailBarEntry): DetailBarEntry =>
    protocol.isLock() ? { ...entry, resting: true, onPress: sayLocked } : entry
  return (
    <DetailPage
      {...powerPicture(thing)}
      glow={grade?.color ?? null}
      top={
        <WhileOn isOn={isOn} isEmpty>
          <Surroundings
            measures={[
              { name: I18n.t('Air_quality'), value: grade ? I18n.t(grade.text) : '--' },
              { name: 'TVOC', value: String(protocol.tvoc ?? '--'), unit: 'mg/m³' },
            ]}
          />
        </WhileOn>
      }
      hero={<AirCleanerPicture size={Size(300)} on={isOn} />}
      word={writePower(protocol)}
      bar={thing.groupThing ? [] : [powerEntry(thing), ...getTimerEntries(navigation, thing).map(disableWhileLocked)]}
    >
      <WhileOn isOn={isOn} isEmpty>
        {fault && <FaultLine text={fault} />}
        <Choices {...{ thing, protocol }} />
      </WhileOn>
    </DetailPage>
  )
})
