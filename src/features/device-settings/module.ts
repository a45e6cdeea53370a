import type { Module } from '../../core/module'

const deviceSettings: Module = { name: 'device-settings' }

export default deviceSettings
