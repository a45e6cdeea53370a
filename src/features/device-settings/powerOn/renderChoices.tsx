import { Fragment, type ReactNode } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Row } from '../../../ui/page/Row'
import { stateNames } from './powerOn'

interface Options {
  choices: readonly string[]
  picked?: string
  onPick(startup: string): void
  /** Renders the row for the user's own light. */
  renderOwnLight(): ReactNode
}

/** Renders the power-on states as rows. No component, as a `Group` puts lines only between its own children. */
export const renderChoices = ({ choices, picked, onPick, renderOwnLight }: Options): ReactNode[] =>
  choices.flatMap((startup) => [
    <Row
      key={startup}
      name={I18n.t(stateNames[startup]!)}
      picked={startup === picked}
      onPress={() => onPick(startup)}
    />,
    startup === 'diy' && picked === 'diy' && <Fragment key="own light">{renderOwnLight()}</Fragment>,
  ])
