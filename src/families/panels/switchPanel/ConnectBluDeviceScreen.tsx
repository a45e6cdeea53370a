/*
 * Tells the panel to pair a Bluetooth sensor and shows how far it has come. The pairing runs on
 * the panel: this page sends one command and then watches the reported `blePairProgress` and
 * `bleSensorState`. `useSearch` turns these into a stage, and the stage selects the icon, the
 * texts and what the button does. A search that is already running is picked up without a new
 * command.
 */
import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Rings } from '../../../ui/drawings/Rings'
import { Bluetooth, CircleAlert, CircleCheck } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'

/**
 * A search leads from `ready` to `looking` and from there to `done` or `failed`. One that wasn't
 * started here returns to `ready` instead of `failed`.
 */
type Stage = 'ready' | 'looking' | 'done' | 'failed'
const complete = 100
/**
 * In milliseconds: one minute, counted from when the panel has accepted the command.
 */
const searchTimeout = 60_000

/**
 * Has an entry for each `Stage`. `as const` keeps the texts as exact keys, which `I18n.t` can
 * check.
 */
const looks = {
  ready: { icon: Bluetooth, title: 'BLU_READY', desc: 'BLU_READY_DESC', button: 'BLU_CONNECT' },
  looking: { icon: Bluetooth, title: 'BLU_LOOKING', desc: 'BLU_LOOKING_DESC', button: 'BLU_CONNECT' },
  done: { icon: CircleCheck, title: 'BLU_DONE', desc: 'BLU_DONE_DESC', button: 'FINISH' },
  failed: { icon: CircleAlert, title: 'BLU_FAILED', desc: 'BLU_READY_DESC', button: 'RETRY' },
} as const

const getState = (panel: Thing) => stateOf(toCurrent(panel), INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)
/**
 * Either sign is enough: a progress of 100 or a sensor state of 1. A panel without this protocol
 * counts as not paired.
 */
const isPaired = (panel: Thing): boolean => {
  const { blePairProgress, bleSensorState } = getState(panel) ?? {}
  return blePairProgress === complete || bleSensorState === 1
}

/**
 * Starts the panel's search for a sensor and follows it, also if it was started on another phone or before this page
 * was left.
 */
function useSearch(thing: Thing) {
  // A panel that already has its sensor opens as done, without a search.
  const [stage, setStage] = useState<Stage>(() => (getState(thing)?.bleSensorState === 1 ? 'done' : 'ready'))
  const turn = useRef(0) // the number of the newest search: older ones no longer change the page
  // Numbers of searches begin at 1, so after the page is left none of those running equals -1, and
  // they no longer set the stage.
  useEffect(() => () => void (turn.current = -1), [])
  /** Begins a search and shows it until the sensor is paired; `stageIfFailed` is shown if that fails. */
  const follow = useCallback(
    async (begin: () => Promise<boolean>, stageIfFailed: Stage) => {
      // Taking a new number makes any earlier search outdated, even if its wait ends later.
      const own = ++turn.current
      setStage('looking')
      // If the command fails, there is no wait at all. `when` rejects once the time is up, which
      // is turned into false here, so a timeout and a refused command end in the same stage.
      const isDone =
        (await begin()) &&
        (await when(() => isPaired(thing), { timeout: searchTimeout }).then(
          () => true,
          () => false,
        ))
      if (own === turn.current) setStage(isDone ? 'done' : stageIfFailed)
    },
    [thing],
  )
  const search = () => {
    // Without this a progress of 100 left from before would make `isPaired` true at once, and the
    // page would report success before the panel has searched.
    getState(thing)?.updateParams({ blePairProgress: 0 }) // the progress of an earlier search
    return follow(() => commandThing(thing, { bleSensor: 'pair' }), 'failed')
  }
  const progress = getState(thing)?.blePairProgress ?? 0
  // With the stage `ready`, a progress of 40 means that a search is under way which this page
  // didn't begin. At 0 nothing has started, and at 100 it is over.
  const isElsewhere = stage === 'ready' && progress > 0 && progress < complete
  const seen = useRef(0)
  useEffect(() => {
    if (!isElsewhere || seen.current === progress) return // a search that never ended reports the same progress for ever
    seen.current = progress
    // The search is already running, so there is no command to send and `begin` just succeeds. If
    // it doesn't end in time, the page goes back to `ready` and offers a search of its own.
    void follow(async () => true, 'ready')
  }, [isElsewhere, progress, follow])
  return { stage, progress, search }
}

/** Lets the panel search for a small Bluetooth sensor, and shows the progress. */
export default observer(function ConnectBluDeviceScreen(props: ScreenProps<'ConnectBluDeviceScreen'>) {
  const { navigation, route } = props
  const styles = pairStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const { stage, progress, search } = useSearch(thing)
  const { icon: Icon, title, desc, button } = looks[stage]
  // Icon and rings share this color, so a failure shows in both.
  const color = (stage === 'failed' ? styles.failed : styles.icon).color as string
  return (
    <Page
      navigation={navigation}
      title={I18n.t('CONNECT_BLU_DEVICE')}
      bottom={
        <MainButton
          name={I18n.t(button)}
          busy={stage === 'looking'}
          onPress={() => (stage === 'done' ? closePage(navigation) : void search())}
        />
      }
    >
      <View style={styles.content}>
        <Rings color={color} tint={styles.tint.color as string} isMoving={stage === 'looking'}>
          {stage === 'looking' ? (
            <QXText role="display" digits>
              {writePercent(progress)}
            </QXText>
          ) : (
            <Icon size={HorizontalSize(120)} color={color} />
          )}
        </Rings>
        <QXText role="title" style={styles.text}>
          {I18n.t(title)}
        </QXText>
        <QXText role="body" style={styles.text}>
          {I18n.t(desc)}
        </QXText>
      </View>
    </Page>
  )
})

/**
 * `icon`, `failed` and `tint` aren't applied as styles: the page only reads their colors and
 * passes them to the drawing.
 */
const pairStyles = createStyles((colors) => ({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: HorizontalSize(20) },
  icon: { color: colors.highLightTextColor },
  failed: { color: colors.errorTextColor },
  tint: { color: colors.veilColor },
  text: { textAlign: 'center' },
}))
