import { getRoutes } from '../../src/core/registry'

/** Loads the component of a page by its route. */
export const getPage = async (name: string) => (await getRoutes().get(name)?.())?.default
