import { getRoutes } from '../../src/core/registry'

export const getPage = async (name: string) => (await getRoutes().get(name)?.())?.default
