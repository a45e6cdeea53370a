/*
 * Lists the rules of automatic control for a switch with probes, and handles adding, editing,
 * deleting and enabling them. The editor is a page of its own that hands its result back to
 * `submit`, which changes the device first and closes the editor only after that has worked.
 * Turning a rule on, in the list or through the editor, may also turn on automatic control as a
 * whole, if the user had asked for that before any rule was on.
 */
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import type { Routes, ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { readMissed } from '../../../things/changes/ofThing'
import { hasReading } from '../../../things/kits/readings/format'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { readableScreen } from '../../../things/detail/readableScreen'
import type { Thing } from '../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { AddButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { PlanPage } from '../../../things/timers/PlanPage'
import { toLocalTime } from '../../../things/timers/window'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXSwitch } from '../../../ui/touch/QXSwitch'
import type { AutoMode, Change } from '../autoControl/AutoMode'
import { confirmInchingOff } from '../autoControl/inching'
import { _effectDes, describeDays, describeSpan } from '../autoControl/words'
import { changeEntry, enableEntry, getState, hasProbes, switchInchingOff } from './commands'
import { findPlace, maxEntries } from './entries'
import { type AutoControlEntry, canControl, isEnabled, isReadable } from './entry'

declare module '../../../core/module' {
  interface Routes {
    AutoControlListScreen: {
      thing: Thing
      /** Switches automatic control as a whole; true when the device has accepted. */
      onPressEnableAutoCtl(params: { autoControlEnabled: 0 | 1 }): Promise<boolean>
      /** The device keeps its times in UTC. */
      useUTCTime?: boolean
      /** The user has switched automatic control on while no rule was on. */
      isWanted?: boolean
    }
  }
}

interface RowProps {
  thing: Thing
  entry: AutoControlEntry
  useUTCTime?: boolean
  onPress(): void
  onEnabled(): unknown
}
/** A rule in the list, with a switch that turns it on or off. */
const EntryRow = observer(function EntryRow({ thing, entry, useUTCTime, onPress, onEnabled }: RowProps) {
  const protocol = getState(thing)!
  // Only the row's text uses local time; the entry itself stays as the device keeps it. The days
  // come from the converted time too, because a shift of some hours can move a rule to a
  // neighbouring day.
  const time = useUTCTime ? toLocalTime(entry.effTime) : entry.effTime
  const lines = [
    describeDays(time.days),
    _effectDes(entry, 'high', protocol.isFahrenheit),
    _effectDes(entry, 'low', protocol.isFahrenheit),
  ]
  const name = time.spanType === 'any' ? I18n.t('SCENE_TIME_ALL_DAY') : describeSpan(time.from, time.to)
  // The result goes back to the switch, so it learns whether the device took the change.
  // `onEnabled` runs only after an accepted change to on.
  const toggleEntry = async (isWanted: boolean) => {
    const isDone = await enableEntry(thing, entry, isWanted)
    if (isDone && isWanted) await onEnabled()
    return isDone
  }
  const hasSwitch = DeviceFunctionCreator.isSupportAutoControlEnable(thing)
  return (
    <Row
      name={name}
      description={lines.filter(Boolean).join('\n')}
      arrow={!hasSwitch}
      aside={
        hasSwitch && <QXSwitch accessibilityLabel={name} iconStateOn={isEnabled(entry)} onStateChanged={toggleEntry} />
      }
      onPress={onPress}
    />
  )
})

/** The rules of automatic control. */
const AutoControlListScreen = observer(function AutoControlListScreen({
  navigation,
  route,
}: ScreenProps<'AutoControlListScreen'>) {
  const { params } = route
  const thing = useCurrentThing(params.thing, navigation)
  const { autoControl, currentTemperature, currentHumidity } = getState(thing)!
  const hasRules = autoControl.some(isReadable)

  // A ref, not state, because callbacks handed to an open editor outlive the render that made them
  // and still have to see the current wish.
  const isWanted = useRef(params.isWanted)
  /** Turns automatic control on with the first rule that is on, if the user asked for it before. */
  const switchOn = async () => {
    // The rules are read again here, since the list from the last render may not yet hold the rule
    // that was just saved.
    if (!isWanted.current || !canControl(getState(thing)?.autoControl ?? [])) return
    const isInching = getState(thing)?.pulseConfig['pulse'] === 'on' // a rule's editor has turned it off already; a switch on this page hasn't
    if (!(await confirmInchingOff(isInching, () => switchInchingOff(thing)))) return
    // An accepted command fulfils the wish, so later rules don't send it again. If it fails, or
    // the user declines the question above, the wish stays and the next rule that is turned on or
    // saved tries again.
    isWanted.current = !(await params.onPressEnableAutoCtl({ autoControlEnabled: 1 }))
  }
  /** Saves or deletes the rule in an editor, and closes the editor. `opened`: the rule as it was before. */
  const submit = async (kind: Change, mode: AutoMode, editor: ScreenNavigation, opened?: AutoControlEntry) => {
    if (kind === 'delete') {
      // another phone may have added a rule
      if (!(await readMissed(thing, ['autoControl']))) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
      const entries = getState(thing)?.autoControl ?? []
      // Automatic control may only go off along with its last rule. If the list now holds two
      // rules, or its single rule isn't the opened one, this is false and just the deletion is
      // sent.
      const isLast = entries.length === 1 && findPlace(entries, opened) === 0
      // This goes before the deletion: if the device refuses, the rule is kept and the editor
      // stays open.
      if (isLast && !(await params.onPressEnableAutoCtl({ autoControlEnabled: 0 }))) return
    }
    if (!(await changeEntry(thing, kind, mode, opened))) return
    // Saving counts as done even if automatic control doesn't turn on, so the editor closes either
    // way. It closes after this step, so a question about inching comes first.
    if (kind !== 'delete') await switchOn()
    closePage(editor)
  }
  const openEditor = (editorParams: Omit<Routes['ConfigAutoControlScreen'], 'thing'>) =>
    navigation.push('ConfigAutoControlScreen', { thing, ...editorParams })
  const _addEffectiveTime = () => {
    // One reading is enough to add a rule; only when both are missing is there nothing to control
    // by.
    if (!hasReading(currentTemperature) && !hasReading(currentHumidity)) return void toast('NO_SENSOR_CONNECTED')
    // This counts all stored entries, including unreadable ones that the list leaves out, because
    // they take up places as well.
    if (autoControl.length >= maxEntries) return void toast('CAN_ADD_LIMIT')
    openEditor({ onSubmitAutoControl: (mode, editor) => submit('add', mode, editor) })
  }
  // `index` is the place in the whole stored list. The list skips unreadable entries while mapping
  // instead of filtering them first: if entry 0 is unreadable, the first visible row still has
  // index 1.
  const openEntry = (entry: AutoControlEntry, index: number) => {
    const { days, spanType, from, to } = entry.effTime
    openEditor({
      index,
      edit: true,
      days,
      type: spanType,
      startAt: from,
      endAt: to,
      actions: entry,
      // The entry as it was when opened goes along, so that the rule can be found by its old
      // content after the editor has changed it.
      onSubmitAutoControl: (mode, editor) => submit('edit', mode, editor, entry),
      onPressDelete: (mode, editor) => submit('delete', mode, editor, entry),
    })
  }
  return (
    <PlanPage
      thing={thing}
      navigation={navigation}
      title={I18n.t('AUTO_CTL_ENTRIES')}
      bottom={hasRules && <AddButton onPress={_addEffectiveTime} />}
    >
      {hasRules ? (
        <Group>
          {autoControl.map(
            (entry, index) =>
              isReadable(entry) && (
                <EntryRow
                  key={index}
                  {...{ thing, entry }}
                  useUTCTime={params.useUTCTime}
                  onPress={() => openEntry(entry, index)}
                  onEnabled={switchOn}
                />
              ),
          )}
        </Group>
      ) : (
        <EmptyState
          drawing="noTimers"
          title={I18n.t('AUTO_CTL_ENTRIES_EMPTY')}
          desc={I18n.t('AUTO_CTL_ENTRIES_EMPTY_DESC')}
          buttonText={I18n.t('ADD')}
          onPress={_addEffectiveTime}
        />
      )}
    </PlanPage>
  )
})
export default readableScreen(hasProbes, AutoControlListScreen)
