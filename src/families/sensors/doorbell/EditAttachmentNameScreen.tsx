import { useState } from 'react'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { ScreenProps } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { changeTag } from '../../../things/changes/changeTag'
import { toast } from '../../../things/model/askCloud'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import type {} from './routes'

/** Names an accessory. An empty name gives it back its usual one. */
export default function EditAttachmentNameScreen({ navigation, route }: ScreenProps<'EditAttachmentNameScreen'>) {
  const { thing, data, title } = route.params
  const [before] = useState<string>(() => thing.tags.subDevNames?.[data.key] ?? '')
  const [name, setName] = useState(before)
  const save = async () => {
    if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
    void LoadingUtil.loading()
    const { error, record } = await changeTag<string>(thing, 'subDevNames', (all) => ({
      ...all,
      [data.key]: name.trim(),
    })).finally(() => LoadingUtil.hiddenLoading())
    if (error) return HttpErrorCodes.interceptorWithV2(error, { defaultHandler: () => toast('OPERATE_FAIL') })
    ;(findCurrent(thing) ?? thing).updateTags({ subDevNames: record })
    navigation.pop()
  }
  useHeader(navigation, title ?? I18n.t('CHANGE_NAME'), I18n.t('Save'), save, name !== before)
  return (
    <Page>
      <Group>
        <QXTextInput
          accessibilityLabel={I18n.t('ACCESSORY_NAME')}
          placeholder={I18n.t('ACCESSORY_NAME')}
          maxLength={30}
          value={name}
          onChangeText={setName}
        />
      </Group>
    </Page>
  )
}
