import type { Module } from '../../core/module'

const widgets: Module = { name: 'widgets' }

export default widgets
