import type { Module } from '../../../core/module'

export const centreScreens: Module['screens'] = {}
