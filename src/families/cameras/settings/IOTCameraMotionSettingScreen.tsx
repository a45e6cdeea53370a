import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { isSame, mergeEdits } from '../../../things/changes/mergeEdits'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { useLoaded } from '../../../ui/page/useLoaded'
import { askLinked } from '../p2p/askLinked'
import { type Motion, readMotion, writeMotion } from '../p2p/motion'
import { attempted } from './attempted'
import { MotionRows, usualLevel } from './MotionRows'
import { ownersOnly } from './ownersOnly'

/** How closely a camera looks out for movement, kept on the camera itself. */
export default observer(function IOTCameraMotionSettingScreen(props: ScreenProps<'IOTCameraMotionSettingScreen'>) {
  const { navigation, route } = props
  const { did, defaultOpen, defaultLevel, defaultWarning, onChangeSwitch } = route.params
  const fixed = ownersOnly(useCurrentThing(route.params.thing, navigation))
  const { value: told } = useLoaded(did, () => askLinked(did, () => readMotion(did)))
  const known = told ?? { level: defaultOpen ? defaultLevel : 0, isWarning: defaultWarning }
  /** What was touched here; all else follows the camera, which others may set, too. */
  const [mine, change] = useState<Partial<Motion>>({})
  const now: Motion = { ...known, ...mine }
  const [chosen, remember] = useState<number>()
  const setLevel = (level: number) => {
    remember(level || now.level)
    change((latest) => ({ ...latest, level }))
  }

  const save = async () => {
    const write = async () => {
      const next = mergeEdits(known, now, await readMotion(did))
      await writeMotion(did, next)
      onChangeSwitch?.(next.level, next.isWarning)
      AppEventEmitter.emit(AppEventEmitter.EVENT.CameraMotionSettingUpdate, { did, ...next })
    }
    return awaitChange(attempted('motion', write, did))
  }
  const openTimes = () => navigation.push('IOTCameraScheMotionScreen', { did, title: I18n.t('CAMERA_MOTION_TIME') })
  return (
    <Page navigation={navigation} title={I18n.t('MEARI_MOTION_CHECK')} draft={{ isChanged: !isSame(now, known), save }}>
      <MotionRows
        level={now.level}
        isNotified={now.isWarning}
        fixed={fixed}
        onToggle={(isOn) => setLevel(isOn ? (chosen ?? (known.level || usualLevel)) : 0)}
        onLevel={setLevel}
        onNotice={(isWarning) => change((latest) => ({ ...latest, isWarning }))}
      >
        <Row name={I18n.t('CAMERA_MOTION_TIME')} onPress={openTimes} {...fixed} />
      </MotionRows>
    </Page>
  )
})
