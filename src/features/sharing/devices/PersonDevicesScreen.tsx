/*
 * Lists what one receiver has from the user and ends the ticked shares in one go. The rows come
 * from listDevicesOf on each render, while the ticks are local state, so the two are matched by
 * device id before use. Once no share is left, the page gives way to ShareOver.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getPlaceName } from '../../../things/model/HomeStore'
import { getThingPicture } from '../../../things/cards/parts'
import { PersonRow } from '../../../things/sharing/PersonRow'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { ListHead } from './ListHead'
import { endShares, findReceiver, leaveShare, listDevicesOf } from './manage'
import { ShareOver } from './ShareOver'

/** All devices that the user shares with a person. The user can end several of these shares together. */
export default observer(function PersonDevicesScreen({ navigation, route }: ScreenProps<'PersonDevicesScreen'>) {
  const { deviceid, apikey } = route.params
  const [ticked, setTicked] = useState<ReadonlySet<string>>(new Set())
  const [isEnding, setEnding] = useState(false)
  const things = listDevicesOf(apikey)
  // Counts only ticks whose device is still listed. With "a" and "b" ticked and "a" gone from the
  // list, this is just "b", so a share that is already over is neither counted on the button nor
  // sent to endShares.
  const chosen = things.map((thing) => thing.deviceid).filter((id) => ticked.has(id))
  const isAll = chosen.length === things.length
  const tickAll = () => setTicked(new Set(isAll ? [] : things.map((thing) => thing.deviceid)))
  useHeader(navigation, I18n.t('SHARED_DEVICES'), I18n.t(isAll ? 'SHARE_NONE' : 'SHARE_ALL'), tickAll)
  // Works on a copy, since React skips the render if it gets the same Set back. `delete` returns
  // false if the id wasn't there, and only then is it added.
  const toggle = (id: string) => {
    const next = new Set(ticked)
    if (!next.delete(id)) next.add(id)
    setTicked(next)
  }
  // Taken from the first listed share. Its expiry belongs to that one device, so the header row
  // below blanks it.
  const person = things.length ? findReceiver(things[0]!.deviceid, apikey) : undefined
  if (!person) return <ShareOver navigation={navigation} isKnown={isEnding} />
  // The flag is set before the request so that ShareOver stays silent if the list empties while
  // this runs. It stays set after success and is taken back after a failure, when the shares are
  // still there.
  const end = async () => {
    setEnding(true)
    const hasEnded = await endShares({ deviceids: chosen, person })
    setEnding(hasEnded)
    if (!hasEnded) return
    setTicked(new Set())
    if (!findReceiver(deviceid, apikey)) leaveShare(navigation, deviceid) // the share that has led here is over, too
  }
  return (
    <Page
      scrolls={false}
      bottom={
        // always shown, as an unticked box alone could be read as "not shared"
        <DangerButton
          name={chosen.length ? I18n.t('SHARE_END_MANY', { count: chosen.length }) : I18n.t('CANCEL_SHARING')}
          disabled={!chosen.length}
          onPress={() => void end()}
        />
      }
    >
      <RowList
        data={things}
        extraData={ticked}
        getKey={(thing) => thing.deviceid}
        header={
          <ListHead>
            <Group>
              <PersonRow person={{ ...person, expiredAt: undefined }} />
            </Group>
          </ListHead>
        }
        renderRow={(thing) => (
          <Row
            several
            icon={getThingPicture(thing)}
            name={thing.name}
            description={getPlaceName(thing.family)}
            picked={ticked.has(thing.deviceid)}
            onPress={() => toggle(thing.deviceid)}
          />
        )}
      />
    </Page>
  )
})
