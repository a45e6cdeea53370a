import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { House } from '../../../ui/icons'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { deleteHomeInto, getReceivers } from './homeActions'
import { Card, Page, useHeader, WideButton } from './layout'

/** Which home takes the devices of the one that goes. */
export default observer(function HomeChooseScreen({ navigation, route }: ScreenProps<'HomeChooseScreen'>) {
  const { home } = route.params
  useHeader(navigation, I18n.t('CHOOSE_NEW_HOME'))
  useEffect(() => void (homeStore.tmpChooseHome = undefined), [])
  const chosen = homeStore.tmpChooseHome
  return (
    <Page
      bottom={
        <WideButton
          name={I18n.t('HOME_MOVE_AND_DELETE')}
          onPress={() => void deleteHomeInto(navigation, home, chosen)}
        />
      }
    >
      <Card>
        {getReceivers(home).map((one) => (
          <QXTouchableItem
            key={one.id}
            leftImage={House}
            name={one.name}
            iconType="round"
            iconStateOn={one.id === chosen?.id}
            onPress={() => void (homeStore.tmpChooseHome = one)}
          />
        ))}
      </Card>
    </Page>
  )
})
