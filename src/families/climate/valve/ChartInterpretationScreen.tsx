/*
 * Lists fixed help texts in one group under a translated header; it reads no device and keeps no
 * state.
 */
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/**
 * Text keys in the order shown. Each also serves as its row's React key, so none may occur twice.
 */
const lines = ['VALVE_HELP_CLOSED', 'VALVE_HELP_PART', 'VALVE_HELP_OPEN'] as const

/** Explains what the opening of a valve says about the room. */
export default function ChartInterpretationScreen({ navigation }: ScreenProps<'ChartInterpretationScreen'>) {
  useHeader(navigation, I18n.t('VALVE_HELP'))
  return (
    <Page>
      <Group>
        {lines.map((line) => (
          <Row key={line} name={I18n.t(line)} />
        ))}
      </Group>
    </Page>
  )
}
