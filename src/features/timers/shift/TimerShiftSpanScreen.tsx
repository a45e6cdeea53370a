/*
 * Asks for the direction and the length of the shift and passes both on to the result page with
 * the selected items. Each direction has its own length in minutes, read from storage at the start
 * and saved when the move begins. The wheels appear once both lengths have been read; until then
 * the default applies.
 */
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { WheelPicker } from '../../../ui/pickers/WheelPicker'
import { toast } from '../../../ui/toasts/ToastUtil'

/**
 * In minutes; for a direction without a stored length.
 */
const defaultSpan = 60
/**
 * The row number on a wheel is also its value, so the longest shift is 23 h 59 min, or 1439
 * minutes.
 */
const columns = [
  [24, 'HOUR'],
  [60, 'MINUTE'],
] as const
const getKey = (isLater: boolean) => (isLater ? StorageKeys.TIMER_FORWARD : StorageKeys.TIMER_BACK)

/** The user's last choice for each direction, in minutes. */
function useSpans() {
  const [spans, setSpans] = useState<{ later: number; earlier: number }>()
  useEffect(() => {
    // A failed read counts as nothing stored, and because of `||` so does a stored 0.
    const read = async (isLater: boolean) =>
      (await DataStorageUtils.get<number>(getKey(isLater)).catch(() => null)) || defaultSpan
    // Sets both lengths together, so that a change of direction finds its length ready.
    void Promise.all([read(true), read(false)]).then(([later, earlier]) => setSpans({ later, earlier }))
  }, [])
  return [spans, setSpans] as const
}

/** Lets the user choose by how much to shift the times, and in which direction. */
export default function TimerShiftSpanScreen({ navigation, route }: ScreenProps<'TimerShiftSpanScreen'>) {
  const [isLater, setLater] = useState(true)
  const [spans, setSpans] = useSpans()
  useHeader(navigation, I18n.t('TIMER_SHIFT_HOW_FAR'))
  const side = isLater ? 'later' : 'earlier'
  // Unlike `||`, `??` keeps a 0 chosen on the wheels, which `move` then refuses.
  const span = spans?.[side] ?? defaultSpan
  // A span of 90 becomes 1 h and 30 min; `onChange` below turns it back with 60 * 1 + 30.
  const [targetH, targetM] = [Math.floor(span / 60), span % 60]
  const move = () => {
    if (!span) return toast('TIMER_SHIFT_NOTHING')
    // Saves only the chosen direction and doesn't wait: if it fails, the move goes ahead and only
    // the preset for next time is lost.
    void DataStorageUtils.save(getKey(isLater), span).catch(() => undefined)
    // Replaces this page, so that going back doesn't lead to a second move.
    navigation.replace('TimerShiftResultScreen', { ...route.params, targetAddOrSub: isLater, targetH, targetM })
  }
  // The key of the wheels is the direction, so a change of direction mounts them anew with the
  // other length.
  return (
    <Page bottom={<MainButton name={I18n.t('TIMER_SHIFT_MOVE')} isIdle={!span} onPress={move} />}>
      <Group>
        <Row name={I18n.t('TIMER_SHIFT_LATER')} picked={isLater} onPress={() => setLater(true)} />
        <Row name={I18n.t('TIMER_SHIFT_EARLIER')} picked={!isLater} onPress={() => setLater(false)} />
      </Group>
      {spans && (
        <Group>
          <WheelPicker
            key={side}
            list={columns.map(([size, unit]) => Array.from({ length: size }, (_, row) => `${row} ${I18n.t(unit)}`))}
            value={[targetH, targetM]}
            onChange={([hour = 0, minute = 0]) => setSpans({ ...spans, [side]: 60 * hour + minute })}
          />
        </Group>
      )}
    </Page>
  )
}
