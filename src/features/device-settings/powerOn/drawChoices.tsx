import { Fragment, type ReactNode } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Row } from '../../../ui/page/Row'
import { names } from './powerOn'

interface Options {
  choices: readonly string[]
  picked?: string
  onPick(startup: string): void
  /** Opens the page for the user's own light. */
  drawOwnLight(): ReactNode
}

/** Rows for a `Group`, which draws its lines between its own children only. */
export const drawChoices = ({ choices, picked, onPick, drawOwnLight }: Options): ReactNode[] =>
  choices.flatMap((startup) => [
    <Row key={startup} name={I18n.t(names[startup]!)} picked={startup === picked} onPress={() => onPick(startup)} />,
    startup === 'diy' && picked === 'diy' && <Fragment key="own light">{drawOwnLight()}</Fragment>,
  ])
