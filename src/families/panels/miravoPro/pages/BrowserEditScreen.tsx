import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { v4 as uuid } from 'uuid'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { awaitChange } from '../../../../things/changes/awaitChange'
import { useDraft } from '../../../../things/changes/Draft'
import { entryOf } from '../../../../things/changes/stored'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { askToDelete } from '../../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { closePage } from '../../../../ui/page/leaving'
import { Page } from '../../../../ui/page/Page'
import { QXTextInput } from '../../../../ui/rows/QXTextInput'
import { useFault } from '../../../../ui/rows/useFault'
import { showPage } from '../screen/shownPages'
import { readAddress, websitesOf } from './websites'

const maxNameLength = 15

/** Adds, edits or deletes a web page that the panel offers. */
export default observer(function BrowserEditScreen({ navigation, route }: ScreenProps<'BrowserEditScreen'>) {
  const { id } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const [list] = useState(() => websitesOf(thing))
  const draft = useDraft(() => {
    const fresh = { id: uuid(), name: '', url: '' }
    return entryOf(list, list.getKnown().find((one) => one?.id === id) ?? fresh, undefined, Boolean(id))
  })
  const { name, url } = draft.value
  const isGone = Boolean(id) && !list.getKnown().some((one) => one?.id === id)
  const [nameFault, urlFault] = [useFault(), useFault()]
  const save = async () => {
    if (!name.trim()) return nameFault.tell(I18n.t('CONTENT_CANT_EMPTY'))
    const address = readAddress(url)
    if (!address) return urlFault.tell(I18n.t('WEBPAGE_WRONG'))
    draft.edit({ name: name.trim(), url: address })
    const isFirst = !list.getKnown().length
    const isDone = await draft.save()
    if (isDone && isFirst) void showPage(thing, 'web')
    return isDone
  }
  const askAndDelete = async () => {
    const isSure = await askToDelete({ title: I18n.t('WEBPAGE_DELETE', { name }) })
    const removePage = () => list.change((fresh) => fresh.filter((one) => one?.id !== id))
    if (isSure && (await awaitChange(removePage()))) closePage(navigation)
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('WEBPAGES')}
      {...{ draft, save }}
      bottom={id && !isGone && <DangerButton name={I18n.t('DELETE')} onPress={() => void askAndDelete()} />}
    >
      <Group note={isGone && I18n.t('DELETE_SUCCESS')}>
        <QXTextInput
          leftText={I18n.t('NAME')}
          placeholder={I18n.t('ENTER_A_NAME')}
          value={name}
          fault={nameFault}
          maxLength={maxNameLength}
          onChangeText={(text) => draft.edit({ name: text })}
          isAtEnd
        />
        <QXTextInput
          leftText={I18n.t('WEBPAGE_ADDRESS')}
          placeholder="example.org"
          value={url}
          fault={urlFault}
          keyboardType="url"
          autoCapitalize="none"
          autoCorrect={false}
          onChangeText={(text) => draft.edit({ url: text })}
          isAtEnd
        />
      </Group>
    </Page>
  )
})
