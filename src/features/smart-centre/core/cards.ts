import type { ComponentType } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { laterView } from '../../../ui/later'
import type { ModuleKey } from './modules'

/** The card with which the tab “Smart” shows each of its modules. It is loaded when it is first shown. */
export const cards: Record<ModuleKey, ComponentType<{ navigation: ScreenNavigation }>> = {
  sensor: laterView(async () => (await import('../environment/HomeEnvInfoCard')).HomeEnvInfoCard),
  cameraPanel: laterView(async () => (await import('../cameras/LiveViewingCard')).LiveViewingCard),
  deviceUsage: laterView(async () => (await import('../operation/DeviceOperationCard')).DeviceOperationCard),
  demPanel: laterView(async () => (await import('../energy/EnergyUsageCard')).EnergyUsageCard),
  presenceSimulation: laterView(
    async () => (await import('../presence/SimulatedPresenceAtHomeCard')).SimulatedPresenceAtHomeCard,
  ),
}
