import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { DeviceShareStore } from './DeviceShareStore'

/** Shown in place of an empty list: a spinner while it loads, an error if it couldn't be loaded, else `children`. */
export const ListState = observer(function ListState(props: { navigation: ScreenNavigation; children: ReactNode }) {
  const { state } = DeviceShareStore
  if (state === 'new' && netWorkStore.network.isNetConnected)
    return <Spinner accessibilityLabel={I18n.t('LOADING')} style={styles.ring} />
  if (state === 'read') return props.children
  return <ErrorState onRetry={() => void DeviceShareStore.beginFetch(props.navigation)} />
})

const styles = StyleSheet.create({ ring: { marginTop: 80 } })
