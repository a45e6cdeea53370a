/*
 * Builds the "info" section: serial number, camera login and address, maker, model, identifiers
 * and versions. Most rows only display a value or let it be copied; the password row alone keeps
 * state. Conditions combine what the device has with what its type hides, and most of them leave
 * out groups and Meari cameras. Plain values go through `createInfoRow`, while rows with a rule of
 * their own are written out in the table.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { isMeariCamera } from '../../../things/settings/kinds'
import { copies, shows } from '../../../things/settings/rows'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { SettingTemplate } from '../../../things/templates/template'
import { Row } from '../../../ui/page/Row'

/**
 * A fixed number of dots, so the mask doesn't give away the password's length.
 */
const dots = '••••••••'
/** Shows a password once the row is pressed. */
const PasswordRow = observer(function PasswordRow({ name, thing }: SettingRowProps) {
  // Kept in the component, so the password is hidden again whenever the row is mounted anew.
  // Pressing a second time hides it, too.
  const [isShown, setShown] = useState(false)
  const value = isShown ? thing.protocol.rtspPassword : dots
  return <Row name={name} value={value} arrow={false} onPress={() => setShown(!isShown)} />
})

/** Reads the value that a row shows. */
type Read = (thing: Thing) => string
/** Creates a row for one value, which can be copied. Not shown if the device lacks the value or its type hides it. */
const createInfoRow = (
  at: number,
  label: TextKey,
  read: Read,
  hides?: (settings: SettingTemplate) => unknown,
): SettingItem => ({
  section: 'info',
  at,
  label,
  // An empty value removes the row, which `read` functions use on purpose: the maker's row returns
  // '' when the brand isn't to be shown. `hides` can then still remove a row that has a value.
  when: (thing) => isOrdinaryDevice(thing) && Boolean(read(thing)) && !hides?.(thing.template.settingTemplate),
  ...copies(read),
})
/** Whether it is a single device, other than a Meari camera. */
const isOrdinaryDevice = (thing: Thing) => !thing.groupThing && !isMeariCamera(thing)
/**
 * Either the device itself or its type can turn the brand on. The maker and the model both depend
 * on it.
 */
const showsBrand = ({ showBrand, template }: Thing) => showBrand || template.settingTemplate.showBrand
/** Creates a row's condition: the device's type has a function that decides it. */
const isShownByType = (name: 'showUserNameDeviceInfoItem' | 'showPasswordDeviceInfoItem' | 'showIpDeviceInfoItem') =>
  function isShown(thing: Thing): boolean {
    const test = thing.template.settingTemplate[name]
    // A type that doesn't define the function gets no row, as the `typeof` check fails before the
    // call.
    return isOrdinaryDevice(thing) && typeof test === 'function' && test(thing)
  }

/**
 * Cameras and other devices keep the number in different fields. `||` also replaces an empty
 * string, so the row has a text to show even before a number is known.
 */
const getSerialNumber = (thing: Thing): string =>
  (isMeariCamera(thing) ? thing.protocol.sn : thing.protocol.ezVedioSerial) || I18n.t('unknow')

/** The version of a panel's system; unknown once developers have access, as they can change the system. */
function getSystemVersion(thing: Thing): string {
  const isRooted = DeviceFunctionCreator.isSupportPannelRootSetting(thing) && thing.protocol.rooted
  // A reported version of 1.2.0 is shown as "V 1.2.0". The row's condition requires `sysVersion`,
  // which keeps "V undefined" from appearing.
  return isRooted ? I18n.t('unknow') : `V ${thing.params['sysVersion']}`
}

export const infoRows: readonly SettingItem[] = [
  {
    section: 'info',
    at: 5,
    label: 'MEARI_SN_NUMBER',
    // Doesn't use `isOrdinaryDevice`, since Meari cameras are the very devices that get this row
    // without a setting in their type.
    when: (thing) => isMeariCamera(thing) || Boolean(thing.template.settingTemplate.showSnNumber),
    ...copies(getSerialNumber),
  },
  {
    section: 'info',
    at: 10,
    label: 'DORRIK_SHOW_USERNAME',
    when: isShownByType('showUserNameDeviceInfoItem'),
    ...shows(({ protocol }) => protocol.rtspUserName),
  },
  {
    section: 'info',
    at: 20,
    label: 'DORRIK_SHOW_PASSWORD',
    when: isShownByType('showPasswordDeviceInfoItem'),
    Row: PasswordRow,
  },
  {
    section: 'info',
    at: 30,
    label: 'DORRIK_SHOW_IP',
    when: isShownByType('showIpDeviceInfoItem'),
    ...shows(({ protocol }) => protocol.ip),
  },
  createInfoRow(
    40,
    'MANUFACTURER',
    (thing) => (showsBrand(thing) ? thing.brandName : ''),
    (row) => row.showManufacture === false,
  ),
  createInfoRow(
    50,
    'DEVICE_MODEL',
    (thing) => (showsBrand(thing) ? thing.productModel : ''),
    (row) => row.showModel === false,
  ),
  createInfoRow(
    60,
    'DEVICE_ID',
    ({ deviceid }) => deviceid,
    (row) => row.showDeviceId === false,
  ),
  createInfoRow(
    70,
    'MAC_ADDRESS',
    ({ mac }) => mac,
    (row) => row.showMac === false,
  ),
  createInfoRow(
    80,
    'FIRMWARE_NAME',
    ({ firewareName }) => firewareName,
    (row) => row.hiddenOTAComp || row.showirmwareName === false,
  ),
  {
    section: 'info',
    at: 90,
    label: 'MIRAVO_ROM_VERSION',
    // A rooted panel still needs a reported version to have this row, although the row then shows
    // only the text for unknown.
    when: (thing) =>
      isOrdinaryDevice(thing) &&
      Boolean(thing.params['sysVersion']) &&
      !thing.template.settingTemplate.hiddenSysVersion,
    ...shows(getSystemVersion),
  },
  {
    section: 'info',
    at: 100,
    label: 'ICCID',
    // Depends on the type's support rather than on the value, so a device without a reported
    // number shows the text for unknown instead of losing the row.
    when: (thing) => isOrdinaryDevice(thing) && DeviceFunctionCreator.isSupportShowIccid(thing),
    ...copies(({ iccid }) => iccid || I18n.t('unknow')),
  },
]
