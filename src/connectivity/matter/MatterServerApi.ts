import { attempt } from '../../core/launch/attempt'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import type { Device, ServerItem } from '../device'
import { HomeHttp } from '../homes/HomeHttp'
import { logMatter } from './MatterControlManager'
import type { ProductInfo } from './MatterLocalStore'
import { MatterRequests } from './MatterRequests'
import { matterWorld } from './matterWorld'

type Fields = Record<string, unknown>
const noPermission = 406

/** Null if the cloud has refused, undefined if it hasn't answered. */
type Answer<T> = T | null | undefined

/** Wraps a request to the cloud: the new function logs a failure instead of rejecting. */
const neverFailing =
  <T>(name: string, request: (params: Fields, at: string) => Promise<Result<T>>) =>
  (params: Fields = {}): Promise<Answer<T>> =>
    attempt(name, async () => {
      const { error, data } = await request(params, currentUserStore.at)
      logMatter(name, error)
      return error === 0 && data ? data : null
    })

const getNodeId = neverFailing('getMatterNodeId', MatterRequests.getMatterNodeId)

/** The requests of `MatterRequests` in a form that never fails: see `Answer`. */
export const MatterServerApi = {
  getServeMatterNodeId: async (): Promise<string | undefined> => (await getNodeId())?.matterNodeId,
  getServeAppMatterCerts: neverFailing('getAppMatterCerts', MatterRequests.getAppMatterCerts),
  getServeDeviceMatterCerts: neverFailing('getDeviceMatterCerts', MatterRequests.getDeviceMatterCerts),
  addServerPartnerMatterDevice: neverFailing('addPartnerMatterDevice', MatterRequests.addPartnerMatterDevice),
  addServerPartnerMatterSubDevice: neverFailing('addPartnerMatterSubDevice', MatterRequests.addPartnerMatterSubDevice),
  getServeMatterReachableHubs: neverFailing('getMatterReachableHubs', MatterRequests.getMatterReachableHubs),
  /** The devices that a hub can reach; none if the user has no permission for the hub. */
  getServeHubReachableDevices: neverFailing('getHubReachableDevices', async (params, at) => {
    const reply = await MatterRequests.getHubReachableDevices(params, at)
    return reply.error === noPermission ? { error: 0, data: { devices: [] } } : reply
  }),
  /** No page uses it. */
  getServeDeviceIdByMatterCode: neverFailing('getDeviceIdByMatterCode', MatterRequests.getDeviceIdByMatterCode),

  /** What the public list says about a product; null if it isn't there. */
  getDCLMatterProduceInfo: (vid: number, pid: number): Promise<Answer<ProductInfo>> =>
    attempt('getMatterProduceInfo', async () => (await MatterRequests.getMatterProduceInfo(vid, pid)).model ?? null),
  getDCLMatterCertificates: () =>
    attempt('getMatterCertificates', async () => (await MatterRequests.getMatterCertificates()).approvedCertificates),

  /** The devices of all homes, the current one first. `isWhole`: false if one of the other homes can't be read. */
  async getAllHomeThingList(): Promise<{ things: Device[]; isWhole: boolean }> {
    const own = [...matterWorld.getThings()]
    const lists: (ServerItem[] | false)[] = []
    for (const familyid of matterWorld.getOtherHomes())
      lists.push(await HomeHttp.httpReadTheHomeThingList({ familyid }))
    const items = lists.flatMap((list) => list || []).filter(({ itemType }) => itemType === 1 || itemType === 2)
    return { things: [...own, ...(await matterWorld.toDevices(items))], isWhole: !lists.includes(false) }
  },
}
