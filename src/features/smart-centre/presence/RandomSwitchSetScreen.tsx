/*
 * Edits a draft that starts from the rule with the given id, or from a new one if none is found.
 * The rule shown is read from the draft at each render, and the fields write their edits back to
 * it. The page for choosing devices returns its result through a callback, which merges it into
 * the draft. Saving checks the name, the devices and the times first, while deleting bypasses the
 * draft and changes the home's rules directly.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import { useDraft } from '../../../things/changes/Draft'
import { mergeEdits } from '../../../things/changes/mergeEdits'
import { entryOf } from '../../../things/changes/stored'
import { SpanGroup, WeekGroup } from '../../../things/kits/pickers/SpanRows'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { wholeHome } from '../../../things/model/wholeHome'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'
import { toast } from '../../../ui/toasts/ToastUtil'
import { createRandomSwitch, type Executor, getDays, type RandomSwitch, setDays } from '../core/randomSwitch'
import { saveAndTell } from '../core/saveAndTell'
import { smartCenterStore } from '../core/smartCenterStore'
import { useCloseWithHome } from '../core/useCloseWithHome'
import { editedRule, findExecutors, getOfferedDevices, readRule, rulesOfHome, toExecutor } from './rules'

const maxNameLength = 40

/** The text for a rule that can't be saved; undefined if it can. */
function findFault(rule: RandomSwitch): TextKey | undefined {
  const { from, to } = rule
  // The devices are checked before the times, so a rule with both faults is reported for its
  // devices first.
  if (!findExecutors(rule).length) return 'SMART_CENTER_SIM_NO_DEVICE'
  // Only equal times are refused. A start that is later than the end, such as 22:00 and 06:00,
  // passes.
  return from === to ? 'SMART_CENTER_SIM_SAME_TIMES' : undefined
}

/** Edits one rule: its devices, times and days. */
export default observer(function RandomSwitchSetScreen({ navigation, route }: ScreenProps<'RandomSwitchSetScreen'>) {
  const { id, optType } = route.params
  // The initializer runs once, so the page keeps the same starting rule while it is open. Without
  // this, each render of a new rule would call createRandomSwitch again. The rules may not be
  // loaded yet, hence the optional call.
  const [first] = useState(
    () => smartCenterStore.randomSwitches?.find((rule) => rule?.id === id) ?? createRandomSwitch(),
  )
  useCloseWithHome(navigation)
  const draft = useDraft(() => editedRule(entryOf(rulesOfHome(), first, undefined, optType === 'edit')))
  const nameFault = useFault()
  const rule = readRule(draft.value)
  const { name, repeat } = rule

  const save = async () => {
    // A missing name is told at its field, the other faults as a toast. A name of spaces counts as
    // missing.
    if (!name.trim()) return nameFault.tell(I18n.t('SMART_CENTER_SIM_NO_NAME'))
    const fault = findFault(rule)
    return fault ? toast(fault) : saveAndTell(draft)
  }
  // The rule is removed by its id from the list that change passes in, so the other rules in it
  // are kept. The page closes only if the change succeeds; otherwise it stays open.
  const [isDeleting, remove] = useOnce(async () => {
    const isSure = await askToDelete({ title: I18n.t('SMART_CENTER_SIM_DELETE', { name }) })
    if (isSure && (await rulesOfHome().change((rules) => rules.filter((one) => one?.id !== id)))) closePage(navigation)
  })

  // These are the devices of the executors that findExecutors returns. The count, the names and
  // the ticks on the next page all follow from them.
  const ids = findExecutors(rule).map(({ deviceInfo }) => deviceInfo.deviceid)
  const chooseDevices = () => {
    // An empty offer is final only once the whole home is known. Before that, devices may still be
    // on their way, so the page opens anyway.
    if (!getOfferedDevices(ids).length && wholeHome()) return toast('SMART_CENTER_NO_DEVICE_TO_USE')
    navigation.navigate('DeviceSelectionScreen', {
      selected: ids,
      onPressSave(things: Thing[]) {
        const chosen = things.map(({ deviceid }) => deviceid)
        // Read when the user saves, not when the page opens, so it reflects the devices that the
        // store holds by then.
        const offered = smartCenterStore.randomSwitchExecutionDeviceList.map(({ deviceid }) => deviceid)
        // a device that wasn't offered can't have been unticked
        const isKept = ({ deviceInfo: { deviceid } }: Executor) =>
          chosen.includes(deviceid) || !offered.includes(deviceid)
        const isThere = ({ deviceid }: Thing) =>
          rule.executors.some(({ deviceInfo }) => deviceInfo.deviceid === deviceid)
        // Devices that the rule has already keep their stored executor. Making a new one for them
        // would replace what the rule holds about them.
        const added = things.filter((thing) => !isThere(thing))
        // Example: the rule has a, b and x, the store offers a, b and c, and the user chose a and
        // c. Then a stays as chosen, x stays as it wasn't offered, b goes, and c is added at the
        // end. The rule here is the one from the render in which the row was pressed, and so
        // serves as the base of the merge below.
        const executors = [...rule.executors.filter(isKept), ...added.map(toExecutor)]
        // another phone may have changed the rule while the user chose
        draft.edit({ executors: mergeEdits(rule.executors, executors, draft.value.executors) })
      },
    })
  }
  // A device that can't be found has no name to show and is skipped, so the row can say 3 and list
  // two names.
  const names = ids.flatMap((deviceid) => ThingsStore.findDeviceEntityById(deviceid)?.name ?? [])
  return (
    <Page
      navigation={navigation}
      title={I18n.t('SMART_CENTER_MODULE_SIM_SET')}
      draft={draft}
      save={save}
      bottom={optType === 'edit' && <DangerButton name={I18n.t('DELETE')} busy={isDeleting} onPress={remove} />}
    >
      <Group>
        <QXTextInput
          leftText={I18n.t('SMART_CENTER_SIM_NAME')}
          isAtEnd
          accessibilityLabel={I18n.t('SMART_CENTER_SIM_NAME')}
          maxLength={maxNameLength}
          fault={nameFault}
          value={name}
          onChangeText={(text) => draft.edit({ name: text })}
        />
        <Row
          name={I18n.t('SMART_CENTER_SIM_DEVICES')}
          value={ids.length || undefined}
          description={writeList(names)}
          onPress={chooseDevices}
        />
      </Group>
      <WeekGroup
        days={getDays(repeat)}
        onChange={(days) => draft.edit({ repeat: setDays(repeat, days) })}
        empty={I18n.t('once')}
      />
      <SpanGroup span={rule} onChange={(span) => draft.edit(span)} />
    </Page>
  )
})
