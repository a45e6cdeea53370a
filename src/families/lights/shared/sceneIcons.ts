import {
  BookOpen,
  Briefcase,
  Film,
  Flame,
  Monitor,
  Moon,
  MoonStar,
  Palette,
  PartyPopper,
  Sofa,
  Sparkles,
  Sun,
  Sunrise,
  TreePine,
  Waves,
} from '../../../ui/icons'

/** The tables of scenes name their icons: a lamp's card needs the colours of a scene, and no page that draws it. */
export const sceneIcons = {
  bookOpen: BookOpen,
  briefcase: Briefcase,
  film: Film,
  flame: Flame,
  monitor: Monitor,
  moon: Moon,
  moonStar: MoonStar,
  palette: Palette,
  partyPopper: PartyPopper,
  sofa: Sofa,
  sparkles: Sparkles,
  sun: Sun,
  sunrise: Sunrise,
  treePine: TreePine,
  waves: Waves,
}
export type SceneIcon = keyof typeof sceneIcons
