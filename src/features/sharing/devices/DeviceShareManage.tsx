/*
 * Shows and edits an existing share between one device and one receiver. Edits gather in a draft
 * until they are saved, whereas ending the share takes effect directly through `endShares`. When
 * the receiver or the agreement is gone, `ShareOver` takes the page's place.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { toast } from '../../../ui/toasts/ToastUtil'
import { NoteField } from '../../../things/sharing/NoteField'
import { PersonRow } from '../../../things/sharing/PersonRow'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { findThing } from './DeviceShareStore'
import { agreementOf, endShares, findReceiver, leaveShare, listDevicesOf, mayUpdateTimers } from './manage'
import { ShareOver } from './ShareOver'
import { TermFields } from './TermFields'

/** A device that is shared with a person: for how long and with which rights, and the button that ends the share. */
export default observer(function DeviceShareManage({ navigation, route }: ScreenProps<'DeviceShareManage'>) {
  const { deviceid, apikey } = route.params
  const draft = useDraft(() => agreementOf(deviceid, apikey))
  // Tells `ShareOver` whether the share was ended from this page.
  const [isEnding, setEnding] = useState(false)
  const person = findReceiver(deviceid, apikey)
  const { value } = draft
  // Must stay below the hooks, as React needs the same hooks in each render, also once the share
  // is gone.
  if (!person || !value) return <ShareOver navigation={navigation} isKnown={isEnding} />
  const save = async () => {
    // The draft's failure is passed on as false, and the success message is skipped.
    if (!(await draft.save())) return false
    toast('SAVE_SUCCESS')
    return true
  }
  const end = async () => {
    // Set before the request, because the receiver may disappear from the data while `endShares`
    // is still running, and the page then renders `ShareOver`.
    setEnding(true)
    const hasEnded = await endShares({ deviceids: [deviceid], person })
    // Stays true after a success, as this page may still render before it is left. After a failure
    // it goes back to false, so a share that ends later in another way isn't taken for this one.
    setEnding(hasEnded)
    if (hasEnded) leaveShare(navigation, deviceid)
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('FEEDBACK_SUBOPTION_12')}
      draft={draft}
      save={save}
      bottom={<DangerButton name={I18n.t('CANCEL_SHARING')} onPress={() => void end()} />}
    >
      <Group title={findThing(deviceid)?.name}>
        <PersonRow person={{ ...person, expiredAt: undefined }} />
        <Row
          name={I18n.t('SHARED_DEVICES')}
          value={listDevicesOf(apikey).length}
          onPress={() => navigation.push('PersonDevicesScreen', { deviceid, apikey })}
        />
      </Group>
      <TermFields
        expiredAt={value.expiredAt}
        updateTimers={mayUpdateTimers(value, person)}
        onChange={(part) => draft.edit('updateTimers' in part ? { authority: { ...value.authority, ...part } } : part)}
      />
      <Group title={I18n.t('PLEASE_INPUT_SHARE_COMMENT')}>
        <NoteField value={value.comment} onChangeText={(comment) => draft.edit({ comment })} />
      </Group>
    </Page>
  )
})
