import type { Module } from '../../core/module'

const homes: Module = { name: 'homes' }

export default homes
