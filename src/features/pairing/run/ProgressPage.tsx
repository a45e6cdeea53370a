import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { CircleProgressView, type CircleProgressViewHandle } from '../../../ui/charts/CircleProgressView'
import { useScreenOn } from '../../../ui/small/useScreenOn'
import { QXText } from '../../../ui/text/QXText'
import { failAbove, findKey, type FromList, handlePairError, leavePairing, openLastPage, tryAgain } from './leave'
import { PageHead } from '../PageHead'
import { StepPicture } from '../pictures'
import { PairRun, type RunPlan } from './PairRun'
import { PairStepIndicator } from './PairStepIndicator'
import { WifiDoubt } from './WifiDoubt'
import { useBack } from '../useBack'

const fullRing = 10
const lastMinute = 60

/** What the ring shows. */
interface Progress {
  /** How much of the ring is filled; 10 is all of it. */
  value: number
  number: number
  unit: string
  /** Much time is left: the number is small then, as most runs end long before the countdown. */
  isFar?: boolean
}
/** What the ring shows of a countdown. */
export const countDown = (secondsLeft: number, seconds: number): Progress => ({
  value: Math.min((fullRing * (seconds - secondsLeft)) / seconds, fullRing),
  number: secondsLeft,
  unit: I18n.t('INCHING_SETTING_SECOND'),
})

/** How far the run is: the seconds that are left, or the rows that are done. */
function getProgress({ isCounting, secondsLeft, seconds, rows, plan }: PairRun): Progress {
  if (isCounting && !plan.isInPercent) {
    return { ...countDown(secondsLeft, seconds), isFar: secondsLeft > lastMinute }
  }
  const part = rows.filter((row) => row === 'END').length / rows.length
  return { value: fullRing * part, number: Math.round(100 * part), unit: '%' }
}

export const Ring = observer(function Ring({ run }: { run: PairRun }) {
  return <ProgressRing {...getProgress(run)} />
})
export function ProgressRing({ value, number, unit, isFar }: Progress) {
  const styles = pageStyles.use()
  const ring = useRef<CircleProgressViewHandle>(null)
  useScreenOn()
  useEffect(() => ring.current?.setProgress(value), [value])
  return (
    <View accessibilityRole="timer" accessibilityLabel={`${number} ${unit}`}>
      <CircleProgressView ref={ring} radius={HorizontalSize(150)} circleWidth={HorizontalSize(14)}>
        {isFar && <StepPicture name="near" size={HorizontalSize(164)} />}
        <View style={styles.number}>
          <QXText role={isFar ? 'value' : 'display'} digits>
            {number}
          </QXText>
          <QXText role="value">{unit}</QXText>
        </View>
      </CircleProgressView>
    </View>
  )
}

interface ViewProps {
  run: PairRun
  /** Leads back to the Wi-Fi password. */
  checkWifi?(): void
  children?: ReactNode
}
/** The content of a progress page: the ring, a hint, and the steps. */
export const RunView = observer(function RunView({ run, checkWifi, children }: ViewProps) {
  const styles = pageStyles.use()
  const insets = useSafeAreaInsets()
  const { plan, hint, rows, isUnheard } = run
  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + VerticalSize(40) }]}
    >
      <PageHead
        title={I18n.t('IN_CONNECTING')}
        text={
          plan.text ? I18n.t(plan.text) : `${I18n.t('MAKE_DEVICE_PAIRING')} ${I18n.t('MAKE_DEVICE_CLOSE_TO_ROUTE')}`
        }
      />
      <Ring run={run} />
      <View style={styles.hint}>
        {hint && (
          <QXText role="body" style={styles.centred}>
            {I18n.t(hint)}
          </QXText>
        )}
      </View>
      {isUnheard && checkWifi && <WifiDoubt ssid={run.pairInfo['ssid']} onPress={checkWifi} />}
      <PairStepIndicator data={plan.rows.map((text, index) => ({ text: I18n.t(text), status: rows[index]! }))} />
      {children && <View style={styles.wide}>{children}</View>}
    </ScrollView>
  )
})

/** Params of the pages that show a run. */
export interface RunParams {
  pairInfo: PairInfo
  /** Instead of `pairInfo`, when the run takes over a task. */
  pairType?: number
  /** The user came from the home tab, and returns there after giving up. */
  fromLab?: boolean
  /** The list from which the device was chosen. */
  list?: FromList
}

/** Starts to add a device, which is called a run, and opens the next page when it ends. Closing the page ends it, too. */
export function usePageRun(
  { navigation, route }: { navigation: ScreenNavigation; route: { key: string; params: unknown } },
  createPlan: (params: RunParams) => RunPlan,
): PairRun {
  const [run] = useState(() => {
    const params = route.params as RunParams
    const { pairType, pairInfo = { pairType }, fromLab, list } = params
    const plan = createPlan(params)
    return new PairRun(plan, pairInfo, {
      succeeded: (added) => openLastPage(navigation, findKey(navigation, plan.base) ?? route.key, added, list),
      failed(failure, info) {
        const base = findKey(navigation, plan.base)
        if (base) failAbove(navigation, base, failure)
        else handlePairError(navigation, route.key, failure, { fromLab, pairInfo: info, ...(list && { list }) })
      },
      left: (isStep) => (isStep ? navigation.goBack() : leavePairing(navigation)),
    })
  })
  useBack(navigation, run.askToQuit)
  useEffect(() => {
    run.start()
    return () => void run.close()
  }, [run])
  return run
}

/** Creates the page for one way of adding devices, which follows this plan and shows its progress. */
export const createProgressPage = (getPlan: RunPlan | ((params: RunParams) => RunPlan)) =>
  function ProgressPage(props: ScreenProps) {
    const run = usePageRun(props, (params) => (typeof getPlan === 'function' ? getPlan(params) : getPlan))
    const { pairInfo } = props.route.params as RunParams
    const checkWifi = () => run.quit(() => tryAgain(props.navigation, pairInfo, { checksPassword: true }))
    return <RunView run={run} checkWifi={checkWifi} />
  }

const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: VerticalSize(44),
    padding: HorizontalSize(28),
  },
  centred: { textAlign: 'center' },
  wide: { alignSelf: 'stretch' },
  number: { flexDirection: 'row', alignItems: 'baseline', gap: HorizontalSize(4) },
  hint: { minHeight: VerticalSize(96), justifyContent: 'center', paddingHorizontal: HorizontalSize(30) },
}))
