import type { Module } from '../core/module'

const things: Module = { name: 'things' }

export default things
