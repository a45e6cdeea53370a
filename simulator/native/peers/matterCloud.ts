import { createHash } from 'node:crypto'
import { type CloudFile, ok } from '../../http/Api'
import { approvedCertificates } from './certificates'

/** Each account has a fabric of its own. */
export const getFabricId = (apikey: string): string => createHash('md5').update(apikey).digest('hex').slice(0, 16)

/** Products of the simulated maker, by product id. */
const products: Record<number, { deviceTypeId: number; productName: string }> = {
  1: { deviceTypeId: 0x010a, productName: 'Plug' },
  2: { deviceTypeId: 0x010d, productName: 'Colour light' },
  3: { deviceTypeId: 0x000e, productName: 'Bridge' },
}
const vid = 65521

/** Gives the user's controllers and devices their certificates, and plays the public ledger. */
const matterCloud: CloudFile = (api) => {
  let lastNode = 0x100
  const createNodeId = () => String(++lastNode)
  const certify = (apikey: string, matterNodeId: string) =>
    ok({ nocCert: 'simulated', rcacCert: 'simulated', matterFabricId: getFabricId(apikey), matterNodeId })
  api.on('POST', 'MATTER_NODE_ID', () => ok({ matterNodeId: createNodeId() }))
  api.on('POST', 'MATTER_APP_CERTS', ({ account }) => certify(account.apikey, createNodeId()))
  api.on('POST', 'MATTER_DEVICE_CERTS', ({ account, fields }) => certify(account.apikey, fields['matterNodeId']))
  api.on('GET', 'MATTER_REACHABLE_DEVICES', () => ok({ devices: [] }))

  api.onPath('GET', '/dcl/pki/certificates', () => ({ error: 0, approvedCertificates }))
  for (const [pid, product] of Object.entries(products))
    api.onPath('GET', `/dcl/model/models/${vid}/${pid}`, () => ({
      error: 0,
      model: { vid, pid: Number(pid), ...product },
    }))
}
export default matterCloud
