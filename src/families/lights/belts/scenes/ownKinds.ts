/*
 * Pairs each transition with its text and icon; the index is the number saved as `diyMode`, so the
 * order must stay.
 */
import type { TextKey } from '../../../../core/texts/I18n'
import { AudioLines, Sparkles, Wind, Zap } from '../../../../ui/icons'

/** The transitions of composed scenes, by the LED strips' numbers. */
export const ownKinds = [
  { text: 'SCENE_STROBE', Icon: Zap },
  { text: 'SCENE_BREATH', Icon: Wind },
  { text: 'SCENE_GRADIENT', Icon: Sparkles },
  { text: 'SCENE_PULSE', Icon: AudioLines },
] as const satisfies readonly { text: TextKey; Icon: typeof Zap }[]
/**
 * A missing or unknown number gives the first kind.
 */
export const getOwnKind = (diyMode: number | undefined) => ownKinds[diyMode ?? 0] ?? ownKinds[0]
