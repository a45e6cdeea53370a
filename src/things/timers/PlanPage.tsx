import type { ComponentProps, ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { VerticalSize } from '../../core/look/measures'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { Page } from '../../ui/page/Page'
import { QXText } from '../../ui/text/QXText'
import type { Thing } from '../model/Thing'
import { TimerManager } from './TimerManager'
import { OperationType } from './timerTypes'

/** Whether the user may change what a device does by itself: timers, rules, the hours at which a door opens. */
export const mayPlan = (thing: Thing): boolean => TimerManager.checkTimerPermission(thing, OperationType.Edit)

/** The text for guests without that right, for `paramsOf(…, { check: () => refusePlan(thing) })`. */
export const refusePlan = (thing: Thing): TextKey | undefined => (mayPlan(thing) ? undefined : 'TIMER_NOT_ALLOWED')

interface Props extends ComponentProps<typeof Page> {
  thing: Thing
  /** Stands above the plan, and works for guests, too: the choice of the day that is shown. */
  top?: ReactNode
}
/** A `Page` for a device's plan. Guests without the right to change it can only read it, and have no "Save". */
export function PlanPage({ thing, top, children, ...page }: Props) {
  const styles = planStyles.use()
  if (mayPlan(thing))
    return (
      <Page {...page}>
        {top}
        {children}
      </Page>
    )
  const { navigation, title } = page
  return (
    <Page {...{ navigation, title }}>
      <QXText role="note">{I18n.t('TIMER_NOT_ALLOWED')}</QXText>
      {top}
      <View pointerEvents="none" aria-disabled style={styles.plan}>
        {children}
      </View>
    </Page>
  )
}

const planStyles = createStyles(() => ({ plan: { gap: VerticalSize(36), opacity: 0.6 } }))
