import { action, observable, observableRef, reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import { toCurrent } from '../../things/model/useCurrentThing'
import { isOwners } from '../../things/settings/deviceRows'
import { isBridgeChild } from '../../things/settings/kinds'
import { CopyRow } from '../../things/settings/rows'
import { quietOptions, sendSetting } from '../../things/settings/sendSetting'
import { DeviceFunctionCreator } from '../../things/templates/DeviceFunctionCreator'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { QrCode } from '../../ui/small/QrCode'

/** Whether the user may turn on pairing mode: only owners, as a borrower could keep the device in another Matter home. */
export function hasPairingMode(thing: Thing): boolean {
  const isAble =
    thing.template.settingTemplate.supportMatterPairMode || DeviceFunctionCreator.isSupportMatterPairMode(thing)
  return Boolean(isAble) && !thing.groupThing && !isBridgeChild(thing) && isOwners(thing)
}

/** The codes with which another controller finds the device. */
interface Codes {
  tmpQrCode?: string
  tmpPairingCode?: string
}

/** The time in which the device lets one more controller pair with it. */
class PairingWindow {
  @observable accessor isOpen = false
  /** The last codes from the device: a reload of the home brings none. */
  @observableRef accessor codes: Codes = {}
  /** Whether pairing mode has to be ended: it may also be on if the device hasn't answered. */
  private mayBeOpen = false
  /** The device's answer to the last command. */
  private answer: Promise<boolean> = Promise.resolve(true)
  private stopReading?: () => void

  constructor(private readonly thing: Thing) {}

  /** Starts to read the device's codes. Returns a function that ends pairing mode. */
  start(): () => unknown {
    this.stopReading = reaction(
      () => toCurrent(this.thing).params['config'] as Codes | undefined,
      (config) => config?.tmpPairingCode && (this.codes = config),
      { fireImmediately: true },
    )
    return this.end
  }
  /** Turns pairing mode on or off. Returns whether the device has accepted that. */
  setPairingMode = async (pairingMode: boolean): Promise<boolean> => {
    this.mayBeOpen ||= pairingMode
    this.answer = sendSetting(this.thing, { pairingMode }, quietOptions)
    const isAccepted = await this.answer
    if (isAccepted) this.setOpen(pairingMode)
    return isAccepted
  }
  @action private setOpen(isOpen: boolean): void {
    this.isOpen = this.mayBeOpen = isOpen
  }
  private readonly end = async (): Promise<void> => {
    this.stopReading?.()
    await this.answer
    if (this.mayBeOpen) void OperatorUtils.handle(toCurrent(this.thing), { pairingMode: false })
  }
}

/** Lets one more controller pair with the device while the page is open. */
export const MatterPairing = observer(function MatterPairing({ thing }: { thing: Thing }) {
  const styles = pairingStyles.use()
  const [pairing] = useState(() => new PairingWindow(thing))
  useEffect(() => {
    const end = pairing.start()
    return () => void end()
  }, [pairing])
  const { isOpen, setPairingMode } = pairing
  const { tmpQrCode, tmpPairingCode } = isOpen ? pairing.codes : {}
  return (
    <Group note={I18n.t('MATTER_PAIRING_NOTE')}>
      <Row name={I18n.t('MATTER_PAIRING_MODE')} on={isOpen} onToggle={setPairingMode} />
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
