import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { orNothing } from '../../../../connectivity/http/failure'
import { UserHttp } from '../../../../connectivity/user/UserHttp'
import { type Language, languageSource } from '../../../../core/config/languages'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { settingStore } from '../../../../core/session/SettingStore'
import { I18n } from '../../../../core/texts/I18n'
import { LanguageManager } from '../../../../core/texts/LanguageManager'
import { SearchField } from '../../../../ui/rows/SearchField'
import { QXText } from '../../../../ui/text/QXText'
import { DEVICE_SETTING_IMAGE } from '../../../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXTouchableItem } from '../../../../ui/touch/QXTouchableItem'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { Card, Page, useHeader } from '../layout'

async function choose({ tag }: Language): Promise<void> {
  await LoadingUtil.loading()
  try {
    await LanguageManager.setLanguage(tag)
    await settingStore.changeLanguage(tag)
  } finally {
    LoadingUtil.hiddenLoading()
  }
  // the cloud writes its notices in the user's language
  const language = LanguageManager.getCurrentOrvaneTag()
  void orNothing('tellLanguage', UserHttp.modifyUserProfile({ language }, currentUserStore.at))
}

/** Languages by their own names: who can't read the current one must find theirs. */
export default observer(function UserCenterSelectLanguageScreen({
  navigation,
}: ScreenProps<'UserCenterSelectLanguageScreen'>) {
  useHeader(navigation, I18n.t('SELECT_LANGUAGE'))
  const styles = languageStyles.use()
  const [text, setText] = useState('')
  const wanted = text.trim().toLowerCase()
  const found = languageSource.filter(({ name, tag }) => `${name} ${tag}`.toLowerCase().includes(wanted))
  const current = LanguageManager.getCurrentOrvaneTag()
  return (
    <Page>
      <SearchField value={text} onChangeText={setText} />
      <Card>
        {found.map((language) => (
          <QXTouchableItem
            key={language.tag}
            name={language.name}
            rightImage={DEVICE_SETTING_IMAGE[language.tag === current ? 'ITEM_SELECT' : 'ITEM_UNSELECT']}
            onPress={() => void choose(language)}
          />
        ))}
      </Card>
      {!found.length && <QXText style={styles.nothing}>{I18n.t('LANGUAGE_NOT_FOUND')}</QXText>}
      <QXText style={styles.warning}>{I18n.t('LANGUAGE_RTL_TIP')}</QXText>
    </Page>
  )
})

const languageStyles = createStyles((colors) => ({
  nothing: { color: colors.descColor, textAlign: 'center' },
  warning: {
    paddingHorizontal: HorizontalSize(40),
    color: colors.tipsTextColor,
    fontSize: Size(26),
    lineHeight: Size(38),
    textAlign: 'center',
  },
}))
