/*
 * Edits the motion detection that the camera stores: its level, its notices and a way to its
 * times. What the camera reports and what the user changed are kept apart and laid over each other
 * for display. Saving reads the camera once more and merges the edits into that, so that a change
 * from another phone isn't overwritten by an old value.
 */
import { observer } from 'mobx-react-lite'
import { type Dispatch, type SetStateAction, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { isSame, mergeEdits } from '../../../things/changes/mergeEdits'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { type Motion, readMotion, writeMotion } from '../p2p/motion'
import { attempted } from './attempted'
import { LoadingPage } from './LoadingPage'
import { defaultLevel, MotionRows } from './MotionRows'
import { ownersOnly } from './ownersOnly'

type Props = ScreenProps<'IOTCameraMotionSettingScreen'>

interface EditorProps extends Props {
  known: Motion
  /** What the user has changed here. The rest follows the camera, which other phones may set, too. */
  edits: Partial<Motion>
  setEdits: Dispatch<SetStateAction<Partial<Motion>>>
}

const MotionEditor = observer(function MotionEditor({ navigation, route, known, edits, setEdits }: EditorProps) {
  const { did } = route.params
  const disabledForGuests = ownersOnly(useCurrentThing(route.params.thing, navigation))
  // Edits win over the camera's values. With a known level of 2 and edits of `{ isWarning: true
  // }`, the page shows level 2 with notices on; if the camera then reports level 3, the page
  // follows.
  const now: Motion = { ...known, ...edits }
  const [lastLevel, setLastLevel] = useState<number>()
  // Level 0 means off. Turning off at level 3 calls this with 0, so `lastLevel` takes 3 from `now`
  // and turning on again brings 3 back. If no level was set here yet, the toggle below falls back
  // to the camera's level, or to `defaultLevel` when that is 0.
  const setLevel = (level: number) => {
    setLastLevel(level || now.level)
    setEdits((latest) => ({ ...latest, level }))
  }

  const save = () => {
    // A merge of three: `known` shows what the user started from, `now` what they want, and the
    // fresh reading what the camera has by now. Reading inside `write` keeps the gap before
    // writing short.
    const write = async () => writeMotion(did, mergeEdits(known, now, await readMotion(did)))
    return awaitChange(attempted('motion', write, did))
  }
  const openTimes = () => navigation.push('IOTCameraScheMotionScreen', { did, title: I18n.t('CAMERA_MOTION_TIME') })
  // The draft counts as changed by comparing values, so setting a row back to what the camera has
  // leaves nothing to save.
  return (
    <Page navigation={navigation} title={I18n.t('MEARI_MOTION_CHECK')} draft={{ isChanged: !isSame(now, known), save }}>
      <MotionRows
        level={now.level}
        isNotified={now.isWarning}
        disabledForGuests={disabledForGuests}
        onToggle={(isOn) => setLevel(isOn ? (lastLevel ?? (known.level || defaultLevel)) : 0)}
        onLevel={setLevel}
        onNotice={(isWarning) => setEdits((latest) => ({ ...latest, isWarning }))}
      >
        <Row name={I18n.t('CAMERA_MOTION_TIME')} onPress={openTimes} {...disabledForGuests} />
      </MotionRows>
    </Page>
  )
})

/** Settings of motion detection, which are kept on the camera itself. */
export default function IOTCameraMotionSettingScreen(props: Props) {
  const { did } = props.route.params
  const [edits, setEdits] = useState<Partial<Motion>>({}) // not in the editor, which is gone while the camera is silent
  return (
    <LoadingPage
      refreshes
      navigation={props.navigation}
      title={I18n.t('MEARI_MOTION_CHECK')}
      did={did}
      load={() => readMotion(did)}
    >
      {(known) => <MotionEditor {...props} {...{ known, edits, setEdits }} />}
    </LoadingPage>
  )
}
