import { connectPauses, connectTimeout } from '../../core/config/matter'
import { LogUtil } from '../../core/log/LogUtil'
import { CommonUtils } from '../../core/util/CommonUtils'
import { type ControllerInfo, type DeviceHandle, MatterSdkModule, type NodeId } from '../../native/matter'

export interface ConnectOptions {
  /** Keeps the phone from closing an idle connection. */
  keepAlive?: boolean
}
interface Connection {
  deviceid: DeviceHandle
  cacheOpts: ConnectOptions
}
interface Attempt {
  isWanted: boolean
  outcome: Promise<Connection>
}

/** Opens one connection to each Matter device (node), and keeps it until `drop`. */
export class MatterConnections {
  private readonly connections = new Map<NodeId, Connection>()
  private readonly attempts = new Map<NodeId, Attempt>()

  /** Returns the open connection to a node, or opens one, with several tries. */
  async connect(nodeId: NodeId, info: ControllerInfo, options: ConnectOptions = {}): Promise<DeviceHandle> {
    const running = this.attempts.get(nodeId)
    const found = running ? await running.outcome : this.connections.get(nodeId)
    if (found && (found.cacheOpts.keepAlive || !options.keepAlive)) return found.deviceid
    const attempt = { isWanted: true } as Attempt
    attempt.outcome = this.keepTrying(attempt, nodeId, info, options)
    this.attempts.set(nodeId, attempt)
    try {
      const connection = await attempt.outcome
      this.connections.set(nodeId, connection)
      return connection.deviceid
    } finally {
      if (this.attempts.get(nodeId) === attempt) this.attempts.delete(nodeId)
    }
  }

  /** Tries to connect with growing pauses, until it works or the connection isn't wanted any more. */
  private async keepTrying(attempt: Attempt, nodeId: NodeId, info: ControllerInfo, cacheOpts: ConnectOptions) {
    const connectNode = () => MatterSdkModule.connectNode(nodeId, info, cacheOpts)
    for (const pause of [...connectPauses, undefined])
      try {
        return { deviceid: await CommonUtils.timeoutCall(connectNode, connectTimeout), cacheOpts }
      } catch (error) {
        LogUtil.info('MatterSdkBridge connect ', nodeId, ' ', (error as Error)?.message)
        MatterSdkModule['useNewDeviceController'](info) // the linter takes the plain form for a hook
        if (pause === undefined) throw error
        await CommonUtils.sleep(pause)
        if (!attempt.isWanted) break
      }
    throw new Error('exit recursion')
  }

  /** Closes the connection to a node. Fails if there is none. */
  async drop(nodeId: NodeId): Promise<void> {
    const attempt = this.attempts.get(nodeId)
    if (attempt) attempt.isWanted = false
    const connection = this.connections.get(nodeId)
    if (!connection) throw new Error(`node ${nodeId} is not connected`)
    this.connections.delete(nodeId)
    await MatterSdkModule.disconnectNode(connection.deviceid)
  }
}
