/*
 * Shows whether developer mode is open, was open or never was, and switches it. Opening takes two
 * steps: the switch shows a question at the bottom of the page, and only its confirm button sends
 * the command. Closing is sent at once. The switch follows the reported `maskrom`, not the press.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { CustomButtonComp } from '../../../things/settings/CustomButtonComp'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { Hints } from '../../../ui/page/Steps'
import { QXText } from '../../../ui/text/QXText'
import { SystemSign } from '../shared/SystemSign'
import { DORRIK_PROTOCOL } from './protocol'

const meaning = ['DEVE_MODE_FREE', 'DEVE_MODE_RISK', 'DEVE_MODE_STAYS'] as const

/** Opens the hub's system to developers, which can't be undone completely. */
export default observer(function DorrikMaskRomSettingScreen({
  navigation,
  route,
}: ScreenProps<'DorrikMaskRomSettingScreen'>) {
  // `modeStyles` is defined below the component, which works because this runs only when the page
  // renders.
  const styles = modeStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  // Without a known state both count as false, so the sign reads as never opened. With `maskrom`
  // false and `rooted` true it says that the mode was on.
  const { rooted = false, maskrom = false } = stateOf(thing, DORRIK_PROTOCOL) ?? {}
  const [isAsking, setAsking] = useState(false)
  const sendMode = (next: boolean) => sendSetting(thing, { maskrom: next }, quietOptions)
  const [isBusy, confirm] = useOnce(() => sendMode(true))
  // The question closes when `maskrom` is reported, not when the command is answered. If sending
  // fails, it stays open for another try.
  useEffect(() => {
    if (maskrom) setAsking(false) // also when another phone has opened it
  }, [maskrom])
  // While the question is open the switch still stands at off, so a second press brings `true`
  // again. That is why it flips `isAsking`: the second press takes the question back.
  const toggleMode = (next: boolean) => (next ? setAsking(!isAsking) : sendMode(false))
  return (
    <Page
      navigation={navigation}
      title={I18n.t('DORRIK_DEVE_MODE')}
      bottom={
        isAsking &&
        !maskrom && (
          <>
            <QXText role="note" style={styles.question}>
              {I18n.t('DEVE_MODE_QUESTION', { name: thing.name })}
            </QXText>
            <CustomButtonComp type="confirm" label={I18n.t('DEVE_MODE_OPEN')} busy={isBusy} onPress={confirm} />
            <CustomButtonComp label={I18n.t('CANCEL')} onPress={() => setAsking(false)} />
          </>
        )
      }
    >
      <SystemSign
        isOpen={rooted}
        word={I18n.t(maskrom ? 'DEVE_MODE_ON' : rooted ? 'DEVE_MODE_WAS_ON' : 'DEVE_MODE_NEVER')}
      />
      <Hints hints={meaning.map((key) => I18n.t(key))} />
      <Group>
        <Row name={I18n.t('DORRIK_DEVE_MODE')} on={maskrom} onToggle={toggleMode} />
      </Group>
    </Page>
  )
})

const modeStyles = createStyles(() => ({ question: { textAlign: 'center' } }))
