import { useState } from 'react'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { CustomCameraModule } from '../../../native/cameras'
import { awaitChange } from '../../../things/changes/awaitChange'
import { useEdits } from '../../../things/changes/Draft'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { cameraWrite } from '../shared/cameraCalls'
import { attempted } from './attempted'
import { MotionRows, usualLevel } from './MotionRows'

/** Cameras count in quarters of a hundred. */
const step = 25

/** How closely a camera looks out for movement, kept on the camera itself. */
export default function IOTCameraMotionSettingScreen(props: ScreenProps<'IOTCameraMotionSettingScreen'>) {
  const { navigation, route } = props
  const { did, defaultOpen, defaultLevel, defaultWarning, onChangeSwitch } = route.params
  const edits = useEdits(() => ({ level: defaultOpen ? defaultLevel : 0, isWarning: defaultWarning }))
  const { level, isWarning } = edits.value
  const [last, remember] = useState(defaultLevel || usualLevel)
  const setLevel = (next: number) => {
    remember(next || level || last)
    edits.edit({ level: next })
  }

  const save = async () => {
    const write = () => cameraWrite(() => CustomCameraModule.setMotionStatus(did, level * step, Number(isWarning)))
    const isDone = await awaitChange(attempted('motion', write))
    if (isDone) {
      onChangeSwitch?.(level, isWarning)
      AppEventEmitter.emit(AppEventEmitter.EVENT.CameraMotionSettingUpdate, { did, level, isWarning })
    }
    return isDone
  }
  const openTimes = () => navigation.push('IOTCameraScheMotionScreen', { did, title: I18n.t('CAMERA_MOTION_TIME') })
  return (
    <Page navigation={navigation} title={I18n.t('MEARI_MOTION_CHECK')} draft={{ isChanged: edits.isChanged, save }}>
      <MotionRows
        level={level}
        isNotified={isWarning}
        onToggle={(isOn) => setLevel(isOn ? last : 0)}
        onLevel={setLevel}
        onNotice={(isOn) => edits.edit({ isWarning: isOn })}
      >
        <Row name={I18n.t('CAMERA_MOTION_TIME')} onPress={openTimes} />
      </MotionRows>
    </Page>
  )
}
