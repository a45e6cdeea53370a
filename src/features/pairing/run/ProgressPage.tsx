import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { type PairInfo, PairTask } from '../../../connectivity/pairing/PairTask'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { CircleProgressView, type CircleProgressViewHandle } from '../../../ui/charts/CircleProgressView'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { QXText } from '../../../ui/text/QXText'
import { failAbove, findKey, type FromList, handlePairError, leavePairing, openLastPage, tryAgain } from './leave'
import { PageHead } from '../PageHead'
import { PairRun, type RunPlan } from './PairRun'
import { PairStepIndicator } from './PairStepIndicator'
import { WifiDoubt } from './WifiDoubt'

const fullRing = 10

/** How far the run is: the seconds that are left, or the rows that are done. */
function getProgress({ isCounting, secondsLeft, rows, plan }: PairRun): {
  value: number
  number: number
  unit: string
} {
  if (isCounting && !plan.isInPercent) {
    const value = (fullRing * (PairTask.TOTAL_TIME - secondsLeft)) / PairTask.TOTAL_TIME
    return { value: Math.min(value, fullRing), number: secondsLeft, unit: I18n.t('INCHING_SETTING_SECOND') }
  }
  const part = rows.filter((row) => row === 'END').length / rows.length
  return { value: fullRing * part, number: Math.round(100 * part), unit: '%' }
}

/** How far it is, and how long it may still take. */
export const Ring = observer(function Ring({ run }: { run: PairRun }) {
  const styles = pageStyles.use()
  const ring = useRef<CircleProgressViewHandle>(null)
  const { value, number, unit } = getProgress(run)
  useEffect(() => ring.current?.setProgress(value), [value])
  return (
    <View accessibilityRole="timer" accessibilityLabel={`${number} ${unit}`}>
      <CircleProgressView ref={ring} radius={HorizontalSize(150)} circleWidth={HorizontalSize(14)}>
        <View style={styles.number}>
          <QXText role="display" digits>
            {number}
          </QXText>
          <QXText role="value">{unit}</QXText>
        </View>
      </CircleProgressView>
    </View>
  )
})

const Progress = observer(function Progress({ run, checkWifi }: { run: PairRun; checkWifi(): void }) {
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
        text={`${I18n.t('MAKE_DEVICE_PAIRING')} ${I18n.t('MAKE_DEVICE_CLOSE_TO_ROUTE')}`}
      />
      <Ring run={run} />
      <View style={styles.hint}>
        {hint && (
          <QXText role="body" style={styles.centred}>
            {I18n.t(hint)}
          </QXText>
        )}
      </View>
      {isUnheard && <WifiDoubt ssid={run.pairInfo['ssid']} onPress={checkWifi} />}
      <PairStepIndicator data={plan.rows.map((text, index) => ({ text: I18n.t(text), status: rows[index]! }))} />
    </ScrollView>
  )
})

interface RunParams {
  pairInfo: PairInfo
  /** In place of all that, where the run takes over a task. */
  pairType?: number
  fromLab?: boolean
  /** From which the device was chosen; see `FromList`. */
  list?: FromList
}

/** A page that does what the plan says, and leads on when the run has ended. */
export const createProgressPage = (getPlan: RunPlan | ((params: RunParams) => RunPlan)) =>
  function ProgressPage({ navigation, route }: ScreenProps) {
    const params = route.params as RunParams
    const [run] = useState(() => {
      const { pairType, pairInfo = { pairType }, fromLab, list } = params
      const plan = typeof getPlan === 'function' ? getPlan(params) : getPlan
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
    useLayoutEffect(() => {
      const header = QXHeader.QXNavigationHeaderWithoutRightComponent({
        centerText: I18n.t('ADD_DEVICE'),
        onLeftComponentPress: run.askToQuit,
      })
      navigation.setOptions({ ...header, gestureEnabled: false })
    }, [navigation, run])
    useEffect(() => PairUtils.newRegisterBackHandlerEvent(navigation, run.askToQuit), [navigation, run])
    useEffect(() => {
      run.start()
      return () => void run.close()
    }, [run])
    const checkWifi = () => run.quit(() => tryAgain(navigation, params.pairInfo, { checksPassword: true }))
    return <Progress run={run} checkWifi={checkWifi} />
  }

const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: VerticalSize(44),
    padding: HorizontalSize(40),
  },
  centred: { textAlign: 'center' },
  number: { flexDirection: 'row', alignItems: 'baseline', gap: HorizontalSize(4) },
  hint: { minHeight: VerticalSize(96), justifyContent: 'center', paddingHorizontal: HorizontalSize(30) },
}))
