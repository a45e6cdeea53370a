import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXTimePicker } from '../../../ui/pickers/QXTimePicker'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { toClock, toMinutes } from '../shared/clock'
import { DetectionDurationPicker } from './DetectionDurationPicker'

const hours = 12
const toShown = (seconds: number): string => toClock(Math.min(hours * 60 - 1, Math.floor(seconds / 60)))

/** For how long "somebody is there" holds after the last movement. */
export default observer(function HoldTimeSettingScreen({ navigation, route }: ScreenProps<'HoldTimeSettingScreen'>) {
  const styles = holdStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const [before] = useState<number>(() => Number(thing.params['holdTime']) || 60)
  const [judgeTime, setTime] = useState(before)
  const inSeconds = DeviceFunctionCreator.isSupportDetectionIntervalSupportSeconds(thing)
  // the wheels tell at once what they show; a time between two minutes isn't changed by that
  const _onChangeTime = (text: string) => setTime(text === toShown(before) ? before : toMinutes(text) * 60)

  const save = async () => {
    if (!judgeTime) return ToastUtil.showToast(I18n.t('TIMING_SETTING_CANOT_ZERO'))
    if (judgeTime === before || (await sendSetting(thing, { holdTime: judgeTime }))) navigation.pop()
  }
  useHeader(navigation, I18n.t('DETECTION_DURATION'), I18n.t('Save'), save, judgeTime !== before)
  return (
    <Page>
      <Group note={I18n.t('HOLD_TIME_NOTE')}>
        <View style={styles.wheels}>
          {inSeconds ? (
            <DetectionDurationPicker value={before} onChange={setTime} />
          ) : (
            <QXTimePicker value={toShown(before)} haveSec={false} hourSum={hours} onChange={_onChangeTime} />
          )}
        </View>
      </Group>
    </Page>
  )
})

const holdStyles = createStyles((colors) => ({
  wheels: { padding: HorizontalSize(20), backgroundColor: colors.itemBackgroundColor },
}))
