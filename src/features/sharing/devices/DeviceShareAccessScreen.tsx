/*
 * Edits the terms of one device in local state and writes them to `DeviceShareStore` on saving, so
 * leaving without saving changes nothing there.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isSame } from '../../../things/changes/mergeEdits'
import { Page } from '../../../ui/page/Page'
import { DeviceShareStore, defaultTerms } from './DeviceShareStore'
import { TermFields } from './TermFields'

/** The terms of one device among those chosen for a share. */
export default function DeviceShareAccessScreen({ navigation, route }: ScreenProps<'DeviceShareAccessScreen'>) {
  const { deviceid } = route.params
  // Kept from the first render as the state to compare with. A device without stored terms starts
  // from the defaults.
  const [opened] = useState(() => DeviceShareStore.getTerms(deviceid) ?? defaultTerms)
  const [terms, setTerms] = useState(opened)
  const save = () => {
    // `setTerms` also adds a device that wasn't chosen yet, so saving makes it part of the next
    // share.
    DeviceShareStore.setTerms(deviceid, terms)
    return true
  }
  return (
    <Page navigation={navigation} title={I18n.t('SHARE_SETTING')} draft={{ isChanged: !isSame(terms, opened), save }}>
      <TermFields
        expiredAt={terms.expiredAt}
        updateTimers={terms.authority?.updateTimers ?? true}
        onChange={(part) =>
          setTerms({
            ...terms,
            ...('updateTimers' in part ? { authority: { ...terms.authority, ...part } } : part),
          })
        }
      />
    </Page>
  )
}
