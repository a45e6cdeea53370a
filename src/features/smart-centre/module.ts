import type { Module } from '../../core/module'

const smartCentre: Module = { name: 'smart-centre' }

export default smartCentre
