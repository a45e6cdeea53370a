/*
 * Shows one attempt at learning a key, as `learnFlag` of the thing's protocol state reports it.
 * The countdown ring stays until the flag says failure; then buttons offer a retry or another key.
 * Success shows a toast and closes the page. Only the retry starts learning from here, so an
 * attempt has to be started elsewhere for the ring to run.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { FLAG_LEARN_FAIL, FLAG_LEARN_SUCCESS } from '../../../connectivity/infrared/InfraredConstants'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { stateOf } from '../../../things/protocol/stateOf'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { CountdownRing } from '../shared/CountdownRing'
import { nameKey } from './keyTable'
import { INFRARED_PROTOCOL, learnSeconds } from './protocol'

/** Learns the code of a key: waits until it is pressed on the old remote, and shows the result. */
export default observer(function InfraredLearnRcScreen({ navigation, route }: ScreenProps<'InfraredLearnRcScreen'>) {
  const { thing, key } = route.params
  // Kept in state so that each render uses the same object. A thing without this protocol would
  // throw on the next line.
  const [protocol] = useState(() => stateOf(thing, INFRARED_PROTOCOL)!)
  const { learnFlag, learnCountdown } = protocol
  // Does nothing on mount; its cleanup tells the protocol that the page is gone, whichever way it
  // was left.
  useEffect(() => () => protocol._onBackFromLearnPage(), [protocol])
  useEffect(() => {
    if (learnFlag !== FLAG_LEARN_SUCCESS) return
    toast('REMOTE_LEARNED')
    closePage(navigation)
  }, [learnFlag, navigation])

  const learnAnother = () => {
    protocol._onPressContinueLearn()
    closePage(navigation)
  }
  // Any other flag, even success just before the page closes, keeps the ring.
  const hasFailed = learnFlag === FLAG_LEARN_FAIL
  const bottom = hasFailed && (
    <>
      <MainButton name={I18n.t('RETRY')} onPress={() => void protocol._startLearn({ key })} />
      <QuietButton name={I18n.t('YK_INFRARED_LEARN_ANOTHER')} onPress={learnAnother} />
    </>
  )
  return (
    <Page navigation={navigation} title={I18n.t('REMOTE_LEARN_KEY')} bottom={bottom}>
      {hasFailed ? (
        <EmptyState
          drawing="failed"
          title={I18n.t(protocol.hasSignal ? 'OPERATE_FAIL' : 'REMOTE_NOT_LEARNED')}
          desc={protocol.hasSignal ? undefined : I18n.t('YK_INFRARED_LEARN_HELP')}
        />
      ) : (
        <View style={{ flexGrow: 1, justifyContent: 'center' }}>
          <CountdownRing
            length={learnSeconds}
            left={learnCountdown}
            title={I18n.t('YK_INFRARED_LEARN_NOW', { name: nameKey(key) })}
            desc={I18n.t('YK_INFRARED_LEARN_HELP')}
          />
        </View>
      )}
    </Page>
  )
})
