import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { describeSilence, isStateCurrent } from '../../../things/model/stateAge'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { MainButton } from '../../../ui/page/Buttons'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { CountdownRing } from '../shared/CountdownRing'
import { Capture, captureSeconds } from './Capture'
import { RF_HUBS_PROTOCOL } from './protocol'
import { getChannel, getLabel } from './records'

/** Learns the code of a key: the hub listens until the key is pressed on the old remote. */
export default observer(function ControllerStudyScreen({ navigation, route }: ScreenProps<'ControllerStudyScreen'>) {
  const { buttonNameItem: button } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const [protocol] = useState(() => stateOf(thing, RF_HUBS_PROTOCOL)!)
  const rfChl = getChannel(button)
  const [capture] = useState(() => new Capture(thing, protocol, rfChl))
  const [isRefused, setRefused] = useState(false)
  const [start] = useState(() => async () => {
    setRefused(false)
    setRefused(!(await capture.start()))
  })
  useEffect(() => {
    const closeWithMessage = (text: TextKey) => {
      capture.close(true)
      toast(text)
      closePage(navigation)
    }
    const stops = [
      reaction(
        () => protocol.lastLearned,
        (learned) => learned?.rfChl === rfChl && closeWithMessage('REMOTE_LEARNED'),
      ),
      // A hub learns one key at a time: now it listens for another phone.
      reaction(
        () => protocol.lastCapture,
        (asked) =>
          asked?.rfChl !== rfChl && (capture.isStarting || capture.pairing > 0) && closeWithMessage('RF_LEARNS_OTHER'),
      ),
      () => capture.close(),
    ]
    void start()
    return () => stops.forEach((stop) => stop())
  }, [capture, protocol, rfChl, start, navigation])

  const isSilent = isRefused || !isStateCurrent(thing)
  const isOver = isSilent || (capture.pairing === 0 && !capture.isStarting)
  return (
    <Page
      navigation={navigation}
      title={I18n.t('REMOTE_LEARN_KEY')}
      bottom={isOver && <MainButton name={I18n.t('RETRY')} onPress={() => void start()} />}
    >
      {isOver ? (
        <EmptyState
          drawing="failed"
          title={I18n.t(isSilent ? 'RF_NOT_LISTENING' : 'REMOTE_NOT_LEARNED')}
          desc={isSilent ? describeSilence(thing) : I18n.t('RF_LEARN_HELP')}
        />
      ) : (
        <View style={{ flexGrow: 1, justifyContent: 'center' }}>
          <CountdownRing
            length={captureSeconds}
            left={capture.pairing > 0 ? capture.pairing : captureSeconds}
            title={I18n.t('RF_LEARN_NOW', { name: getLabel(button) })}
            desc={I18n.t('RF_LEARN_HELP')}
          />
        </View>
      )}
    </Page>
  )
})
