import { settingStore } from '../../../../core/session/SettingStore'
import { DataStorageUtils } from '../../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../../core/storage/StorageKeys'
import { Moon, Sun, SunMoon } from '../../../../ui/icons'
import { LabRecordManager } from '../lab/LabRecordManager'

/** The choices, each with the number that is stored for it. Any other stored number means dark, too. */
export const colourModes = [
  { mode: 1, icon: Sun, name: 'DARK_MODE_LIGHT', desc: undefined },
  { mode: 2, icon: Moon, name: 'DARK_MODE_DARK', desc: undefined },
  { mode: 3, icon: SunMoon, name: 'DARK_MODE_SYSTEM', desc: 'DARK_MODE_SYSTEM_DESC' },
] as const

const [light, dark] = colourModes

export async function readColourMode(): Promise<(typeof colourModes)[number]> {
  const stored = await DataStorageUtils.get<number>(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY)
  return stored ? (colourModes.find(({ mode }) => mode === stored) ?? dark) : light
}

/** Stores the choice, shows it, and reports to the cloud whether the dark mode is in use. */
export async function saveColourMode(mode: number): Promise<void> {
  await DataStorageUtils.save(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY, mode)
  await settingStore.initAppearance()
  await LabRecordManager.updateLabRecordData('darkMode', mode !== light.mode, true)
  void LabRecordManager.checkAndSendRecordData()
}
