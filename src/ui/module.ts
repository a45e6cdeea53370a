import type { Module } from '../core/module'

const ui: Module = { name: 'ui' }

export default ui
