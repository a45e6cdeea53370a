import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import { toCurrent } from '../../things/model/useCurrentThing'
import { CopyRow } from '../../things/settings/rows'
import { sendSetting } from '../../things/settings/sendSetting'
import { DeviceFunctionCreator } from '../../things/templates/DeviceFunctionCreator'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { QrCode } from '../../ui/small/QrCode'
import { isBridgeChild, isOwn } from './rows/facts'

/** Whoever pairs it with a home of theirs keeps it, also when the loan is over. */
export function hasPairingMode(thing: Thing): boolean {
  const isAble =
    thing.template.settingTemplate.supportMatterPairMode || DeviceFunctionCreator.isSupportMatterPairMode(thing)
  return Boolean(isAble) && !thing.groupThing && !isBridgeChild(thing) && isOwn(thing)
}

interface Codes {
  tmpQrCode?: string
  tmpPairingCode?: string
}

/** Opens the device for one more controller, as long as the page is there. */
export const MatterPairing = observer(function MatterPairing({ thing }: { thing: Thing }) {
  const styles = pairingStyles.use()
  const [isOpen, setOpen] = useState(false)
  // the home's list, which replaces the params, has no codes
  const [codes, setCodes] = useState<Codes>()
  const told: Codes | undefined = thing.params['config']
  if (isOpen && told?.tmpPairingCode && told !== codes) setCodes(told)

  const mayBeOpen = useRef(Promise.resolve(false))
  useEffect(
    () => () => {
      const close = () => OperatorUtils.handle(toCurrent(thing), { pairingMode: false })
      void mayBeOpen.current.then((isLeftOpen) => void (isLeftOpen && close())) // an answer may still be on its way
    },
    [], // oxlint-disable-line react/exhaustive-deps -- each load of the home makes a new record of the same device
  )
  const turn = async (pairingMode: boolean) => {
    const sending = sendSetting(thing, { pairingMode }, { isQuiet: true, onSuccess: () => undefined })
    mayBeOpen.current = sending.then((isDone) => pairingMode || !isDone) // without an answer it may be open all the same
    const isAccepted = await sending
    if (isAccepted) setOpen(pairingMode)
    return isAccepted
  }
  const { tmpQrCode, tmpPairingCode } = (isOpen && codes) || {}
  return (
    <Group note={I18n.t('MATTER_PAIRING_NOTE')}>
      <Row name={I18n.t('MATTER_PAIRING_MODE')} on={isOpen} onToggle={turn} />
      {tmpQrCode && (
        <View style={styles.frame}>
          <View style={styles.code}>
            <QrCode text={tmpQrCode} name={I18n.t('MATTER_PAIRING_CODE')} />
          </View>
        </View>
      )}
      {tmpPairingCode && <CopyRow name={I18n.t('MATTER_PAIRING_CODE')} value={tmpPairingCode} />}
    </Group>
  )
})

const pairingStyles = createStyles(() => ({
  frame: { alignItems: 'center', padding: HorizontalSize(30) },
  code: { width: HorizontalSize(400) },
}))
