import { buildSettings } from './buildSettings'

const { cameraGuide } = buildSettings as { cameraGuide?: { 'zh-Hans': string; other: string } }

/** The page about the maker's own camera app; builds without one have none. */
export const getCameraGuide = (isZhHans: boolean): string | undefined => cameraGuide?.[isZhHans ? 'zh-Hans' : 'other']
