/*
 * Draws a list of weekly periods and leaves it to the caller what adding, opening and switching
 * do, so one page can serve lists of different kinds. `useFresh` gets the list's loader, and the
 * list's state then picks the content: nothing or an error while it is unknown, an empty state, or
 * a switch above the rows. Pressing a row hands its period back through `open`.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { useFresh } from '../../../things/changes/useFresh'
import type { Thing } from '../../../things/model/Thing'
import { PlanPage } from '../../../things/timers/PlanPage'
import { AddButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { describeDays, describeSpan } from '../autoControl/words'
import type { PeriodList } from './PeriodList'
import type { CloudTimerPeriod } from './periods'

interface Props {
  thing: Thing
  list: PeriodList
  navigation: ScreenNavigation
  title: TextKey
  emptyTitle: TextKey
  emptyText: TextKey
  note: string
  add(): void
  open(period: CloudTimerPeriod): void
  /**
   * More lines for a row, put below its days. Empty ones are dropped, so they leave no blank line.
   */
  describe?(period: CloudTimerPeriod): string[]
  onEnable(next: boolean): unknown
}

/**
 * With "any" the hours are ignored, whatever `startAt` and `endAt` still hold.
 */
const describeTime = ({ spanType, startAt, endAt }: CloudTimerPeriod): string =>
  spanType === 'any' ? I18n.t('SCENE_TIME_ALL_DAY') : describeSpan(startAt, endAt)

/** Shows a device's weekly periods, which the cloud stores. */
export const PeriodPage = observer(function PeriodPage(props: Props) {
  const { thing, list, navigation, title, emptyTitle, emptyText, note, add, open, describe, onEnable } = props
  const { effectiveTimeList: periods, isKnown, hasFailed, enableFlag } = list
  useFresh(list.load)

  let content: ReactNode = null
  // Until the list is known and as long as nothing has failed, this is `false`, which React draws
  // as nothing. An unloaded list is thus never presented as an empty one.
  if (!isKnown) content = hasFailed && <ErrorState onRetry={() => void list.load()} />
  else if (!periods.length)
    content = (
      <EmptyState
        drawing="noTimers"
        title={I18n.t(emptyTitle)}
        desc={I18n.t(emptyText)}
        buttonText={I18n.t('ADD')}
        onPress={add}
      />
    )
  else
    content = (
      <>
        <Group>
          <Row name={I18n.t('Enabled')} on={enableFlag} onToggle={onEnable} />
        </Group>
        <Group note={note}>
          {periods.map((period) => (
            <Row
              key={period.tid}
              name={describeTime(period)}
              description={[describeDays(period.days), ...(describe?.(period) ?? [])].filter(Boolean).join('\n')}
              onPress={() => open(period)}
            />
          ))}
        </Group>
      </>
    )
  // The empty state has its own add button, so the one at the bottom appears only with periods.
  return (
    <PlanPage
      thing={thing}
      navigation={navigation}
      title={I18n.t(title)}
      bottom={periods.length > 0 && <AddButton onPress={add} />}
    >
      {content}
    </PlanPage>
  )
})
