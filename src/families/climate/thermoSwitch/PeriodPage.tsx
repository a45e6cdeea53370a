import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { describeDays, describeSpan } from '../autoControl/words'
import type { PeriodList } from './PeriodList'
import type { CloudTimerPeriod } from './periods'

interface Props {
  list: PeriodList
  navigation: ScreenNavigation
  title: TextKey
  emptyTitle: TextKey
  emptyText: TextKey
  note: string
  add(): void
  open(period: CloudTimerPeriod): void
  describe?(period: CloudTimerPeriod): string[]
  onEnable(next: boolean): unknown
}

const describeTime = ({ spanType, startAt, endAt }: CloudTimerPeriod): string =>
  spanType === 'any' ? I18n.t('SCENE_TIME_ALL_DAY') : describeSpan(startAt, endAt)

/** A device's periods of the week; the cloud keeps them. */
export const PeriodPage = observer(function PeriodPage(props: Props) {
  const { list, navigation, title, emptyTitle, emptyText, note, add, open, describe, onEnable } = props
  const { effectiveTimeList: periods, state, enableFlag } = list
  useEffect(() => void list.load(), [list])

  let content: ReactNode = null
  if (state === 'failed') content = <ErrorState onRetry={() => void list.load()} />
  else if (state === 'known' && !periods.length)
    content = (
      <EmptyState
        drawing="noTimers"
        title={I18n.t(emptyTitle)}
        desc={I18n.t(emptyText)}
        buttonText={I18n.t('ADD')}
        onPress={add}
      />
    )
  else if (periods.length)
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
  const mayAdd = state === 'known' && periods.length > 0
  return (
    <Page
      navigation={navigation}
      title={I18n.t(title)}
      bottom={mayAdd && <QuietButton name={I18n.t('ADD')} onPress={add} />}
    >
      {content}
    </Page>
  )
})
