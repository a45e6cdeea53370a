/*
 * Builds a page that lists timers and lets the user add, edit, switch and delete them, one at a
 * time or several together. Each render reads the sorted timers from the device, and the selection
 * keeps only ids, which are matched against that fresh list. The selection decides what the
 * header, the back key, the bottom button and the swiping of rows do. Changes go through a
 * manager, and which one depends on the variant.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import type { ListedTimer } from '../../things/timers/DeviceTimer'
import { TimerManager } from '../../things/timers/TimerManager'
import { OperationType } from '../../things/timers/timerTypes'
import { QXHeader } from '../../ui/headers/QXHeader'
import { QXHeaderStyles } from '../../ui/headers/QXHeaderStyles'
import { AlarmClock, Timer } from '../../ui/icons'
import { onBackKey } from '../../ui/overlays/backKey'
import { DangerButton } from '../../ui/page/Buttons'
import { Group } from '../../ui/page/Group'
import { Page } from '../../ui/page/Page'
import { SwipeRow, useOpenRow } from '../../ui/rows/SwipeRow'
import { EmptyState } from '../../ui/small/EmptyState'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import {
  askToDeleteTimers,
  canAdd,
  canEnable,
  changeUnderOverlay,
  getManager,
  hasFreeOutlet,
  mayChangeTimers,
  toggle,
} from './actions'
import { getListedTimers, type ListVariant, openEditor } from './listedTimers'
import { getListHeader, SwipeButtons, useFreshTimers } from './listParts'
import { useSameWork } from './parts'
import { TimerRow } from '../../ui/rows/TimerRow'

type Props = ScreenProps<'TimerListScreen'>

/** The timers that the user has selected, to delete several at once. */
function useSelection(timers: readonly ListedTimer[]) {
  // Undefined means that nothing is being selected; an empty array means that the selection is
  // open but holds no timer yet.
  const [ids, setIds] = useState<readonly string[]>()
  // Adds the id in front or takes it out: with b selected, pressing a gives [a, b], and pressing b
  // then gives [a]. The selection stays open when the last id is taken out.
  const press = (mId: string) =>
    setIds((old = []) => (old.includes(mId) ? old.filter((id) => id !== mId) : [mId, ...old]))
  // The selected timers are filtered from the current list, so one that was deleted elsewhere
  // drops out although its id is still kept. An empty list closes the selection for the same
  // reason.
  return {
    isOpen: ids !== undefined && timers.length > 0,
    timers: timers.filter(({ mId }) => ids?.includes(mId)),
    // Gives undefined while nothing is being selected, so rows then get no selection at all,
    // rather than an unselected one.
    getRowSelection: ({ mId }: ListedTimer) => ids && { isSelected: ids.includes(mId), onSelect: () => press(mId) },
    beginWith: ({ mId }: ListedTimer) => setIds([mId]),
    selectAll: () => setIds(timers.map(({ mId }) => mId)),
    // Must be undefined and not an empty array, which would leave the selection open.
    cancel: () => setIds(undefined),
  }
}
type Selection = ReturnType<typeof useSelection>

/**
 * A component of its own because it calls a style hook, which the plain `headerLeft` function
 * below shouldn't do itself.
 */
function CancelButton({ onPress }: { onPress(): void }) {
  const styles = QXHeaderStyles.use()
  return (
    <QXTouchableOpacity hitSlop={30} onPress={onPress} style={styles.leftComponentContainer}>
      <QXText style={styles.rightComponentTextStyle}>{I18n.t('cancel')}</QXText>
    </QXTouchableOpacity>
  )
}

/** Sets the page's header: "+", or the buttons of a selection. `isOlder`: see `ListVariant`. */
function useHeader(
  { navigation, route }: Props,
  selection: Selection,
  add: (() => void) | undefined,
  isOlder: boolean,
) {
  const { delay, centerTitle, navOptions } = route.params
  // Only the older list's clock timers can have a title from the route; an empty one falls back to
  // the usual text.
  const title =
    (isOlder && !delay && centerTitle) || I18n.t(delay ? 'DEVICE_DETAIL_TIMER_DELAY' : 'DEVICE_DETAIL_TIMER')
  // Has no dependency list on purpose: the title, the selection and `add` can differ after any
  // render, and the header must hold their latest handlers. A layout effect sets it before the
  // screen is painted.
  useLayoutEffect(() => {
    navigation.setOptions(
      selection.isOpen
        ? QXHeader.QXNavigationHeaderWithRightText({
            centerText: title,
            headerLeft: () => <CancelButton onPress={selection.cancel} />,
            rightComponentText: I18n.t('all_select'),
            onRightComponentPress: selection.selectAll,
          })
        : getListHeader(title, navOptions?.onLeftComponentPress, add),
    )
  })
  // Lets the back key's handler reach the latest selection without being registered again on each
  // render.
  const latest = useRef(selection)
  useEffect(() => void (latest.current = selection))
  const { isOpen } = selection
  useEffect(() => {
    // The page stays mounted beneath an editor opened from it, so a back key pressed there must
    // not end the selection here.
    const end = () => navigation.isFocused() && latest.current.cancel()
    // What `onBackKey` returns serves as the effect's cleanup, so the handler lasts only as long
    // as the selection or the page.
    return isOpen ? onBackKey(end) : undefined
  }, [navigation, isOpen])
}

/** Deletes the selected timers. If only some were deleted, that counts as a failure and is shown as one. */
const deleteSeveral = (thing: Thing, timers: readonly ListedTimer[], isOlder: boolean): Promise<boolean> =>
  changeUnderOverlay(thing, async () => {
    const answer = await (isOlder ? getManager(thing) : TimerManager).deleteTimers(thing, timers)
    // With 3 timers selected and 2 deleted, 2 < 3 holds and the device's own answer is returned in
    // place of the whole one. If there is no such answer, the whole one is returned after all.
    const isPartlyDone = 'deletedTimers' in answer && answer.deletedTimers.length < timers.length
    return (isPartlyDone && answer.device) || answer
  })

/** Makes a page that lists the clock timers of a device, or its countdowns. */
export function createTimerList(variant: ListVariant) {
  // Call this once per list and outside of rendering: each call makes a new component type, and
  // React would drop the page's state on meeting another one.
  const { isOlder, describe } = variant

  return observer(function TimerList(props: Props) {
    const { navigation, route } = props
    const { thing, delay = false } = route.params
    const row = useOpenRow()
    useFreshTimers(thing)
    useSameWork(thing, navigation)
    // One map for the life of the page, filled by `getListedTimers`. It is changed in place, so
    // new places cause no redraw.
    const [places] = useState(() => new Map<string, number>())
    const timers = getListedTimers(thing, delay, places)
    const selection = useSelection(timers)
    const manager = isOlder ? getManager(thing) : TimerManager
    /** Wraps the handler of a press, so that it first closes the row that was swiped aside. */
    const closing = (work: () => unknown) => () => {
      // The result of the work is handed on, so the promise of an asynchronous handler isn't lost.
      row.close()
      return work()
    }

    // Undefined without the right to add, which removes the button from both the header and the
    // empty page.
    const add = mayChangeTimers(thing, OperationType.Add)
      ? closing(() => {
          // Checked at the press and not while rendering, in this order; the first check that
          // fails ends the attempt, and no editor opens.
          if (canEnable(thing) && canAdd(thing) && hasFreeOutlet(thing))
            openEditor(navigation, thing, { variant, delay })
        })
      : undefined
    const deleteOne = async (timer: ListedTimer) => {
      const desc = `${timer.timerDesc} · ${describe(thing, timer)}`
      // The manager is called inside the callback, so nothing is deleted before the user has
      // agreed.
      if (await askToDeleteTimers('SURE_DELETE', desc))
        await changeUnderOverlay(thing, () => manager.deleteTimer(thing, timer))
      // Reached after a refusal too, so the row doesn't stay swiped aside.
      row.close()
    }
    const deleteSelected = async () => {
      const { length: count } = selection.timers
      // Counts only selected timers that are still listed. Refusing keeps the selection as it was.
      if (!count || !(await askToDeleteTimers('SURE_DELETE', I18n.t('TIMER_DELETE_SEVERAL', { count })))) return
      await deleteSeveral(thing, selection.timers, isOlder)
      // Ends the selection whatever the answer was, also when only some timers were deleted.
      selection.cancel()
    }
    useHeader(props, selection, add, isOlder)

    return (
      <Page
        bottom={
          selection.isOpen && (
            <DangerButton
              name={I18n.t('TIMER_AUTH_DELETE')}
              disabled={!selection.timers.length}
              onPress={() => void deleteSelected()}
            />
          )
        }
      >
        {!timers.length && <NoTimers delay={delay} onAdd={add} />}
        <Group>
          {timers.map((timer) => (
            <SwipeRow
              key={timer.mId}
              enabled={!selection.isOpen && mayChangeTimers(thing, OperationType.Delete)}
              slideCallback={row.onOpen}
              renderRightActions={() => (
                <SwipeButtons
                  of={timer.timerDesc}
                  onSelect={closing(() => selection.beginWith(timer))}
                  onDelete={() => void deleteOne(timer)}
                />
              )}
            >
              <TimerRow
                title={timer.timerDesc}
                desc={describe(thing, timer)}
                isOn={timer.enabled === 1}
                selection={selection.getRowSelection(timer)}
                {...(mayChangeTimers(thing, OperationType.Edit) && {
                  onPress: closing(() => openEditor(navigation, thing, { variant, delay, timer })),
                })}
                {...(mayChangeTimers(thing, OperationType.Toggle) && {
                  onSwitch: closing(() => toggle(thing, timer, manager)),
                })}
              />
            </SwipeRow>
          ))}
        </Group>
      </Page>
    )
  })
}

/**
 * A missing right to add comes first in the choice of the hint, so guests read the same reason in
 * both lists.
 */
const NoTimers = ({ delay, onAdd }: { delay?: boolean; onAdd?(): void }) => (
  <EmptyState
    icon={delay ? Timer : AlarmClock}
    title={I18n.t(delay ? 'TIMER_DELAY_EMPTY' : 'TIMER_EMPTY')}
    desc={I18n.t(!onAdd ? 'TIMER_NOT_ALLOWED' : delay ? 'TIMER_DELAY_EMPTY_HINT' : 'TIMER_EMPTY_HINT')}
    buttonText={onAdd && I18n.t('ADD')}
    onPress={onAdd}
  />
)
