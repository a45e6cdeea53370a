import { getThirdPartConfig } from '../../core/config/connectivity'
import { createNonce, createTs } from '../../core/util/identifiers'
import { phone } from '../../native/phone'
import { getHttpContext } from './context'

const getPhoneFields = () => ({
  os: phone.os,
  model: `${phone.model}_${phone.hardwareId}`,
})
const getVersionFields = () => ({ romVersion: phone.systemVersion, appVersion: phone.appVersion })

/** Makes a function that adds fields to a record, and replaces fields of the same name. */
const createAdder =
  <C extends object>(create: () => C) =>
  <T extends object = object>(params?: T): T & C =>
    Object.assign(params ?? ({} as T), create())

/** Adds the fields that each request of the first API version has. */
export const getCommonV1Params = createAdder(() => ({
  version: '6',
  apkVersion: phone.appVersion,
  ts: createTs(),
  nonce: createNonce(),
  appid: getThirdPartConfig().appid,
  imei: getHttpContext().uniqueId,
  ...getPhoneFields(),
}))
/** Adds the fields about phone and app that most requests of the second API version have. */
export const getCommonV2Params = createAdder(() => ({ ...getPhoneFields(), ...getVersionFields() }))
/** Like `getCommonV2Params`, with the phone's unique id. No page uses it. */
export const getCommonV2ParamsWithIMEI = createAdder(() => ({
  imei: getHttpContext().uniqueId,
  ...getPhoneFields(),
  ...getVersionFields(),
}))

/** Writes parameters as the query of an address: "a=1&b=2". */
export const encodeParams = (params: object): string =>
  Object.entries(params)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`)
    .join('&')

/** Adds parameters to the address of a version-1 request. */
export const joinUrlParams = (url: string, params: object): string => `${url}?${encodeParams(params)}`
