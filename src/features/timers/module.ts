import type { Module } from '../../core/module'

const timers: Module = { name: 'timers' }

export default timers
