import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { formApi, type Region } from '@/services/catalog/api'
import type { ApiResult } from '@/services/request/client'
import { pressBack, pushPage, topPage } from '@/shell/pages/stack'
import { openPages } from '@/shell/pages/testing'
import { useRegionPath } from './useRegionPath'

let regions: ReturnType<typeof useRegionPath>
const finish = vi.fn()
let read: ReturnType<typeof vi.spyOn>

/** Below 1 lie provinces 11 and 12, below 11 cities 111 and 112, and so on. */
const below = (parent: unknown) =>
  [1, 2].map((id) => ({
    id: `${parent}${id}`,
    region_name: `${parent}${id}`,
    // As a text too, as the server sends it in places.
    type: id === 1 ? `${String(parent).length}` : String(parent).length,
  }))

beforeEach(async () => {
  finish.mockReset()
  read = vi
    .spyOn(formApi, 'regions')
    .mockImplementation(async ({ parent_id }) => ({ data: below(parent_id) }) as ApiResult<Region[]>)
  const page = {
    setup() {
      regions = useRegionPath(finish)
      void regions.load()
      return () => null
    },
  }
  await openPages({ below: () => null, page })
  await pushPage('/page')
  await flushPromises()
})

const shown = () => regions.levels.value.at(-1)!.map(({ id }) => id)

async function choose(index: number): Promise<void> {
  regions.choose(regions.levels.value.at(-1)![index]!)
  await flushPromises()
}

const handedBack = () => finish.mock.lastCall?.[0].map(({ id }: { id: string }) => id)

it('goes down to a district, and up again to choose another', async () => {
  for (const index of [0, 0, 0]) await choose(index)
  expect(handedBack()).toEqual(['11', '111', '1111'])
  await pressBack()
  await choose(1)
  await choose(1)
  expect(handedBack()).toEqual(['11', '112', '1122'])
})

it('hands back a district that belongs to no city', async () => {
  await choose(0)
  const county = { id: '119', region_name: '直辖县', type: 3 }
  regions.choose(county)
  expect(handedBack()).toEqual(['11', '119'])

  await choose(0)
  await pressBack()
  regions.choose(county)
  expect(handedBack()).toEqual(['11', '119'])
})

it('goes up a level before it leaves, without the network too', async () => {
  await choose(0)
  read.mockRejectedValue(new Error('offline'))
  await choose(0)
  expect(shown()).toEqual(['111', '112'])
  await pressBack()
  expect(shown()).toEqual(['11', '12'])
  expect(topPage()?.route).toBe('page')
  await pressBack()
  expect(topPage()?.route).toBe('below')
  expect(finish).not.toHaveBeenCalled()
})

it('opens the region that was tapped last', async () => {
  const [first, second] = regions.levels.value[0]!
  read.mockImplementationOnce(async () => {
    await new Promise((resolve) => setTimeout(resolve, 5))
    return { data: below('late') } as ApiResult
  })
  regions.choose(first!)
  await choose(1)
  await new Promise((resolve) => setTimeout(resolve, 10))
  expect(shown()).toEqual([`${second!.id}1`, `${second!.id}2`])
  expect(regions.levels.value).toHaveLength(2)
})
