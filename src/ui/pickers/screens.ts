import type { Module } from '../../core/module'

export const pickerScreens: Module['screens'] = {}
