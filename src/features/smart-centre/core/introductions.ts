/*
 * Holds one table that maps each module to the text keys and the drawing of its introduction, and
 * decides whether opening a module goes straight to its page or through that introduction first.
 * The decision reads the seen marks in `smartCenterStore`, which are kept per home. Nothing here
 * sets a mark.
 */
import type { ComponentType } from 'react'
import type { Routes, ScreenNavigation } from '../../../core/module'
import type { TextKey } from '../../../core/texts/I18n'
import { CamerasDrawing, EnergyDrawing, OperationDrawing, PresenceDrawing } from './drawings'
import { type IntroducedModule, smartCenterStore } from './smartCenterStore'

/**
 * The texts are keys, not translated strings, so whoever shows them has to pass them through
 * `I18n.t`.
 */
interface Introduction {
  headerTitle: TextKey
  title: TextKey
  description: TextKey
  Drawing: ComponentType<{ size: number }>
}

/** The texts and pictures that introduce the modules (cards) of the tab “Smart”. */
export const introductions = {
  DeviceOperation: {
    headerTitle: 'SMART_CENTER_MODULE_DEVICE',
    title: 'SMART_CENTER_MODULE_DEVICE_DESC_DETAIL_TITLE',
    description: 'SMART_CENTER_MODULE_DEVICE_DESC_DETAIL_TEXT',
    Drawing: OperationDrawing,
  },
  DeviceConsumption: {
    headerTitle: 'SMART_CENTER_MODULE_USAGE',
    title: 'SMART_CENTER_MODULE_USAGE_DESC_DETAIL_TITLE',
    description: 'SMART_CENTER_MODULE_USAGE_DESC_DETAIL_TEXT',
    Drawing: EnergyDrawing,
  },
  SimulatedPresenceAtHome: {
    headerTitle: 'SMART_CENTER_MODULE_SIM',
    title: 'SMART_CENTER_MODULE_SIM_DESC_DETAIL_TITLE',
    description: 'SMART_CENTER_MODULE_SIM_DESC_DETAIL_TEXT',
    Drawing: PresenceDrawing,
  },
  LiveViewing: {
    headerTitle: 'SMART_CENTER_MODULE_LIVE_VIEW',
    title: 'SMART_CENTER_MODULE_LIVE_VIEW_DESC_DETAIL_TITLE',
    description: 'SMART_CENTER_MODULE_LIVE_VIEW_DESC_DETAIL_TEXT',
    Drawing: CamerasDrawing,
  },
} satisfies Record<string, Introduction>
/**
 * Follows the keys of the table, as `satisfies` checks the entries without widening them to
 * `string`. `DeviceOperation` belongs to it but not to `IntroducedModule`, so `openModule` doesn't
 * accept it.
 */
export type ModuleType = keyof typeof introductions

/** Opens a module's page. The first time in a home its introduction comes before it. */
export function openModule(navigation: ScreenNavigation, moduleType: IntroducedModule, nextScreen: keyof Routes): void {
  // `nextScreen` travels along as a parameter, so the introduction knows which page was asked for.
  if (smartCenterStore.hasSeen(moduleType)) navigation.navigate(nextScreen, { fromSmartCenter: true })
  else navigation.navigate('FirstTimeModuleIntroScreen', { moduleType, nextScreen })
}
