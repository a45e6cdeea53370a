import { type ReactNode, useEffect, useState } from 'react'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { Lock, Wifi } from '../../ui/icons'
import { Group } from '../../ui/page/Group'
import { QXTextInput } from '../../ui/rows/QXTextInput'

/** What the user has typed into a `WifiForm`. */
export interface WifiDraft {
  ssid: string
  password: string
  setSsid(ssid: string): void
  setPassword(password: string): void
  /** The network was picked from a list, so that only the password is typed. */
  isListed: boolean
}

/** The state of a `WifiForm`. For a picked network it begins with the password that the app remembers. */
export function useWifiDraft(picked = ''): WifiDraft {
  const [ssid, setSsid] = useState(picked)
  const [password, setPassword] = useState('')
  useEffect(() => {
    if (!picked) return undefined
    let isOpen = true
    const fill = (all: Awaited<ReturnType<typeof netWorkStore.getStorageWifiInfo>>) =>
      isOpen && setPassword((typed) => typed || (all[picked]?.password ?? ''))
    void netWorkStore.getStorageWifiInfo().then(fill, () => undefined)
    return () => void (isOpen = false)
  }, [picked])
  return { ssid, password, setSsid, setPassword, isListed: Boolean(picked) }
}

interface Props {
  draft: WifiDraft
  isBusy?: boolean
  note?: ReactNode
  onDone?(): void
}

/** A form for the name and password of the network that a device is to join. */
export function WifiForm({ draft, isBusy = false, note, onDone }: Props) {
  const plain = { autoCapitalize: 'none', autoCorrect: false, autoComplete: 'off' } as const
  return (
    <Group note={note}>
      <QXTextInput
        {...plain}
        leftIcon={Wifi}
        accessibilityLabel={I18n.t('WIFI_SSID')}
        placeholder={I18n.t('PLEASE_INPUT_WIFI_SSID')}
        value={draft.ssid}
        onChangeText={draft.setSsid}
        editable={!draft.isListed && !isBusy}
      />
      <QXTextInput
        {...plain}
        leftIcon={Lock}
        accessibilityLabel={I18n.t('WIFI_PASSWORD')}
        placeholder={I18n.t('PLEASE_INPUT_WIFI_PASSWORD')}
        value={draft.password}
        onChangeText={draft.setPassword}
        editable={!isBusy}
        secureTextEntry
        showIconEye
        returnKeyType="done"
        onSubmitEditing={onDone}
      />
    </Group>
  )
}
