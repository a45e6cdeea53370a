import { hsv, type LampLooks, rgb, white } from './lights'

/** A lamp with a record for each kind of light and each scene; `ltype` names the present one. */
const byKind: LampLooks[number] = (params) => {
  const { br = 100, ct = 50, r, g, b, rgb: colors } = params[params['ltype']] ?? {}
  const color = colors
    ? colors.map((one: number[]) => rgb(one[0], one[1], one[2]))
    : r === undefined
      ? white(ct)
      : rgb(r, g, b)
  return { isOn: params['switch'] === 'on', strength: br / 100, color }
}

/** A lamp behind a Hue bridge. */
const hue: LampLooks[number] = ({ on = true, bri = 178, colormode, hue: turn = 0, sat = 0, ct = 300 }) => ({
  isOn: on,
  strength: bri / 254,
  color: colormode === 'ct' ? white((500 - ct) / 3.5) : hsv((turn / 65535) * 360, (100 * sat) / 254),
})
/** A Matter lamp with colours. */
const matter: LampLooks[number] = (params) => {
  const { currentLevel = 254, currentHue = 0, currentSaturation = 0, colorMode, colorTemperatureMireds: ct } = params
  const color = colorMode === 2 ? white((500 - ct) / 3.5) : hsv(currentHue * 1.417, currentSaturation / 2.54)
  return { isOn: params['switch'] === 'on', strength: currentLevel / 254, color }
}

/** A lamp that can join a light show, of which it then shows the last frame. */
const showLamp: LampLooks[number] = (params) => {
  const { on, shown } = params['rhythmLive'] ?? {}
  return on === 1 && shown ? { isOn: true, ...shown } : byKind(params)
}

/** The light of partners' and Matter lamps, by device type. */
const looks: LampLooks = { 104: byKind, 135: byKind, 136: showLamp, 145: hue, 30001: matter }
export default looks
