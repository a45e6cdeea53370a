/** How a page is named in the gallery's address. */
export const toSlug = (name: string): string => name.toLowerCase().replace(/[^a-z0-9]+/g, '-')
