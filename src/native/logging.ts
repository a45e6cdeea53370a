import { nativeModule } from './registry'
import type { Callback, Done } from './types'

/** Packs files into a zip archive. iOS only; Android has `AndroidReactModule.compressFiles`. */
export interface CompressModule {
  /** Resolves when the archive is complete. */
  compressFiles(paths: string[], zipPath: string): Promise<Done>
}
export const CompressModule = nativeModule<CompressModule>('CompressModule')

/** Signs requests that are sent before the sign-in. */
export interface VossaAuth {
  /** Signs exactly this message with the app's secret: Base64, whose first line break the caller removes. */
  getKey(message: string, isTest: boolean, segmentSecret: string): Promise<string>
}
export const VossaAuth = nativeModule<VossaAuth>('VossaAuth')

export interface PinnedRequest {
  method?: string
  headers?: Record<string, string>
  body?: string
  /** Each "SHA256/" and the Base64 digest of a public key; a server with neither is refused. */
  sslPinning: { certs: [string, string] }
}
/** Sends requests only to servers with one of the pinned keys. Android only. */
export interface OKHttpSSLRequestModule {
  fetch(url: string, options: PinnedRequest, callback: Callback<{ status: number; body: string } | undefined>): void
}
export const OKHttpSSLRequestModule = nativeModule<OKHttpSSLRequestModule>('OKHttpSSLRequestModule')

export interface LoggingEvents {
  /** A line for the app's log. */
  sendLog: string
}
