import { type ReactNode, useState } from 'react'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { Page } from '../../../ui/page/Page'

interface Props {
  history: ReactNode
  /** Counts consumption between a start and an end that the user chooses. */
  count: ReactNode
}

const pages = { history: 'history', statistics: 'POWER_CURRENT_STATISTICS' } as const satisfies Record<string, TextKey>
type Name = keyof typeof pages

/** Two tabs: the history, and a count started by the user. A tab is built anew each time it is shown. */
export function TwoPages({ history, count }: Props) {
  const [page, setPage] = useState<Name>('history')
  const choices = (Object.keys(pages) as Name[]).map((value) => ({ value, text: I18n.t(pages[value]) }))
  const segments = (
    <ChoiceBar<Name> label={I18n.t('POWER_STATISTICS')} choices={choices} value={page} onPress={setPage} />
  )
  return (
    <Page key={page} bottom={segments}>
      {page === 'history' ? history : count}
    </Page>
  )
}
