import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { ask } from './busy'
import { changeMember, getMemberName, removeMember } from './homeActions'
import { Card, Page, useHeader, WideButton } from './layout'
import { describeEnd } from './MemberRow'

/** One member: what the owner calls them, and whether they stay. */
export default observer(function HomeShareManagerScreen({ navigation, route }: ScreenProps<'HomeShareManagerScreen'>) {
  const home = homeStore.tmpHome
  const member = home?.members?.find(({ apikey }) => apikey === route.params.apikey)
  const [comment, setComment] = useState<string>(member?.['comment'] ?? '')
  const save = async () => {
    const { apikey } = route.params
    const request = { familyid: home!.id, apikey, comment: comment.trim() }
    if (!(await ask(() => HomeHttp.httpRenameMember(request), 'operat_fail_retry'))) return
    await changeMember(home!, apikey, { comment: comment.trim() })
    navigation.goBack()
  }
  useHeader(navigation, I18n.t('PROFILE'), I18n.t('SAVE'), save)
  if (!home || !member) return null
  const remove = async () => {
    if (await removeMember(home, member)) navigation.goBack()
  }
  return (
    <Page bottom={<WideButton danger name={I18n.t('HOME_REMOVE_MEMBER')} onPress={() => void remove()} />}>
      <Card>
        <QXTouchableItem
          name={getMemberName({ ...member, comment: '' })}
          description={member['expiredAt'] ? describeEnd(member['expiredAt']) : undefined}
          value={I18n.t(member['expiredAt'] ? 'GUEST_FOR_SHARE' : 'MEMBER_FOR_SHARE')}
        />
        <QXTextInput
          leftText={I18n.t('SHARE_COMMENT')}
          accessibilityLabel={I18n.t('SHARE_COMMENT')}
          placeholder={I18n.t('PLEASE_INPUT_SHARE_COMMENT')}
          value={comment}
          onChangeText={setComment}
        />
      </Card>
    </Page>
  )
})
