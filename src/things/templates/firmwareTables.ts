/** Lowest firmware version by module model; an empty text means every version. */
export type Versions = Readonly<Record<string, string>>

// Which hardware can do what. The codes are those that the modules and the cloud report. Devices under `except…` can't do it,
// whatever their module is.

export const innerLock = {
  exceptUIID: [81, 77, 78, 34, 107, 112, 128],
  exceptUIIDAndProductModel: {
    '4': ['6TR', '6TRM9', 'Brisko 6TR', '6TR Zmf', '6TRZMFM9'],
    '9': ['Brisko 6TR Zmf'],
  } as Record<number, string[]>,
  supportModelAndVersion: {
    'ZGW-K76-JN': '3.0.0',
    'ZGW-V76-JN': '3.0.0',
    'TXK-H74-JN': '3.0.0',
    'JGK-H76-JN': '2.0.0',
    'JGV-H76-JN': '3.3.0',
    'KNP-H74-JN': '1.1.9',
    'JGV-DGE-74': '3.4.1',
    'KNP-V74-JN': '',
    'TXK-HD6-JN': '3.3.0',
  } as Versions,
}

/**
 * Two filters apply besides the module: a UIID in exceptUIID, or a product model under its brand.
 * A model that is missing from supportModelAndVersion gives undefined, while KNP-V74-JN gives an
 * empty text. Both are falsy, so code that reads the table must tell them apart, or that module
 * counts as unsupported. Compared as plain text, 1.10.0 would come before 1.9.0, so versions have
 * to be compared number by number.
 */
export const netLight = {
  exceptUIID: [19, 22, 42, 51, 33, 52, 57, 64, 34, 36, 45, 46, 67, 91, 26, 59, 76, 80],
  exceptBrandNameAndProductMode: { Oskaro: ['GKUPPFU_MW'] } as Record<string, string[]>,
  supportModelAndVersion: {
    'ZGK-K74-TU': '2.6.0',
    'ZGK-V74-TU': '2.6.0',
    'ZGK-V74-QB': '2.6.0',
    'ZGK-V74-YD': '2.6.0',
    'ZGK-V74-JN': '2.6.0',
    'YPK-JI4-JN': '2.6.0',
    'ZGT-K74-TU': '2.6.0',
    'ZGT-V74-TU': '2.6.0',
    'ZGT-V74-QB': '2.6.0',
    'ZGT-V74-YD': '2.6.0',
    'ZGT-V74-JN': '2.6.0',
    'ZGT-V03-JN': '2.6.0',
    'ZGK-V03-JN': '2.6.0',
    'ZGW-V03-JN': '2.6.0',
    'ZGK-VRK-JN': '2.6.0',
    'ZGW-VRK-JN': '2.6.0',
    'ZGQ-ZEK-JN': '2.6.0',
    'ZGK-VNK-JN': '2.6.0',
    'ZGW-VNK-JN': '2.6.0',
    'ZGW-VNV-JN': '2.6.0',
    'ZGK-VPK-JN': '2.6.0',
    'ZGK-VPK-TU': '2.6.0',
    'ZGW-KPK-JN': '2.6.0',
    'ZGW-VPK-JN': '2.6.0',
    'ZGW-K74-JN': '2.6.0',
    'ZGW-V74-JN': '2.6.0',
    'ZGW-K76-JN': '2.6.0',
    'ZGW-V76-JN': '2.6.0',
    'ZGW-VMK-JN': '2.6.0',
    'ZGW-VH4-JN': '3.0.0',
    'TXK-H74-JN': '1.1.0',
    'ZGW-VMV-JN': '3.4.0',
    'KNP-H74-JN': '1.1.9',
    'TXK-HD6-JN': '3.3.0',
    'JGV-DGE-74': '3.4.1',
    'KNP-V74-JN': '',
    'IVJ-KV7-JN': '1.0.0',
    'Q89-9GE-Z7': '1.0.0',
    'AIA-Z76-JN': '3.5.0',
  } as Versions,
}

/**
 * Many models are also in netLight, but the versions differ, so one table can't stand in for the
 * other: TXK-H74-JN with 1.5.0 passes the 1.1.0 there and fails the 2.0.0 here. Each model under
 * useMultipleChannelProtocol is also in supportModelAndVersion, with the same or a lower version
 * there. ZGW-K76-JN with 2.8.0 therefore has inching from 2.6.0 on, but not yet the command for
 * several channels, which needs 3.0.0.
 */
export const inching = {
  exceptUIID: [34, 46, 67, 91, 26, 59, 128],
  exceptUIIDAndProductModel: {
    '4': ['GHH-P6O4', 'NGH-077'],
    '6': ['KT-74', 'ICGV1-57', 'ICGV1-57I', 'MW-KZ'],
    '7': ['VPN-79K'],
  } as Record<number, string[]>,
  supportModelAndVersion: {
    'ZGK-VRK-JN': '3.3.0',
    'ZGW-VRK-JN': '3.3.0',
    'ZGK-K74-TU': '2.6.0',
    'ZGK-V74-TU': '2.6.0',
    'ZGK-V74-QB': '2.6.0',
    'ZGK-V74-YD': '2.6.0',
    'ZGK-V74-JN': '2.6.0',
    'YPK-JI4-JN': '2.6.0',
    'ZGW-K74-JN': '2.6.0',
    'ZGW-V74-JN': '2.6.0',
    'ZGW-K76-JN': '2.6.0',
    'ZGW-V76-JN': '2.6.0',
    'JGK-H74-JN': '2.2.0',
    'JGK-H76-JN': '2.0.0',
    'ZGW-VH4-JN': '3.0.0',
    'ZGT-V03-JN': '3.0.0',
    'ZGK-V03-JN': '3.0.0',
    'ZGW-V03-JN': '3.0.0',
    'JGV-H76-JN': '3.3.0',
    'TXK-H74-JN': '2.0.0',
    'KNP-H74-JN': '1.1.9',
    'TXK-HD6-JN': '3.3.0',
    'JGV-DGE-74': '3.4.1',
    'KNP-V74-JN': '',
    'Q89-9GE-Z7': '1.0.0',
    'U25-TK-744KG4': '1.0.0',
    'FW0-97H-XI4': '1.0.0',
    'KD687Q-GE4': '1.0.0',
    'AIA-Z76-JN': '3.5.0',
  } as Versions,
  /** Modules that take the command for several channels. */
  useMultipleChannelProtocol: {
    'TXK-H74-JN': '2.0.0',
    'JGV-H76-JN': '3.3.0',
    'JGK-H76-JN': '2.0.0',
    'ZGW-K76-JN': '3.0.0',
    'ZGW-V76-JN': '3.0.0',
    'JGV-DGE-74': '3.4.1',
    'TXK-HD6-JN': '3.3.0',
    'KNP-V74-JN': '',
    'Q89-9GE-Z7': '1.0.0',
  } as Versions,
}

/**
 * No versions here: byModel leads from a module model to UIIDs, and uiids names no model. The two
 * share no number, so 81 counts only together with JGK-H76-JN, while 77 is listed for itself.
 */
export const pushNotify = {
  byModel: { 'JGK-H76-JN': [29, 30, 31, 81, 82, 83, 84] } as Record<string, number[]>,
  uiids: [1, 5, 6, 14, 15, 24, 27, 32, 77, 78, 112, 2026, 3026, 4026, 126, 127, 5026, 141, 130],
}

/**
 * Unlike the tables with exceptions, this one names the devices that have the feature, by UIID or
 * by product model within a brand. Neither module nor firmware plays a part.
 */
export const timeZone = {
  supportUIID: [5, 32, 126, 127, 128],
  supportBrandNameAndProductMode: { Peravin: ['NbdyHftx', 'NbdyTrkmjq8'] } as Record<string, string[]>,
}

/**
 * There are only exceptions here, so a device that isn't listed isn't ruled out by this table. A
 * product model counts only under its own UIID: J9 is excepted with UIID 2, but not with 4. The
 * keys are written as text, yet a numeric UIID finds them, since JavaScript turns property keys
 * into text.
 */
export const allOn = {
  exceptUIIDAndProductModel: {
    '2': ['J9'],
    '4': ['GHH-P6O4', 'NGH-077', 'EP-G6', 'J6', '6TR Zmf', '6TRZMFM9'],
    '7': ['XPUUXJ-79E', 'VPN-79K'],
    '8': ['XPUUXJ-78E'],
    '9': ['Brisko 6TR Zmf', 'XPUUXJ-76E'],
  } as Record<number, string[]>,
}

/** Which devices react to short presses of their own button. No page asks for it. */
export const shortClick = {
  exceptUIIDAndProductModel: { '102': ['HE9-Wi-Fi'] } as Record<number, string[]>,
}

/**
 * Some modules need far less here than for other features: ZGW-K74-JN with 2.0.0 passes the 1.6.0
 * of this table, but not the 2.6.0 of inching. The UIIDs above the models still win over any
 * version.
 */
export const durationTimer = {
  exceptUIID: [
    2, 3, 4, 7, 8, 9, 22, 23, 26, 33, 34, 38, 40, 42, 44, 49, 55, 56, 59, 61, 67, 69, 76, 80, 86, 88, 89, 91, 94, 102,
    103, 104, 109, 1000, 1256, 1770, 2026, 2256, 3026, 3256, 4026, 4256,
  ],
  supportModelAndVersion: {
    'ZGW-K74-JN': '1.6.0',
    'ZGW-V74-JN': '1.6.0',
    'YPK-JI4-JN': '1.5.0',
    'ZGK-V74-JN': '1.5.0',
    'ZGK-V74-TU': '1.5.0',
    'ZGT-K74-JN': '2.0.3',
    'ZGT-V74-JN': '2.0.3',
    'ZGK-VRK-JN': '2.0.3',
    'ZGW-VMK-JN': '',
    'ZGK-V44-JN': '',
    'ZGW-VB4-JN': '1.7.0',
    'ZGK-VB4-JN': '1.7.0',
    'ZGK-VB4-J4': '1.7.0',
    'ZGW-VRK-JN': '2.6.0',
    'ZGT-V03-JN': '2.7.0',
    'ZGK-V03-JN': '2.7.0',
    'ZGW-V03-JN': '2.7.0',
    'ZGW-VH4-JN': '3.0.0',
    'KNP-V74-JN': '',
    'AIA-Z76-JN': '3.5.0',
  } as Versions,
}

/**
 * A single pair of module and product model, without a lowest version.
 */
export const triggerMode = { model: 'ZGW-VH4-JN', productModels: ['GK-745'] }

/**
 * The entries are objects and not plain texts as in Versions, because a range may also have an
 * upper end; none of them sets max. The lower end is above that of localNetwork for the same
 * modules: ZGK-V03-JN with 3.2.0 takes local commands, but is below the 3.5.0 here.
 */
export const switchWifi = {
  supportModelAndVersion: {
    'ZGT-V03-JN': { min: '3.5.0' },
    'ZGK-V03-JN': { min: '3.5.0' },
    'ZGW-V03-JN': { min: '3.5.0' },
  } as Record<string, { min: string; max?: string }>,
}

/** The firmware from which on a module accepts commands and settings over the local network. */
export const localNetwork: Versions = {
  'ZGW-K74-JN': '3.0.0',
  'ZGW-V74-JN': '3.0.0',
  'ZGK-K74-TU': '3.0.0',
  'ZGK-V74-TU': '3.0.0',
  'ZGK-V74-QB': '3.0.0',
  'ZGK-V74-YD': '3.0.0',
  'ZGK-V74-JN': '3.0.0',
  'YPK-JI4-JN': '3.0.0',
  'ZGW-VH4-JN': '3.0.0',
  'ZGT-V03-JN': '3.0.0',
  'ZGK-V03-JN': '3.0.0',
  'ZGW-V03-JN': '3.0.0',
  'ZGW-K76-JN': '3.0.1',
  'ZGW-V76-JN': '3.0.1',
  'ZGW-VWV-JN': '3.5.0',
  'ZGW-VNH-JN': '3.4.0',
  'EPE-372-JN': '1.2.6',
  'EPE-371-JN': '1.0.6',
  'KNP-N79-JN': '1.1.9',
  'KNP-N72-JN': '1.1.9',
  'KNP-H74-JN': '1.1.9',
  'TXK-YM4-JN': '1.0.0',
  'TXK-HD6-JN': '3.3.0',
  'KNP-V74-JN': '',
  'KNP-N9Y-JN': '',
  'KNP-N2Y-JN': '',
  'KNP-HV2-JN': '',
  'KNP-HV9-JN': '',
  'Q89-9GE-Z7': '',
  'AIA-Z76-JN': '3.5.0',
  'AIA-N79-JN': '3.5.0',
  'AIA-N72-JN': '3.5.0',
  'ZGW-VMK-JN': '3.5.0',
  'Q89-DUJ-77': '',
  'RH89-YT6': '',
  'VN4-NY2-74': '1.0.0',
  'VN4-NZ9-74': '1.0.0',
  'VN4-NY2-79': '1.0.0',
}
