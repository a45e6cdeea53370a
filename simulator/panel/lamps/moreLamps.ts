import { type LampLooks, rgb, white } from './lights'

/** Turns a colour from a number into a CSS colour. */
const toCSS = (color = 0) => rgb((color >> 16) & 255, (color >> 8) & 255, color & 255)
/** An LED strip of the first types. */
const strip: LampLooks[number] = ({
  switch: word,
  mode,
  light_type: type,
  bright,
  temperature,
  colorR,
  colorG,
  colorB,
}) => ({
  isOn: word === 'on',
  strength: bright / 100,
  color:
    mode > 1 ? ['#ff4d6d', '#ffd23f', '#3bceac'] : type === 2 ? white(100 - temperature) : rgb(colorR, colorG, colorB),
})
/** An LED strip of the newer types. By mode: colour, white, and above these music and scenes, whose colours aren't reported. */
const newStrip: LampLooks[number] = ({ switch: word, mode, bright, colorR, colorG, colorB, colorTemp }) => ({
  isOn: word === 'on',
  strength: bright / 100,
  color: mode > 3 ? ['#ff4d6d', '#ffd23f', '#3bceac'] : mode > 1 ? white(colorTemp) : rgb(colorR, colorG, colorB),
})
const yeelight: LampLooks[number] = ({ on, brightness, color: { spectrumRGB, temperature } }) => ({
  isOn: on,
  strength: brightness / 100,
  color: spectrumRGB === undefined ? white((temperature - 1700) / 48) : toCSS(spectrumRGB),
})

/** How the panel draws these lamps, by their device type. */
const looks: LampLooks = {
  33: strip,
  59: strip,
  129: ({ switch: word, mode, bright, colorR, colorG, colorB }) => ({
    // candle
    isOn: word === 'on',
    strength: bright / 5,
    color: mode === 1 ? rgb(colorR, colorG, colorB) : white(mode === 2 ? 100 : 0),
  }),
  137: newStrip,
  159: newStrip,
  173: newStrip,
  188: ({ switch: word, switchLevel, colorControl: { hue, saturation } }) => ({
    // lamp of SmartThings
    isOn: word.switch.value === 'on',
    strength: switchLevel.level.value / 100,
    color: `hsl(${hue.value * 3.6} ${saturation.value}% 60%)`,
  }),
  196: yeelight,
  197: yeelight,
  198: yeelight,
}
export default looks
