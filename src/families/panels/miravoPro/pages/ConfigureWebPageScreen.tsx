import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { mergeOrder } from '../../../../things/changes/mergeEdits'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { Globe } from '../../../../ui/icons'
import { QuietButton } from '../../../../ui/page/Buttons'
import { Page } from '../../../../ui/page/Page'
import { EmptyState } from '../../../../ui/small/EmptyState'
import { SortedRows } from './SortedRows'
import { getReadable, maxWebsites, websitesOf } from './websites'

/** Lists and sorts the web pages that a panel offers. */
export default observer(function ConfigureWebPageScreen({ navigation, route }: ScreenProps<'ConfigureWebPageScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const list = websitesOf(thing)
  const websites = getReadable(list.getKnown())
  const openEditor = (id?: string) => navigation.push('BrowserEditScreen', { thing, ...(id && { id }) })
  const sort = (ids: readonly string[]) =>
    list.change((fresh) =>
      mergeOrder(
        fresh,
        ids.flatMap((id) => fresh.find((one) => one?.id === id) ?? []),
      ),
    )
  const isFull = list.getKnown().length >= maxWebsites
  return (
    <Page
      navigation={navigation}
      title={I18n.t('WEBPAGES')}
      scrolls={!websites.length}
      bottom={websites.length > 0 && !isFull && <QuietButton name={I18n.t('ADD')} onPress={() => openEditor()} />}
    >
      {websites.length ? (
        <SortedRows
          entries={websites.map(({ id, name, url }) => ({ id, name, icon: Globe, description: url }))}
          note={I18n.t(isFull ? 'WEBPAGES_FULL' : 'PAGE_SORT_NOTE')}
          onSorted={sort}
          onPress={openEditor}
        />
      ) : (
        <EmptyState
          icon={Globe}
          title={I18n.t('NO_DEVICE_CONFIGURED_YET')}
          desc={I18n.t('WEBPAGES_NONE_DESC')}
          buttonText={I18n.t('ADD')}
          onPress={() => openEditor()}
        />
      )}
    </Page>
  )
})
