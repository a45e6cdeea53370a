import type { Module } from '../../core/module'

const sharing: Module = { name: 'sharing' }

export default sharing
