/*
 * Lists a device's channels with the name of each one's current picture, and opens the picture
 * page for the one pressed. It keeps no copy of the choice: the rows work it out from the current
 * thing at each render. The header is set by hand, because the opener may pass its own title and
 * back action.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { getDeviceIconName } from '../../../things/templates/pictures'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { getIconType } from './icons'

/** Chooses the channel that is to get another picture. */
export default observer(function ShowIconTypesSelectChannelScreen(
  props: ScreenProps<'ShowIconTypesSelectChannelScreen'>,
) {
  const { navigation, route } = props
  const { title = I18n.t('SHOW_TO'), supportIconTypeArr, type, navOptions } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  // Taken out of `navOptions` so that the effect depends on the function alone and not on the
  // object around it.
  const onBack = navOptions?.onLeftComponentPress
  // A layout effect runs before the screen is painted, so the header doesn't first appear without
  // its title.
  useLayoutEffect(() => {
    const header = { centerText: title, onLeftComponentPress: onBack }
    navigation.setOptions(QXHeader.QXNavigationHeaderWithoutRightComponent(header))
  }, [navigation, title, onBack])
  return (
    <Page>
      <Group>
        {thing.tags.channelName.map(({ id, name }) => {
          const deviceIconType = getIconType(thing, id)
          // The channel's id goes along as `outlet`. An id of 0 still means a channel, as the next
          // page tests for `undefined`.
          const open = () =>
            navigation.push('ShowIconTypeScreen', {
              thing,
              supportIconTypeArr,
              type,
              outlet: id,
              deviceIconType,
              setValue: () => undefined, // the rows read the tag themselves
              onPressSave: () => undefined,
            })
          return <Row key={id} name={name} value={getDeviceIconName(deviceIconType).name} onPress={open} />
        })}
      </Group>
    </Page>
  )
})
