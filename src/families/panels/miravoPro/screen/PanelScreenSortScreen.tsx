/*
 * Sorts, hides and adds pages in a draft of its own, which starts from the choice handed over by
 * the page before. `splitPages` turns the draft into the two lists, and each change returns to it
 * through `arrangePages`. `Page` gets a wrapper that judges changes differently and reports a
 * successful save back.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useDraft } from '../../../../things/changes/Draft'
import { isSame } from '../../../../things/changes/mergeEdits'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { House, LayoutGrid } from '../../../../ui/icons'
import { ShownList } from '../../../../ui/lists/ShownList'
import { Page } from '../../../../ui/page/Page'
import { arrangePages, devicePage, getFirstPageName, getPages, shownPagesOf, splitPages } from './shownPages'

/** Sorts the pages that the panel shows, and hides or adds some. */
export default observer(function PanelScreenSortScreen({ navigation, route }: ScreenProps<'PanelScreenSortScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => shownPagesOf(thing))
  const { chosen, onSaved } = route.params
  // Runs again only when `draft` or `chosen` is another object; on every render, it would
  // overwrite the user's sorting.
  useEffect(() => draft.edit(chosen), [draft, chosen])
  // Arriving with unsaved ticks and sorting nothing gives `isChanged` false but `canSave` true, so
  // the ticks can be saved from here.
  const pageDraft = {
    isChanged: draft.isChanged && !isSame(draft.value, chosen), // the page before still has its ticks
    canSave: draft.isChanged,
    async save() {
      // `onSaved` has to wait for success, because it reads the stored record.
      const isDone = await draft.save()
      if (isDone) onSaved()
      return isDone
    },
  }
  const pages = getPages(thing)
  const value = I18n.t('DEFAULT_SCREEN_UIID195')
  return (
    <Page navigation={navigation} title={I18n.t('PANEL_PAGES_ORDER')} draft={pageDraft} scrolls={false}>
      <ShownList
        {...splitPages(draft.value, pages)}
        describe={(page) => page}
        parts={{
          shown: { title: I18n.t('Displayed'), empty: '' },
          hidden: { title: I18n.t('Not_Displayed'), empty: I18n.t('PANEL_NO_PAGES') },
        }}
        fixed={{
          first: { id: 'home', name: I18n.t('HOME_SCREEN'), icon: House, value },
          last: { id: devicePage, name: getFirstPageName(thing), icon: LayoutGrid, value },
        }}
        onChange={(shown) => draft.edit(arrangePages(draft.value, pages, shown))}
      />
    </Page>
  )
})
