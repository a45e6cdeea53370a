import { buildSettings } from './buildSettings'

/** The public list of Matter products and of their certificates; the local build asks the server of its own page. */
export const ledgerAddress =
  (buildSettings as { matterLedger?: string }).matterLedger ??
  `${typeof location === 'undefined' ? 'http://localhost' : location.origin}/region/ledger`

/** Timeout for one attempt to reach a Matter device. */
export const connectTimeout = 10_000
/** Timeout for all attempts together to reach the device of a command. */
export const commandConnectTimeout = 12_000
/** Timeout for the answer to a command that was sent. */
export const commandTimeout = 10_000
/** How long the cloud is preferred for a device that has left a command without an answer. */
export const distrustTime = 60_000
/** Pauses before the further attempts; after the last one the node is given up. */
export const connectPauses = [500, 1000, 2000, 4000, 8000]
/** Pause before the app asks a silent device for its reports again. It doubles each time. */
export const resubscribeDelay = 1000
export const maxResubscribeDelay = 64_000
/** How long the app searches for Matter devices that can be added: 15 minutes. */
export const searchTimeout = 900_000

/**
 * Storage keys: for the app's own certificates, those of trusted makers, and products. The first is in the phone's protected
 * storage, as it holds private keys.
 */
export const MatterStorageKeys = {
  LOCAL_MATTER_ALL_CONTROLLER_IFNO: 'LOCAL_MATTER_ALL_CONTROLLER_IFNO',
  LOCAL_MATTER_DCL_PAA_LIST: 'LOCAL_MATTER_DCL_PAA_LIST',
  LOCAL_MATTER_PRODUCT_INFO: 'LOCAL_MATTER_PRODUCT_INFO',
} as const
