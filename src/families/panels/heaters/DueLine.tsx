import { I18n } from '../../../core/texts/I18n'
import { TriangleAlert } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

/** A warning on a thermostat's page about a change that isn't complete yet. `text` says which. */
export const DueLine = ({ text }: { text: string | undefined }) =>
  text ? (
    <Group>
      <Row icon={TriangleAlert} name={I18n.t('HEATING_DUE')} description={text} />
    </Group>
  ) : null
