/*
 * Edits the note the owner keeps about one receiver, and can end that person's share. The receiver
 * is looked up in the current shares on each render, not taken from the route, so the page notices
 * when the share is over. The route's item gives only the key for this search and is passed on to
 * ViewSharedDeviceScreen.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ShareHttp } from '../../../connectivity/devices/ShareHttp'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toText } from '../../../core/util/outside'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { NoteField } from '../../../things/sharing/NoteField'
import { changeAgreement, endShares, findReceiver } from './manage'
import { askFor } from './share'
import { ShareOver } from './ShareOver'

/** What the owner calls somebody who has the device, seen from the page that shares it with the next one. */
export default observer(function ShareInfoManagerScreen({ navigation, route }: ScreenProps<'ShareInfoManagerScreen'>) {
  const { shareInfoItem, title, thing } = route.params
  const { deviceid } = thing
  const apikey = shareInfoItem['apikey'] as string
  const person = findReceiver(deviceid, apikey)
  const known = toText(person?.['comment'])
  // Undefined until the user types, so that the field follows the stored note up to then. Typed
  // text wins from then on, even when empty: clearing "Neighbour" gives "", which `??` keeps, and
  // so the note can be removed.
  const [typed, setTyped] = useState<string>()
  const [isEnding, setEnding] = useState(false)
  const comment = typed ?? known
  // This return must stay below the hooks, as React needs the same hooks in each render, also in
  // the one where the share has gone.
  if (!person) return <ShareOver navigation={navigation} isKnown={isEnding} />
  const save = () =>
    askFor({
      request: () => ShareHttp.modifiedShareCommon({ deviceid, apikey, comment }),
      // Puts the same text into the stored share. Once the two agree, the draft no longer counts
      // as changed.
      take: () => changeAgreement(deviceid, apikey, { comment }),
      success: 'SAVE_SUCCESS',
      navigation,
    })
  // Marked as ending before the request, so that the page doesn't announce the end of a share that
  // the user has just ended here. A failure takes the mark back.
  const end = async () => {
    setEnding(true)
    const hasEnded = await endShares({ deviceids: [deviceid], person, navigation })
    setEnding(hasEnded)
    if (hasEnded) navigation.goBack()
  }
  return (
    <Page
      navigation={navigation}
      title={title}
      draft={{ isChanged: comment !== known, save }}
      bottom={<DangerButton name={I18n.t('CANCEL_SHARING')} onPress={() => void end()} />}
    >
      <Group title={I18n.t('SHARE_COMMENT')}>
        <NoteField value={comment} onChangeText={setTyped} />
      </Group>
      <Group>
        <Row
          name={I18n.t('SHARED_DEVICE')}
          onPress={() => navigation.push('ViewSharedDeviceScreen', { shareInfoItem })}
        />
      </Group>
    </Page>
  )
})
