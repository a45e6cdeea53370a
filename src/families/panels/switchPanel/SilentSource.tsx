/*
 * `describeSilentSource` decides whether there is a warning, and its text becomes the row's name;
 * without a text nothing is drawn. A press binds the panel to its own sensor, and the row is busy
 * while that is asked.
 */
import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { useAsked } from '../../../things/command/useAsked'
import type { Thing } from '../../../things/model/Thing'
import { TriangleAlert } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { bindSource } from './bindSource'
import { describeSilentSource, sources } from './source'

/** Warns that the panel's external sensor is offline, and offers to use the panel's own sensor. */
export const SilentSource = observer(function SilentSource({ thing }: { thing: Thing }) {
  // This hook has to stay above the early return, since hooks must run in the same order on each
  // render.
  const [asked, ask] = useAsked<'own'>()
  const silence = describeSilentSource(thing)
  if (!silence) return null
  const takeOwn = () => ask('own', bindSource(thing, { tempsource: sources.builtIn, deviceid: thing.deviceid }))
  return (
    <Group>
      <Row
        icon={TriangleAlert}
        name={silence}
        description={I18n.t('SOURCE_USE_OWN')}
        busy={asked === 'own'}
        arrow={false}
        onPress={() => void takeOwn()}
      />
    </Group>
  )
})
