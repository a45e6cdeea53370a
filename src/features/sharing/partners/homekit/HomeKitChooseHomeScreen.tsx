/*
 * Loads the phone's HomeKit homes, lets the user pick one, and passes it on to the page that adds
 * devices. One state holds the whole result of loading: undefined until the first answer, then the
 * list or 'failed'. The picked id is kept apart from it, so loading the list again on focus
 * doesn't undo the user's choice.
 */
import { useCallback, useEffect, useState } from 'react'
import { nameFailure } from '../../../../connectivity/http/failure'
import { LogUtil } from '../../../../core/log/LogUtil'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { HomeKitManager } from '../../../../native/sharing'
import { MainButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../../ui/small/EmptyState'
import { Spinner } from '../../../../ui/small/Spinner'

/**
 * Derived from what getHomes resolves to, so it follows the native module's declaration.
 */
type Home = Awaited<ReturnType<typeof HomeKitManager.getHomes>>[number]

/** Asks which of the phone's HomeKit homes gets the devices. */
export default function HomeKitChooseHomeScreen({ navigation }: ScreenProps<'HomeKitChooseHomeScreen'>) {
  const [homeModelList, setHomes] = useState<Home[] | 'failed'>()
  const [chosen, choose] = useState<string>()
  const load = useCallback(() => {
    HomeKitManager.getHomes().then(
      (homes) => {
        setHomes(homes)
        // An earlier choice wins, then the primary home, then the first one. With homes a and b,
        // of which b is primary, the first load picks b; if the user then presses a, later loads
        // keep a. An empty list leaves it undefined.
        choose((now) => now ?? (homes.find(({ isPrimary }) => isPrimary) ?? homes[0])?.id)
      },
      (error: unknown) => {
        LogUtil.warn('HomeKitChooseHomeScreen ', nameFailure(error))
        setHomes('failed')
      },
    )
  }, [])
  useEffect(() => {
    load()
    return navigation.addListener('focus', load) // the user may have made one meanwhile
  }, [load, navigation])

  const homes = Array.isArray(homeModelList) ? homeModelList : []
  // Undefined before the first answer, after a failure, or if the chosen home has gone from the
  // list; the button below is then left out.
  const home = homes.find(({ id }) => id === chosen)
  const renderContent = () => {
    if (!homeModelList) return <Spinner />
    if (homeModelList === 'failed') return <ErrorState onRetry={load} />
    if (!homes.length)
      return (
        <EmptyState title={I18n.t('HOMEKIT_NO_HOMES')} desc={I18n.t('HOMEKIT_NO_HOMES_DESC')} drawing="noDevices" />
      )
    return (
      <Group note={I18n.t('HOMEKIT_CHOOSE_HOME_TIP')}>
        {homes.map(({ id, name, isPrimary }) => (
          <Row
            key={id}
            name={name}
            description={isPrimary && I18n.t('HOMEKIT_PRIMARY')}
            picked={id === chosen}
            onPress={() => choose(id)}
          />
        ))}
      </Group>
    )
  }
  const goOn = () => home && navigation.navigate('HomeKitAddDeviceScreen', { home })
  return (
    <Page
      navigation={navigation}
      title="HomeKit"
      bottom={home && <MainButton name={I18n.t('NEXT_STEP')} onPress={goOn} />}
    >
      {renderContent()}
    </Page>
  )
}
