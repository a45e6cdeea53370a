import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { type Language, languageSource } from '../../../../core/config/languages'
import { attempt } from '../../../../core/launch/attempt'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { settingStore } from '../../../../core/session/SettingStore'
import { I18n } from '../../../../core/texts/I18n'
import { LanguageManager } from '../../../../core/texts/LanguageManager'
import { simplify } from '../../../../core/util/simplify'
import { Languages } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { SearchField } from '../../../../ui/rows/SearchField'
import { EmptyState } from '../../../../ui/small/EmptyState'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { keepOnPhone } from '../../../../ui/toasts/keepOnPhone'
import { toast } from '../../../../ui/toasts/ToastUtil'

let sending: Promise<unknown> = Promise.resolve()
/** Sends the language to the cloud, for its notices. One request after the other, so that the newest choice wins. */
function sendLanguage(): void {
  const send = () =>
    UserHttp.modifyUserProfile({ language: LanguageManager.getCurrentOrvaneTag() }, currentUserStore.at)
  sending = sending.then(() => attempt('tellLanguage', send))
}

async function chooseLanguage({ tag }: Language): Promise<void> {
  if (!(await LanguageManager.setLanguage(tag))) return // the user hasn't waited, and has chosen another one
  // its texts may have to come from the network: another language is shown without them
  if (LanguageManager.getCurrentOrvaneTag() !== tag) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
  await keepOnPhone(() => settingStore.changeLanguage(tag))
  sendLanguage()
}

/** Chooses the language. Each is listed by its own name, so that users who can't read the current one find theirs. */
export default observer(function UserCenterSelectLanguageScreen({
  navigation,
}: ScreenProps<'UserCenterSelectLanguageScreen'>) {
  useHeader(navigation, I18n.t('SELECT_LANGUAGE'))
  const [text, setText] = useState('')
  const wanted = simplify(text)
  const found = languageSource.filter(({ name, english, tag }) =>
    simplify(`${name}|${english}|${tag}`).includes(wanted),
  )
  const current = LanguageManager.getCurrentOrvaneTag()
  return (
    <Page>
      <SearchField value={text} onChangeText={setText} />
      <Group note={I18n.t('LANGUAGE_RTL_TIP')}>
        {found.map((language) => (
          <Row
            key={language.tag}
            name={language.name}
            picked={language.tag === current}
            onPress={() => void LoadingUtil.during(chooseLanguage(language))}
          />
        ))}
      </Group>
      {!found.length && <EmptyState icon={Languages} title={I18n.t('LANGUAGE_NOT_FOUND')} />}
    </Page>
  )
})
