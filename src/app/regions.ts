export type Regions = typeof import('@vant/area-data').areaList

/** The country's provinces, cities and districts by their codes, as Vant's area picker takes them. */
export const loadRegions = async (): Promise<Regions> => (await import('@vant/area-data')).areaList
