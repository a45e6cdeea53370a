/*
 * Builds the hub's three pages from the shared security page builders and hands them `guard` or
 * `toneForm`, so that only the notices are written here. `Notices` goes into the main page as a
 * component. Each notice inside it decides for itself whether it has anything to show, so both,
 * one or neither can appear.
 */
import { due } from '../../../core/due/due'
import { observer } from 'mobx-react-lite'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { QXText } from '../../../ui/text/QXText'
import { alarmSettings } from '../../sensors/security/alarmSettings'
import { modeSettings } from '../../sensors/security/modeSettings'
import { securityPage } from '../../sensors/security/page'
import { toneForm } from '../shared/alarmForms'
import { guard } from './guard'

/** Warns that the hub's system has been opened and may have been changed. */
const OpenSystem = observer(function OpenSystem({ thing }: { thing: Thing }) {
  // Taken before the early return, since React needs a component's hooks to run in the same order
  // on every render.
  const styles = noticeStyles.use()
  // Reads `rooted` rather than `maskrom`, so that the notice also shows after developer mode was
  // turned off again.
  const isOpen = thing.protocol.rooted && DeviceFunctionCreator.isSupportDorrikMaskRomSetting(thing)
  if (!isOpen || !thing.brandLogo) return null
  return (
    <QXText role="note" style={styles.notice}>
      {I18n.t('CURRENTLY_OR_PREVIOUSLY_ENABLE_MODE')}
    </QXText>
  )
})

/** Warns that some scenes would still arm the hub with old settings. */
const OldScenes = observer(function OldScenes({ thing }: { thing: Thing }) {
  const styles = noticeStyles.use()
  // Looks for this hub's own entry by its `deviceid`: scenes that wait because of another hub give
  // no notice here.
  if (!due.findWaiting('guardScenes', thing.deviceid)) return null
  return (
    <QXText role="note" style={styles.notice}>
      {I18n.t('GUARD_SCENES_DUE', { name: thing.name })}
    </QXText>
  )
})
const Notices = ({ thing }: { thing: Thing }) => (
  <>
    <OpenSystem thing={thing} />
    <OldScenes thing={thing} />
  </>
)

/**
 * `HubScreen` and `ModeScreen` get the same `guard`, which the scenes use, too.
 */
export const HubScreen = securityPage(guard, { guideKey: 'DORRIK_ALARM_GUIDE_SHOWN', Notice: Notices, isClosed: true })
export const ModeScreen = modeSettings(guard)
/**
 * Takes the form of the tone, not `guard`: the same `toneForm` describes the sound in a scene's
 * action.
 */
export const AlarmScreen = alarmSettings(toneForm)

const noticeStyles = createStyles((colors) => ({
  notice: {
    marginHorizontal: HorizontalSize(30),
    marginBottom: HorizontalSize(16),
    borderRadius: radius.field,
    paddingVertical: HorizontalSize(18),
    paddingHorizontal: HorizontalSize(30),
    textAlign: 'center',
    color: colors.errorTextColor,
    backgroundColor: colors.errorBackgroundColor,
  },
}))
