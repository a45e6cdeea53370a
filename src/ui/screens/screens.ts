import type { Module } from '../../core/module'

export const genericScreens: Module['screens'] = {}
