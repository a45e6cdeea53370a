/*
 * Draws a plain list of names passed in by the caller, or an empty state if there are none.
 */
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState } from '../../../ui/small/EmptyState'

interface Props {
  navigation: ScreenNavigation
  title: string
  /**
   * Names may repeat, as each row's key is its place in the list: two devices called "Lamp" get
   * the keys "0" and "1".
   */
  names: readonly string[]
}

/** Devices by name, to be read and no more. */
export const NamesPage = ({ navigation, title, names }: Props) => (
  <Page navigation={navigation} title={title} scrolls={false}>
    <RowList
      data={names.map((name, place) => ({ name, id: String(place) }))}
      getKey={({ id }) => id}
      renderRow={({ name }) => <Row name={name} />}
      empty={<EmptyState title={I18n.t('LIST_IS_EMPTY')} />}
    />
  </Page>
)
