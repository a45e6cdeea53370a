import { type CloudFile, ok } from '../http/Api'
import { getPluginList } from '../plugins/servePlugin'

/** Answers which plug-ins there are for device types that the app doesn't know. */
const plugins: CloudFile = (api) =>
  api.on('GET', 'PLUGIN_LIST', ({ world, request }) => ok({ list: getPluginList(world, request.headers.host!) }))

export default plugins
