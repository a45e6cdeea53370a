/*
 * Shows one switch for whether an old phone films, and a row that opens its list of recordings.
 * The level behind the switch comes from three places: the user's choice on this page, the value
 * that the thing reports, and an answer asked over the live connection. Turning the switch sends a
 * new level over that same connection, and the choice is kept only once the phone has accepted it.
 * A failed question matters only while no level is known from elsewhere.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isRecord, readNumber, toNumber } from '../../../core/util/outside'
import { useChosen } from '../../../things/kits/useChosen'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { useLoaded } from '../../../ui/page/useLoaded'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { findPictureLack } from '../webrtc/findPictureLack'
import { findFetch } from '../webrtc/viewers'
import { attempted } from './attempted'
import { defaultLevel } from './MotionRows'
import { ownersOnly } from './ownersOnly'

/** Returns the camera's answer. Throws if there is none, or if it is an error. */
function requireAnswer(answer: unknown): Record<string, unknown> {
  // An `error` of 0 means success. With no connection the optional calls below yield undefined,
  // which ends here as a failure too.
  if (!isRecord(answer) || toNumber(answer['error']) !== 0) throw new Error('no answer')
  return answer
}

/**
 * Recording settings of an old phone that serves as a camera. They are sent over the connection of its live page, which
 * stays open below other pages.
 */
export default observer(function PhoneCameraLocalRecordSettingScreen(
  props: ScreenProps<'PhoneCameraLocalRecordSettingScreen'>,
) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { deviceid } = thing
  const title = I18n.t('IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE')
  const { value, hasFailed, retry } = useLoaded(deviceid, async () =>
    toNumber(requireAnswer(await findFetch(deviceid)?.checkMotionDetect())['motion_detect']),
  )
  const reported = readNumber(thing.protocol.getReported('motion_detect'))
  const [chosen, choose] = useChosen<number>(reported)
  // `??` rather than `||`, because 0 is a real level that means off and must not fall through to
  // an older value.
  const level = chosen ?? reported ?? value

  const toggleRecording = async (isOn: boolean) => {
    // Turning on resumes a known level: with level 0 and a loaded value of 3 it sends 3, and with
    // neither it sends 2.
    const next = isOn ? level || value || defaultLevel : 0
    const isDone = await attempted('film', async () =>
      requireAnswer(await findFetch(deviceid)?.updateMotionDetect(next)),
    )
    if (isDone) choose(next)
    return isDone
  }
  // If `findPictureLack` gives a reason, it replaces the whole page; otherwise the error with its
  // retry button is shown.
  const lack = hasFailed && level === undefined && findPictureLack(navigation, thing)
  if (lack)
    return (
      <Page navigation={navigation} title={title}>
        <EmptyState {...lack} />
      </Page>
    )
  return (
    <Page navigation={navigation} title={title}>
      {hasFailed && level === undefined ? (
        <ErrorState onRetry={retry} />
      ) : (
        <Group note={I18n.t('PHONE_CAMERA_FILMS_NOTE')}>
          <Row
            name={I18n.t('PHONE_CAMERA_FILMS')}
            on={Boolean(level)}
            busy={level === undefined}
            disabled={level === undefined}
            onToggle={toggleRecording}
            {...ownersOnly(thing)}
          />
        </Group>
      )}
      <Group>
        <Row name={I18n.t('VIDEO_LIST')} onPress={() => navigation.push('PhoneCameraRecordListScreen', { thing })} />
      </Group>
    </Page>
  )
})
