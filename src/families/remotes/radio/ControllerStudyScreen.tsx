import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { tellFailure } from '../../../things/command/tellFailure'
import { toast } from '../../../ui/toasts/ToastUtil'
import { describeSilence, isHeard } from '../../../things/model/hearing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { MainButton } from '../../../ui/page/Buttons'
import { leave } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { CountdownRing } from '../shared/CountdownRing'
import { askHub } from './askHub'
import { RF_HUBS_PROTOCOL } from './protocol'
import { getChannel, getLabel } from './records'

const length = 30

/** The hub listens until the old remote's key has been pressed. */
export default observer(function ControllerStudyScreen({ navigation, route }: ScreenProps<'ControllerStudyScreen'>) {
  const { buttonNameItem: button } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const [protocol] = useState(() => stateOf(thing, RF_HUBS_PROTOCOL)!)
  const [left, setLeft] = useState(length)
  const [isRefused, setRefused] = useState(false)
  const [before, setBefore] = useState(protocol.lastLearned)
  const isListening = useRef(false)
  const latest = useRef(thing)
  useEffect(() => void (latest.current = thing))
  const rfChl = getChannel(button)

  const cancel = useCallback(() => {
    if (!isListening.current) return
    isListening.current = false
    void askHub(latest.current, rfChl, protocol.getCaptureCancelApi(), 'captureCancel', 'capture')
  }, [protocol, rfChl])
  const start = useCallback(async () => {
    isListening.current = true
    setBefore(protocol.lastLearned)
    setLeft(length)
    setRefused(false)
    const result = await askHub(latest.current, rfChl, protocol.getCaptureApi(), 'capture', 'capture')
    if (!result.error || !isListening.current) return
    cancel() // it may listen although its answer was lost
    setLeft(0)
    setRefused(true)
    tellFailure(latest.current, result)
  }, [protocol, rfChl, cancel])
  const { lastCapture } = protocol
  // A hub learns one key at a time. What another phone teaches it now isn't ours to end.
  useEffect(() => {
    if (!isListening.current || !lastCapture || lastCapture.rfChl === rfChl) return
    isListening.current = false
    toast('RF_LEARNS_OTHER')
    leave(navigation)
  }, [lastCapture]) // eslint-disable-line react-hooks/exhaustive-deps -- only at the moment in which that begins
  useEffect(() => {
    void start()
    return cancel
  }, [start, cancel])

  if (left > 0 && !isHeard(thing)) {
    setLeft(0)
    setRefused(true)
  }
  const isOver = left <= 0
  useEffect(() => {
    if (isOver) return cancel()
    const tick = setInterval(() => setLeft((seconds) => seconds - 1), 1000)
    return () => clearInterval(tick)
  }, [isOver, cancel])

  const { lastLearned } = protocol
  const isLearned = lastLearned !== before && lastLearned?.rfChl === rfChl
  useEffect(() => {
    if (!isLearned) return
    isListening.current = false
    toast('REMOTE_LEARNED')
    leave(navigation)
  }, [isLearned, navigation])

  return (
    <Page
      navigation={navigation}
      title={I18n.t('REMOTE_LEARN_KEY')}
      bottom={isOver && <MainButton name={I18n.t('RETRY')} onPress={() => void start()} />}
    >
      {isOver ? (
        <EmptyState
          drawing="failed"
          title={I18n.t(isRefused ? 'RF_NOT_LISTENING' : 'REMOTE_NOT_LEARNED')}
          desc={isRefused ? describeSilence(thing) : I18n.t('RF_LEARN_HELP')}
        />
      ) : (
        <View style={{ flexGrow: 1, justifyContent: 'center' }}>
          <CountdownRing
            {...{ length, left }}
            title={I18n.t('RF_LEARN_NOW', { name: getLabel(button) })}
            desc={I18n.t('RF_LEARN_HELP')}
          />
        </View>
      )}
    </Page>
  )
})
