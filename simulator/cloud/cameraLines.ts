import { type CloudFile, ok, refuse } from '../http/Api'
import { getLines } from '../native/cameras/lines'

/** Gives a phone the data for a WebRTC connection with a camera, anew for each viewing. */
const lines: CloudFile = (api) =>
  api.on('POST', 'CAMERA_SIGNALLING', ({ account, fields, request, world }) => {
    const thing = world.findThing(fields['deviceid'])
    if (!thing || !world.mayUse(account, thing)) return refuse(405, 'no such camera')
    if (!thing.itemData['online']) return refuse(503, 'the camera is offline')
    const { host } = request.headers
    const { token } = getLines(world).open(thing, host)
    // the browser brings up the other end of the line that is named here
    const iceServers = [{ urls: 'stun:camera.invalid', username: token }]
    return ok({ url: `ws://${host}/camera-line`, token, iceServers })
  })
export default lines
