/*
 * Builds two pages for the security modes of a hub: a list of the modes and an editor for one of
 * them. The list passes a mode's tag to the editor, which turns it back into the index that
 * `guard` expects. The name and alarm pages opened from the editor return their results through
 * callbacks into one draft, so all changes to a mode are saved together. Saving waits until the
 * devices behind the hub are known, and a mode without sensors goes to `askForSensors` instead.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { useDraft } from '../../../things/changes/Draft'
import { mergeEdits, toggleEntry } from '../../../things/changes/mergeEdits'
import { useFreshRecord } from '../../../things/changes/useFreshRecord'
import { findSubDevices } from '../../../things/kits/hub/subDevices'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { getDeviceSensors } from '../../../things/settings/security'
import type { Params } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { describeAlarm } from './alarmForm'
import { type GuardModes, type ModeParams, modeLooks, nameMode } from './guard'
import { askForSensors } from './page'
import { useOthers } from './useOthers'

/** Creates the page that lists the modes of a hub. A press on one opens its settings. */
export const securitySettings = (guard: GuardModes) =>
  observer(function SecuritySettings({ navigation, route }: ScreenProps<'intellSecuritySettingsScreen'>) {
    const thing = useCurrentThing(route.params.thing, navigation)
    useFreshRecord(guard, thing)
    return (
      <Page navigation={navigation} title={I18n.t('SECURITY_SETTINGS')}>
        <Group note={I18n.t('SECURITY_NOTE')}>
          {guard.tags.map((tag, place) => {
            const { name, sensors } = guard.getMode(thing, place).getKnown()
            return (
              <Row
                key={tag}
                icon={modeLooks[place]!.icon}
                name={nameMode(place, name)}
                value={I18n.t('SECURITY_SENSORS', { count: sensors.length })}
                onPress={() => navigation.push(guard.routes.mode, { thing, modeInfo: { tag } })}
              />
            )
          })}
        </Group>
      </Page>
    )
  })

const editName = (navigation: ScreenNavigation, name: string, change: (name: string) => void): void =>
  navigation.push('EditNameScreen', {
    defaultValue: name,
    navOptions: {
      centerText: I18n.t('NAME'),
      onRightComponentPress({ value, navigation: page }: { value: string; navigation: ScreenNavigation }) {
        // A name of nothing but spaces arrives as an empty one, which `nameMode` then replaces by
        // the mode's default name.
        change(value.trim())
        closePage(page)
      },
    },
  })

/** Creates the page that edits a mode: its name, siren, notice and sensors. */
export const modeSettings = (guard: GuardModes) =>
  observer(function ModeSettings({
    navigation,
    route,
  }: {
    navigation: ScreenNavigation
    route: { params: ModeParams }
  }) {
    const thing = useCurrentThing(route.params.thing, navigation)
    // The tag must be one of `guard.tags`: for an unknown one `indexOf` gives -1, which is no
    // valid place for `getMode` or `nameMode`.
    const place = guard.tags.indexOf(route.params.modeInfo.tag)
    const draft = useDraft(() => ({ ...guard.getMode(thing, place), records: ['alarm'] }))
    const { name, alarm, notify, sensors } = draft.value
    // This is the name as shown, so it may be the default one while `name` is empty. The name row
    // compares against it: confirming the default name unchanged leaves the draft untouched.
    const mode = nameMode(place, name)
    const { others, areAllKnown } = useOthers(guard, thing)
    // Leaves out devices that `findCurrent` already finds, so that they don't get a second row,
    // with the same key, beside the one from `findSubDevices`.
    const elsewhere = others.filter((device) => !findCurrent(device))
    const listed = [...findSubDevices(thing), ...elsewhere].filter(({ template }) => template.sensor)
    // Counts chosen sensors that have no row, and so can't be unpicked here. With A, B and C
    // chosen but rows only for A and B, the result is 1 and the group's note mentions it.
    const unlisted = sensors.filter(({ id }) => !listed.some(({ deviceid }) => deviceid === id)).length
    const toggleSensor = (device: Thing) => {
      // Gives the device the shape of a `ModeSensor`: `deviceid` becomes `id`, and its other
      // fields come along. `writeMode` of the cloud's modes does the reverse when saving.
      const [own] = getDeviceSensors([device]).map(({ deviceid: id, ...more }) => ({ id, ...more }))
      draft.edit({ sensors: toggleEntry(sensors, own!, guard.getMode(thing, place).getKnown().sensors) })
    }
    const save = async () => {
      // Comes first because the list of rows may be incomplete until then. If the devices can't be
      // determined, false is returned and nothing is saved.
      if (!(await areAllKnown())) return false
      return draft.value.sensors.length ? draft.save() : askForSensors(mode)
    }
    const { isChanged } = draft
    const openAlarm = () =>
      navigation.push(guard.routes.alarm, {
        thing,
        alarmInfo: alarm,
        // Runs when the alarm page saves, perhaps long after this render. `alarm` is the record
        // that page started from, `next` is its result, and `draft.value.alarm` is what the draft
        // holds by then; the merge needs all three to tell the user's changes from others.
        saveCallBack: (next: Params) => draft.edit({ alarm: mergeEdits(alarm, next, draft.value.alarm) }),
      })
    return (
      <Page
        navigation={navigation}
        title={I18n.t('SMART_SECURITY')}
        draft={{ isChanged, canSave: !sensors.length, save }}
      >
        <Group>
          <Row
            name={I18n.t('NAME')}
            value={mode}
            onPress={() => editName(navigation, mode, (next) => next !== mode && draft.edit({ name: next }))}
          />
          <Row name={I18n.t('BUZZER_ALARM_BEEPS')} value={describeAlarm(guard.alarm, alarm)} onPress={openAlarm} />
          {notify !== undefined && (
            <Row name={I18n.t('FEEDBACK_SUBOPTION_15')} on={notify} onToggle={(next) => draft.edit({ notify: next })} />
          )}
        </Group>
        <Group
          title={I18n.t('TRIGGER_SUB_DEVICE')}
          note={unlisted > 0 && I18n.t('SECURITY_UNLISTED', { count: unlisted })}
        >
          {listed.map((device) => (
            <Row
              key={device.deviceid}
              icon={getThingPicture(device)}
              name={device.name}
              picked={sensors.some(({ id }) => id === device.deviceid)}
              several
              onPress={() => toggleSensor(device)}
            />
          ))}
          {!listed.length && <Row name={I18n.t('SECURITY_NO_SENSORS')} />}
        </Group>
      </Page>
    )
  })
