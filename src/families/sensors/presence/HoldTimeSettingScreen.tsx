/*
 * Edits the `holdTime` of a presence sensor in a draft that is kept in seconds, whichever picker
 * is shown. Sensors that support seconds get three wheels, others a picker of hours and minutes
 * whose text is converted in both directions. Both pickers are remounted when the reported value
 * changes.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { QXTimePicker } from '../../../ui/pickers/QXTimePicker'
import { toast } from '../../../ui/toasts/ToastUtil'
import { clockToMinutes, minutesToClock } from '../shared/clocks'
import { DetectionDurationPicker } from './DetectionDurationPicker'
import { valueOf } from './valueOf'

/**
 * Longer times are shown as 12 * 60 - 1 = 719 minutes. Seconds are cut off: 90 is shown as 1
 * minute, and reading that back would give 60. `_onChangeTime` therefore compares the texts and
 * keeps the 90.
 */
const maxHours = 12
/** The time as the wheels for hours and minutes show it. */
const toShown = (seconds: number): string => minutesToClock(Math.min(maxHours * 60 - 1, Math.floor(seconds / 60)))

/** Sets how long after the last movement the sensor still reports a person. */
export default observer(function HoldTimeSettingScreen({ navigation, route }: ScreenProps<'HoldTimeSettingScreen'>) {
  const styles = holdStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => valueOf(thing, 'holdTime', 60))
  const { value: seconds = 0 } = draft.value
  // The default of 60 also replaces a reading of 0, so the value is never undefined and the `!`
  // holds. As the pickers' `key` it has to be the reported value: the draft's would remount them
  // at each turn.
  const reported = valueOf(thing, 'holdTime', 60).getKnown().value!
  const setTime = (value: number) => draft.edit({ value })
  const inSeconds = DeviceFunctionCreator.isSupportDetectionIntervalSupportSeconds(thing)
  // the wheels call this at once: seconds that they can't show are left as they are
  const _onChangeTime = (text: string) => setTime(text === toShown(reported) ? reported : clockToMinutes(text) * 60)

  // Hours and minutes can both be turned to 0, and such a draft isn't saved. The wheels with
  // seconds can't get there, as `toSeconds` gives at least 15.
  const save = () => (seconds ? draft.save() : toast('TIMING_SETTING_CANOT_ZERO'))
  return (
    <Page {...{ navigation, draft, save }} title={I18n.t('DETECTION_DURATION')}>
      <Group note={I18n.t('HOLD_TIME_NOTE')}>
        <View style={styles.wheels}>
          {inSeconds ? (
            <DetectionDurationPicker key={reported} value={seconds} onChange={setTime} />
          ) : (
            <QXTimePicker
              key={reported}
              value={toShown(seconds)}
              haveSec={false}
              hourSum={maxHours}
              onChange={_onChangeTime}
            />
          )}
        </View>
      </Group>
    </Page>
  )
})

const holdStyles = createStyles((colors) => ({
  wheels: { backgroundColor: colors.itemBackgroundColor },
}))
