/*
 * Lets the owner change the note on a member or remove that member, and goes back once either has
 * succeeded. The member is looked up by `apikey` on each rendering, so the page turns into an
 * empty state when the person has left the home meanwhile.
 */
import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { NoteField } from '../../../things/sharing/NoteField'
import { PersonRow } from '../../../things/sharing/PersonRow'
import { Users } from '../../../ui/icons'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { homeScreen } from '../shared/homeScreen'
import { removeMember, renameMember } from './members'

/** A member of the home, whom the owner can rename or remove. */
export default homeScreen<'HomeShareManagerScreen'>(function HomeShareManagerScreen({ navigation, route, home }) {
  const { apikey } = route.params
  const member = home.members?.find((one) => one['apikey'] === apikey)
  const known: string = member?.['comment'] ?? ''
  // Undefined until the user types, so a note that arrives with fresh data still shows up before
  // that.
  const [typed, setTyped] = useState<string>()
  // `??` lets an emptied field stay empty: with “Ana” known and '' typed, the comment is '', not
  // “Ana”.
  const comment = typed ?? known
  // Spaces at the ends don't count: “Ana ” against “Ana” is no change.
  const isChanged = Boolean(member) && comment.trim() !== known.trim()
  const save = async () => {
    if (await renameMember(home.id, apikey, comment.trim())) navigation.goBack()
  }
  // Must stay above the early return, since React needs the same hooks in each rendering.
  useHeader(navigation, I18n.t('PROFILE'), member && I18n.t('SAVE'), save, isChanged)
  if (!member)
    return (
      <Page>
        <EmptyState
          icon={Users}
          title={I18n.t('HOME_MEMBER_GONE')}
          buttonText={I18n.t('BACK')}
          onPress={() => navigation.goBack()}
        />
      </Page>
    )
  const remove = async () => {
    if (await removeMember(home.id, member)) navigation.goBack()
  }
  return (
    <Page bottom={<DangerButton name={I18n.t('HOME_REMOVE_MEMBER')} onPress={() => void remove()} />}>
      <Group>
        <PersonRow person={{ ...member, comment: '' }} endless={I18n.t('MEMBER_FOR_SHARE')} />
      </Group>
      <Group title={I18n.t('PLEASE_INPUT_SHARE_COMMENT')}>
        <NoteField value={comment} onChangeText={setTyped} />
      </Group>
    </Page>
  )
})
