import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { twoDigits } from '../../../core/util/digits'
import { now } from '../../../core/util/now'
import { writeDate } from '../../../core/util/words'
import { readMissed } from '../../../things/changes/ofThing'
import { askThing } from '../../../things/command/askThing'
import { commandThing } from '../../../things/command/commandThing'
import { tellFailure } from '../../../things/command/tellFailure'
import { Amount } from '../../../ui/charts/Figures'
import { counterOf, type PowerCounter } from '../../../things/kits/meter/countsPower'
import type { Thing } from '../../../things/model/Thing'
import { ChevronRight } from '../../../ui/icons'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'

/** The device or outlet whose consumption is counted. */
export interface Counted {
  thing: Thing
  /** Absent for a device with one meter. */
  outlet?: number
  /** What is connected to a relay, see `WorkMode`. */
  workMode?: number
}

/** Asks the device for the current count. */
async function readCount({ thing, outlet, workMode }: Counted): Promise<void> {
  const question = counterOf(thing)?.getSendRefreshParams(outlet, workMode)
  if (!question) return
  const config = await askThing(thing, question)
  thing.updateParams(Object.fromEntries(Object.entries(config).filter(([key]) => key in question)))
}
/** Reads the count again, and shows why if that fails. */
const refresh = (counted: Counted): Promise<void> =>
  readCount(counted).catch((reply: object) => void tellFailure(counted.thing, { error: -1, ...reply }))

/**
 * The current count. Asks for it when the page opens and whenever it isn't known: the device doesn't report it by
 * itself.
 */
function useCount(counted: Counted, counter: PowerCounter, isBusy: boolean): number | string | undefined {
  const kwh = counter.getOneKwhData(counted.outlet, counted.workMode)
  const hasBegun = Boolean(counter.getStartTime(counted.outlet, counted.workMode))
  const isOld = useRef(true)
  useEffect(() => {
    const isAsked = !isOld.current && kwh !== undefined
    if (hasBegun || isBusy) isOld.current = false // starting or ending a count asks as well
    if (!hasBegun || isBusy || isAsked) return
    void readCount(counted).catch(() => undefined) // "Refresh" tells the user what is wrong
  }, [hasBegun, isBusy, kwh === undefined]) // oxlint-disable-line react/exhaustive-deps -- not for each load of the home
  return kwh
}

interface Props extends Counted {
  /** The text of the start button. */
  start?: TextKey
}
/** Counts consumption between two moments that the user chooses. */
export const CountView = observer(function CountView(props: Props) {
  const counter = counterOf(props.thing)
  return counter ? <Count {...props} counter={counter} /> : null
})

/** The count with its buttons, for devices that can count. */
const Count = observer(function Count({ start = 'start', counter, ...counted }: Props & { counter: PowerCounter }) {
  const { thing, outlet, workMode } = counted
  const styles = countStyles.use()
  const [busyButton, setBusyButton] = useState<'change' | 'refresh'>()
  const isRunning = counter.currentStart(outlet, workMode)
  const kwh = useCount(counted, counter, busyButton !== undefined)
  /** Shows the button as busy until the work has ended. */
  const during = async (what: 'change' | 'refresh', work: () => Promise<unknown>) => {
    setBusyButton(what)
    await work().finally(() => setBusyButton(undefined))
  }
  const startOrStop = async () => {
    const time = new Date(now()).toISOString()
    const getParams = () => counter.getSendTimeParams(outlet, workMode, time)
    if (!(await readMissed(thing, Object.keys(getParams())))) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
    if (counter.currentStart(outlet, workMode) !== isRunning) return // another phone has pressed the button already
    if (await commandThing(thing, getParams())) await refresh(counted)
  }
  return (
    <>
      <View style={styles.count}>
        <Amount
          role="display"
          label={I18n.t('POWER_CURRENT_STATISTICS')}
          value={typeof kwh === 'number' ? kwh.toFixed(2) : (kwh ?? '--')}
          unit="kWh"
        />
        {isRunning && <RunningTime since={counter.getStartTime(outlet, workMode)} />}
        {!counter.getStartTime(outlet, workMode) && (
          <QXText role="note" style={styles.hint}>
            {I18n.t('COUNT_HINT')}
          </QXText>
        )}
      </View>
      <Group title={I18n.t('POWER_STATISTICS_TIME')}>
        <View style={styles.times}>
          <Moment time={counter.getStartTime(outlet, workMode)} label={I18n.t('COUNT_BEGIN')} />
          <View style={I18n.isRTL() && styles.mirrored}>
            <ChevronRight size={HorizontalSize(40)} color={styles.arrow.color} />
          </View>
          <Moment time={counter.getEndTime(outlet, workMode)} label={I18n.t('COUNT_END')} />
        </View>
      </Group>
      <View style={styles.buttons}>
        <MainButton
          name={I18n.t(isRunning ? 'STOP' : start)}
          busy={busyButton === 'change'}
          onPress={() => void during('change', startOrStop)}
        />
        <QuietButton
          name={I18n.t('POWER_REFRESH')}
          busy={busyButton === 'refresh'}
          onPress={() => void during('refresh', () => refresh(counted))}
        />
      </View>
    </>
  )
})

/** The start or the end of the count. */
function Moment({ time, label }: { time: string; label: string }) {
  const styles = countStyles.use()
  const moment = dayjs(time || Number.NaN)
  const [clock, date] = moment.isValid() ? [moment.format('HH:mm:ss'), writeDate(moment)] : []
  return (
    <View accessible accessibilityLabel={[label, date, clock].filter(Boolean).join(' ')} style={styles.moment}>
      <QXText role="small">{label}</QXText>
      <QXText role="row" digits>
        {clock ?? '--'}
      </QXText>
      <QXText role="note" digits>
        {date ?? ' '}
      </QXText>
    </View>
  )
}

const second = 1000
/** How long the count has been running. */
function RunningTime({ since }: { since: string }) {
  const [time, setTime] = useState(now)
  useEffect(() => {
    const timer = setInterval(() => setTime(now()), second)
    return () => clearInterval(timer)
  }, [])
  const seconds = Math.max(0, Math.floor((time - Date.parse(since)) / second))
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60]
  return (
    <QXText role="note" digits>
      {parts.map(twoDigits).join(':')}
    </QXText>
  )
}

const countStyles = createStyles((colors) => ({
  count: { flexGrow: 1, minHeight: VerticalSize(300), alignItems: 'center', justifyContent: 'center', gap: 4 },
  hint: { maxWidth: HorizontalSize(520), textAlign: 'center' },
  times: { flexDirection: 'row', alignItems: 'center', paddingVertical: VerticalSize(28) },
  moment: { flex: 1, alignItems: 'center', gap: VerticalSize(4) },
  arrow: { color: colors.descColor },
  mirrored: { transform: [{ scaleX: -1 }] },
  buttons: { gap: VerticalSize(20) },
}))
