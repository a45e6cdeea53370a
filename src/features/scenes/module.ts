import type { Module } from '../../core/module'

const scenes: Module = { name: 'scenes' }

export default scenes
