import type { ComponentProps } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { VerticalSize } from '../../core/look/measures'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { Page } from '../../ui/page/Page'
import { QXText } from '../../ui/text/QXText'
import type { Thing } from '../model/Thing'
import { TimerManager } from './TimerManager'
import { OperationType } from './timerTypes'

/**
 * Who may say when a device does something by itself, whatever the device calls such a plan. The right to its timers covers
 * them all: schedules, rules, hours at which a door opens.
 */
export const mayPlan = (thing: Thing): boolean => TimerManager.checkTimerPermission(thing, OperationType.Edit)

/** What others are told, as a check of the record: `paramsOf(…, { check: () => refusePlan(thing) })`. */
export const refusePlan = (thing: Thing): TextKey | undefined => (mayPlan(thing) ? undefined : 'TIMER_NOT_ALLOWED')

/** A `Page` with such a plan. Who may not change it sees it as it is, and finds no "Save". */
export function PlanPage({ thing, children, ...page }: ComponentProps<typeof Page> & { thing: Thing }) {
  const styles = planStyles.use()
  if (mayPlan(thing)) return <Page {...page}>{children}</Page>
  const { navigation, title } = page
  return (
    <Page {...{ navigation, title }}>
      <QXText role="note">{I18n.t('TIMER_NOT_ALLOWED')}</QXText>
      <View pointerEvents="none" aria-disabled style={styles.plan}>
        {children}
      </View>
    </Page>
  )
}

const planStyles = createStyles(() => ({ plan: { gap: VerticalSize(36), opacity: 0.6 } }))
