import { reactive } from 'vue'
import { failureText } from '@/services/feedback/feedback'
import { parseCoordinate, type MapPoint } from '@/services/location/coordinates'
import type { LocationPickRequest } from '@/services/location/picker'
import type { PlaceClient, PlaceItem } from '@/services/location/places'
import type { RequestOptions } from '@/services/permissions/guide'

interface PlacePickerState {
  mapCenter: MapPoint
  /** The point that places are looked up around. */
  center?: MapPoint
  scale: number
  items: PlaceItem[]
  selected?: PlaceItem
  searchText: string
  activeKeyword: string
  /** Where the last answer lies; searches keep to it. */
  city: string
  loading: boolean
  locating: boolean
  error: string
  positionError: string
}

const pause = 350
const closeScale = 16
/** Degrees below which a drag moved nothing. */
const smallestMove = 0.00008
const wholeCountry = { mapCenter: { latitude: 35.86166, longitude: 104.195397 }, scale: 5 }

/** The places of the picker: around the phone, around where the map was dragged to, or searched for. */
export function createPlaceSearch(
  client: PlaceClient,
  getLocation: (request: RequestOptions) => Promise<unknown>,
) {
  const state = reactive<PlacePickerState>({
    ...wholeCountry,
    items: [],
    searchText: '',
    activeKeyword: '',
    city: '',
    loading: false,
    locating: false,
    error: '',
    positionError: '',
  })
  let isDisposed = false
  let lookup = new AbortController()
  let locating = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined

  function clearAnswer(isLoading: boolean): void {
    lookup.abort()
    clearTimeout(timer)
    Object.assign(state, { selected: undefined, items: [], error: '', loading: isLoading })
  }

  function dropLocating(): void {
    locating.abort()
    state.locating = false
  }

  function show({ latitude, longitude }: MapPoint): void {
    state.center = { latitude, longitude }
    state.mapCenter = { latitude, longitude }
    state.scale = closeScale
  }

  function ask({ activeKeyword, city }: PlacePickerState, center: MapPoint, signal: AbortSignal) {
    return activeKeyword
      ? client.search(activeKeyword, center, city, signal)
      : client.nearby(center, signal)
  }

  async function lookUp(): Promise<void> {
    if (isDisposed) return
    clearAnswer(Boolean(state.center))
    if (!state.center) return
    const { signal } = (lookup = new AbortController())
    try {
      const { items, city } = await ask(state, state.center, signal)
      if (signal.aborted) return
      state.items = items
      state.city = city || state.city
      if (!state.activeKeyword) state.selected = state.items[0]
    } catch (error) {
      if (signal.aborted) return
      state.error = failureText(error, '地点查询失败，请重试')
    }
    state.loading = false
  }

  /** Waits until the member pauses. */
  function schedule(): void {
    clearAnswer(Boolean(state.center))
    timer = setTimeout(lookUp, pause)
  }

  /** `automatic` where the member has not asked for it. */
  async function locate(request: RequestOptions = {}): Promise<void> {
    if (isDisposed) return
    dropLocating()
    clearAnswer(false)
    state.locating = true
    state.positionError = ''
    const { signal } = (locating = new AbortController())
    const position = parseCoordinate(await getLocation(request).catch(() => null))
    if (signal.aborted) return
    if (position) show(position)
    else state.positionError = '未能获取当前位置，可拖动地图或搜索选择地点'
    state.locating = false
    await lookUp()
  }

  return {
    state,
    locate,
    retry: lookUp,

    async initialize({ keyword = '', ...start }: LocationPickRequest): Promise<void> {
      state.searchText = keyword
      state.activeKeyword = keyword.trim()
      const point = parseCoordinate(start)
      if (!point) return locate({ automatic: true })
      show(point)
      await lookUp()
    },

    /** The member dragged the map; it already shows the point. */
    moveCenter(point: MapPoint): void {
      const { center } = state
      const isMoved = (part: keyof MapPoint) =>
        !center || Math.abs(point[part] - center[part]) >= smallestMove
      if (isDisposed || !(isMoved('latitude') || isMoved('longitude'))) return
      dropLocating()
      state.center = { ...point }
      state.positionError = ''
      schedule()
    },

    search(text: string): void {
      if (isDisposed) return
      state.searchText = text
      state.activeKeyword = text.trim()
      dropLocating()
      if (state.activeKeyword) state.center ??= { ...state.mapCenter }
      schedule()
    },

    select(place: PlaceItem): void {
      if (isDisposed || state.loading || !state.items.includes(place)) return
      state.selected = place
      show(place)
    },

    dispose(): void {
      isDisposed = true
      dropLocating()
      clearAnswer(false)
    },
  }
}

export function formatPlaceDistance(metres: number | null): string {
  if (metres === null) return ''
  return metres < 1000 ? `${Math.round(metres)}米` : `${(metres / 1000).toFixed(1)}公里`
}
