/*
 * Collects the terms for sharing a device and passes them on to `ShareDeviceScreen`; nothing is
 * sent or stored here. The terms and the set of left-out parts are local state, and the button
 * joins them with the route's device ids when it is pressed.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { requireWholeHome } from '../../../things/model/wholeHome'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { findThing } from './DeviceShareStore'
import { choosesParts, listParts } from './parts'
import { TermFields } from './TermFields'

/** Asks how a device is to be shared: for how long, with which rights, and with which of the devices behind it. */
export default observer(function AddDeviceShareAccessScreen(props: ScreenProps<'AddDeviceShareAccessScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { deviceidList = [] } = route.params
  const [{ expiredAt, updateTimers }, setTerms] = useState({
    expiredAt: undefined as number | undefined,
    updateTimers: true,
  })
  // Holds what is unticked, not what is ticked, so a part that turns up later goes along by
  // default. Where no choice is offered, the set stays empty and all parts go along.
  const [leftOut, setLeftOut] = useState<ReadonlySet<string>>(new Set())
  const isChoice = choosesParts(thing)
  // A function, so that the press lists the parts anew after waiting for the whole home, instead
  // of using those of the last render.
  const getParts = () => listParts(thing)
  const [isBusy, goOn] = useOnce(async () => {
    if (!(await requireWholeHome())) return // some that go along may still be on their way
    navigation.push('ShareDeviceScreen', {
      thing,
      deviceidList,
      subDeviceidList: getParts().flatMap((deviceid) => (leftOut.has(deviceid) ? [] : { deviceid })),
      expiredAt: expiredAt ?? null,
      authority: updateTimers,
    })
  })
  const toggle = (id: string) => {
    // React needs a new set to notice the change. `delete` returns false if the id wasn't in it,
    // and then it is added: pressing a part twice leaves it out and takes it back.
    const next = new Set(leftOut)
    if (!next.delete(id)) next.add(id)
    setLeftOut(next)
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('SHARE_SETTING')}
      bottom={<MainButton name={I18n.t('NEXT_STEP')} busy={isBusy} onPress={goOn} />}
    >
      <TermFields
        {...{ expiredAt, updateTimers }}
        onChange={(part) => setTerms((before) => ({ ...before, ...part }))}
      />
      {isChoice && (
        <Group title={I18n.t('SHARE_PARTS')}>
          {getParts().map((id) => (
            <PartRow key={id} part={findThing(id)!} picked={!leftOut.has(id)} onPress={() => toggle(id)} />
          ))}
        </Group>
      )}
    </Page>
  )
})

/** A device behind the shared one, such as a hub's sensor. */
const PartRow = observer(function PartRow({ part, ...row }: { part: Thing; picked: boolean; onPress(): void }) {
  return <Row several icon={getThingPicture(part)} name={part.name} {...row} />
})
