/*
 * Builds the form on which one group of meters is added or edited, with a draft holding the
 * changes until they are saved. Name, members and alarm are read from the draft at each render,
 * and each input writes back through draft.edit. Members and warning limits are picked on two
 * other screens, which hand their result back through a callback, so the draft here stays the
 * single place of unsaved values. Saving first checks the name, then the members, then the limits,
 * and stops at the first one that fails.
 */
import { observer } from 'mobx-react-lite'
import type { EnergyMember } from '../../../connectivity/http/requests/energy'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { useDraft } from '../../../things/changes/Draft'
import { mergeEdits } from '../../../things/changes/mergeEdits'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'
import { toast } from '../../../ui/toasts/ToastUtil'
import { saveAndTell } from '../core/saveAndTell'
import { askAndDelete } from './askAndDelete'
import { groupRecord, toEntries } from './groups'
import { useMeters } from './useMeters'

const maxNameLength = 40
const warningLimits = [
  ['weekVal', 'DEVICE_CONSUMPTION_WARN_WEEK'],
  ['monthVal', 'DEVICE_CONSUMPTION_WARN_MONTH'],
] as const satisfies readonly (readonly [string, TextKey])[]

/** Edits a group of meters: its name, its members, and the consumption above which the user is warned. */
export default observer(function AddEditDeviceGroupScreen({
  navigation,
  route,
}: ScreenProps<'AddEditDeviceGroupScreen'>) {
  // Without an id the page adds a group: the title changes and the delete button is left out.
  const { id } = route.params
  const draft = useDraft(() => groupRecord(id))
  const fault = useFault()
  const { findMembers } = useMeters()
  const { name = '', devices: all = [] } = draft.value
  // These are the stored entries for which useMeters finds a meter, so the list can be shorter
  // than the stored one. The row's count and the checks in save go by this list.
  const devices = findMembers(all)
  const alarm = draft.value.alarm ?? {}
  const save = () => {
    // A name of spaces counts as missing, but a valid name is saved as typed, with its outer
    // spaces.
    if (!name.trim()) return fault.tell(I18n.t('DEVICE_CONSUMPTION_NO_NAME'))
    if (!devices.length) return toast('DEVICE_CONSUMPTION_NO_MEMBER')
    // A limit of 0 counts as not set, just like undefined. With the switch off, the group may be
    // saved without limits.
    if (alarm.switch && !alarm.weekVal && !alarm.monthVal) return toast('DEVICE_CONSUMPTION_NO_LIMIT')
    // Entries without a meter are dropped from the draft before it is saved. With 5 stored entries
    // of which 3 are found, the draft is cut to those 3; if every entry is found, it stays
    // untouched.
    if (devices.length < all.length) draft.edit({ devices: toEntries(devices) })
    return saveAndTell(draft)
  }
  // The page closes if askAndDelete reports success; otherwise it stays open with the draft as it
  // was.
  const [isDeleting, remove] = useOnce(async () => {
    if (await askAndDelete(draft.value)) closePage(navigation)
  })
  return (
    <Page
      navigation={navigation}
      title={I18n.t(id ? 'EDIT' : 'ADD')}
      draft={draft}
      save={save}
      bottom={id && <DangerButton name={I18n.t('DELETE')} busy={isDeleting} onPress={remove} />}
    >
      <Group>
        <QXTextInput
          leftText={I18n.t('DEVICE_CONSUMPTION_GROUP_NAME')}
          isAtEnd
          accessibilityLabel={I18n.t('DEVICE_CONSUMPTION_GROUP_NAME')}
          maxLength={maxNameLength}
          fault={fault}
          value={name}
          onChangeText={(text) => draft.edit({ name: text })}
        />
        <Row
          name={I18n.t('CONSUMPTION_DEVICES')}
          value={devices.length || undefined}
          onPress={() =>
            navigation.navigate('DeviceChooseScreen', {
              selected: devices,
              // another phone may have changed the group while the user chose
              onChoose: (chosen: EnergyMember[]) =>
                draft.edit({
                  devices: mergeEdits(toEntries(devices), toEntries(chosen), toEntries(draft.value.devices)),
                }),
            })
          }
        />
      </Group>
      <Group note={I18n.t('DEVICE_CONSUMPTION_WARN_NOTE')}>
        <Row
          name={I18n.t('DEVICE_CONSUMPTION_WARN')}
          on={alarm.switch ?? false}
          onToggle={(on) => draft.edit({ alarm: { ...alarm, switch: on } })}
        />
        {alarm.switch &&
          warningLimits.map(([key, text]) => (
            <Row
              key={key}
              name={I18n.t(text)}
              value={writeReading(alarm[key], 'kWh')}
              onPress={() =>
                navigation.navigate('InputValueScreen', {
                  title: I18n.t(text),
                  value: alarm[key],
                  // Reads the alarm from the draft at the time of submitting, not the one from the
                  // render that opened the input, so that changes made in between are kept.
                  // Undefined clears this limit and leaves the other one alone.
                  onSubmit: (value: number | undefined) =>
                    draft.edit({ alarm: { ...draft.value.alarm, [key]: value } }),
                })
              }
            />
          ))}
      </Group>
    </Page>
  )
})
