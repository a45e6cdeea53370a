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

/** Icons by name, so that the tables of scenes don't load drawings: cards need only the scenes' colours. */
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
