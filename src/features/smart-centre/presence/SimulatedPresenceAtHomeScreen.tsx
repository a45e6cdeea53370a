/*
 * Shows the home's rules from the store, while loadRules fetches them and only its failure is kept
 * in the page's own state. Until the store has rules, the page shows a spinner or an error with a
 * retry. Users who may change the home can add, open and switch rules; others get plain rows that
 * only tell the state. Switching a rule writes to the home's rules at once, without a draft.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { useWhenBack } from '../../../core/navigation/useWhenBack'
import { I18n } from '../../../core/texts/I18n'
import { isRecord } from '../../../core/util/outside'
import { mayChangeHome } from '../../../things/model/homeRights'
import { UserRound } from '../../../ui/icons'
import { AddButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { TimerRow } from '../../../ui/rows/TimerRow'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { ConnectionNotice } from '../core/ConnectionNotice'
import { describeRepeat, type RandomSwitch, readHere } from '../core/randomSwitch'
import { smartCenterStore } from '../core/smartCenterStore'
import { useCloseWithHome } from '../core/useCloseWithHome'
import { useModuleHeader } from '../core/useModuleHeader'
import { findExecutors, loadRules, readRule, rulesOfHome } from './rules'

/**
 * The line below a rule's name: its times and days, or a notice if none of its devices is found.
 */
function describeRule(rule: RandomSwitch): string {
  if (!findExecutors(rule).length) return I18n.t('SMART_CENTER_SIM_LOST')
  // The times and the days are taken from the same readHere result, so that they belong together.
  // Don't mix them with the fields of the rule itself.
  const { from, to, repeat } = readHere(rule)
  return `${from}–${to} · ${describeRepeat(repeat)}`
}

/** Switches a rule on or off. Does nothing if another phone has deleted it. */
const switchRule = (id: string, enable: boolean): Promise<boolean> =>
  rulesOfHome().change((rules) => rules.map((rule) => (rule?.id === id ? { ...rule, enable } : rule)))

/** Lists the rules that switch lamps on and off while the home is empty. */
export default observer(function SimulatedPresenceAtHomeScreen({
  navigation,
}: ScreenProps<'SimulatedPresenceAtHomeScreen'>) {
  useModuleHeader(navigation, 'SimulatedPresenceAtHome')
  const [hasFailed, setFailed] = useState(false)
  // Clears the last failure first, so that a retry shows the spinner again instead of the error. A
  // failure matters only while no rules are known: once there are some, they stay on screen even
  // if a later load fails.
  const load = () => {
    setFailed(false)
    loadRules().catch(() => setFailed(true))
  }
  useWhenBack(navigation, load) // the cloud switches off a rule that runs only once
  useCloseWithHome(navigation)
  // Undefined means that the rules aren't loaded, while an empty list means that the home has
  // none; the two lead to different pages below. Entries that aren't records are dropped before
  // readRule gets them.
  const rules = smartCenterStore.randomSwitches?.filter(isRecord).map(readRule)
  // The id decides the mode: with one, the rule is edited; without one, a new rule is added.
  const open = (id?: string) => navigation.navigate('RandomSwitchSetScreen', { optType: id ? 'edit' : 'add', id })
  const isOwner = mayChangeHome()
  const add = isOwner && <AddButton name={I18n.t('SMART_CENTER_SIM_ADD')} onPress={() => open()} />
  if (!rules) return <Page>{hasFailed ? <ErrorState onRetry={load} /> : <Spinner style={{ flexGrow: 1 }} />}</Page>
  return (
    <Page bottom={add}>
      <ConnectionNotice />
      {rules.length === 0 && (
        <EmptyState
          icon={UserRound}
          title={I18n.t('SMART_CENTER_SIM_NONE')}
          desc={I18n.t(isOwner ? 'SMART_CENTER_MODULE_SIM_DESC' : 'ONLY_HOST_OPERATE')}
        />
      )}
      <Group>
        {rules.map((rule) => {
          const { id, enable } = rule
          const name = rule.name || I18n.t('SMART_CENTER_MODULE_SIM_SET')
          // Without the right to change the home, the row has neither a press nor a switch.
          if (!isOwner)
            return <Row key={id} name={name} description={describeRule(rule)} value={I18n.t(enable ? 'ON' : 'OFF')} />
          return (
            <TimerRow
              key={id}
              title={name}
              desc={describeRule(rule)}
              isOn={enable}
              onPress={() => open(id)}
              onSwitch={() => switchRule(id, !enable)}
            />
          )
        })}
      </Group>
    </Page>
  )
})
