import type { Shots } from '../../ui/gallery/shots'

export default {
  'Bed lamp, scenes': async ({ open, thing, press }) => {
    open('Uiid42_Bed_LAMP_DetailScreen', { thing: thing('Bed lamp') })
    await press('RGB_WHITE_LIGHT') // the page is there
    await press('RGB_SCENARIO')
  },
  ZigbeePLightChooseSceneScreen: ({ open, thing }) =>
    open('ZigbeePLightChooseSceneScreen', { thing: thing('Attic lamp'), controlDevice: true }),
  DIYPowerOnOffScreen7009: ({ open, thing }) =>
    open('DIYPowerOnOffScreen7009', { thing: thing('Attic lamp'), startupDiy: {}, saveDIYData: () => {} }),
  'Timer of a light': async ({ open, thing, press }) => {
    open('TimerListScreen', { thing: thing('Attic lamp') })
    await press('ADD')
    await press('RGB_COLOURFUL_LIGHT')
  },
} satisfies Shots
