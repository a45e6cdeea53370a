import { reaction } from 'mobx'
import { useEffect, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import { isSame } from '../../../things/changes/mergeEdits'
import { SmartCard } from '../core/SmartCard'
import { describeAllOff, renderDelay, getDevicesOn } from './operation'

/** The texts of the card: how many devices are on, and their names. */
function describeDevicesOn(): { title: string; desc: string } {
  const names = getDevicesOn().map(({ name }) => name)
  const count = names.length
  if (!count) return describeAllOff()
  return { title: I18n.t('SMART_CENTER_ON', { count }), desc: writeList(names) }
}

/** The card that names the devices that are on. A press opens the page on which they can be switched off. */
export function DeviceOperationCard({ navigation }: { navigation: ScreenNavigation }) {
  const [{ title, desc }, setWords] = useState(describeDevicesOn)
  useEffect(
    () => reaction(describeDevicesOn, setWords, { delay: renderDelay, equals: isSame, fireImmediately: true }),
    [],
  )
  return (
    <SmartCard
      module="deviceUsage"
      label={[title, desc].filter(Boolean).join(', ')}
      title={title}
      desc={desc}
      onPress={() => navigation.navigate('DeviceOperationListScreen')}
    />
  )
}
