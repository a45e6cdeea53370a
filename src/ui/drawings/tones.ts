import { useQXColorScheme } from '../../core/look/ColorSchemeUtil'

/** The colours of the app's illustrations, which show a house among hills: in the morning, or at night in the dark scheme. */
const tones = {
  light: {
    sky: ['#B5D8CF', '#DDEDE3', '#FDEBC8'],
    rings: [0.2, 0.32, 0.5],
    ring: '#FFFFFF',
    orb: '#FFFDF4',
    orbInk: '#0C7761',
    hills: ['#BCDACE', '#94C4B4', '#72B09D'],
    trees: ['#3B8A76', '#4E9C87'],
    trunk: '#2C6A5A',
    wall: '#FFFFFF',
    side: '#E3ECE7',
    unlit: '#B9CBC3',
    roof: '#0C7761',
    edge: '#095E4D',
    tool: '#0C7761', // what lies in front of the land
    glow: '#FFF3D9',
    cloud: '#FFFFFF',
    cloudShade: '#DCE8E3',
    lamp: '#FFCD6C',
  },
  dark: {
    sky: ['#0B1916', '#0E2520', '#1F4F44'],
    rings: [0.05, 0.09, 0.14],
    ring: '#A9E2D0',
    orb: '#F8EECF',
    orbInk: '#0A4D40',
    hills: ['#17392F', '#122C26', '#0F221D'],
    trees: ['#0A1915', '#0D201B'],
    trunk: '#08120F',
    wall: '#3B4F48',
    side: '#2B3C36',
    unlit: '#1B2925',
    roof: '#0F6E5B',
    edge: '#0A4D40',
    tool: '#35A68B',
    glow: '#8A7443',
    cloud: '#4A615A',
    cloudShade: '#374A44',
    lamp: '#FFCD6C',
  },
} as const

export type Tones = (typeof tones)['light' | 'dark']

/** Night colours for pictures of something that happens at night, also in the light scheme. */
export const nightTones: Tones = tones.dark

export function useTones(): { t: Tones; isNight: boolean } {
  const scheme = useQXColorScheme()
  return { t: tones[scheme], isNight: scheme === 'dark' }
}

/** Place and size of the sun in the vignette `empty`, where a page may draw an icon. */
export const sun = { x: 0.5, y: 0.39, size: 0.19 }
