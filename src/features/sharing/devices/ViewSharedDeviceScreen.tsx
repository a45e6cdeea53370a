/*
 * Collects the names of the devices in `ThingsStore` that are shared with the person in the route,
 * and has `NamesPage` show them. As an observer, it draws again when the list changes.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Person } from '../../../things/sharing/people'
import { NamesPage } from './NamesPage'

/**
 * An empty field matches nobody; otherwise two people without an email address would count as the
 * same.
 */
const isSame = (a: Person, b: Person): boolean =>
  ['phoneNumber', 'email'].some((field) => Boolean(a[field]) && a[field] === b[field])

/** What somebody has of this home. */
export default observer(function ViewSharedDeviceScreen({ navigation, route }: ScreenProps<'ViewSharedDeviceScreen'>) {
  const { shareInfoItem } = route.params
  const names = ThingsStore.thingsList.flatMap(({ name, shareToUsers = [] }) =>
    shareToUsers.filter((person) => isSame(person, shareInfoItem)).map(() => name),
  )
  return <NamesPage navigation={navigation} title={I18n.t('SHARED_DEVICE')} names={names} />
})
