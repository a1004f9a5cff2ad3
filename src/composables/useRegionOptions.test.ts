import { expect, it, vi } from 'vitest'
import { useRegionOptions } from './useRegionOptions'

/** Answers when the test says so, by parent. */
function slowLoader() {
  const answers = new Map<unknown, (names: string[]) => void>()
  const loader = vi.fn(
    (parentId: unknown) =>
      new Promise<{ data: never[] }>((resolve) =>
        answers.set(parentId, (names) =>
          resolve({ data: [null, ...names.map((region_name, id) => ({ id, region_name }))] as never[] }),
        ),
      ),
  )
  return { loader, answer: (parentId: unknown, ...names: string[]) => answers.get(parentId)?.(names) }
}

it('asks once for each parent', async () => {
  const { loader, answer } = slowLoader()
  const { options, load } = useRegionOptions(loader)
  const both = Promise.all([load('province', 1), load('province', 1)])
  answer(1, '广东省', '湖南省')
  const provinces = [
    { text: '广东省', value: 0 },
    { text: '湖南省', value: 1 },
  ]
  await expect(both).resolves.toEqual([provinces, provinces])
  await load('province', 1)
  expect(options.province).toEqual(provinces)
  expect(loader).toHaveBeenCalledOnce()
})

it('shows the cities of the province that was chosen last', async () => {
  const { loader, answer } = slowLoader()
  const { options, load, clearBelow } = useRegionOptions(loader)
  const first = load('city', 'guangdong')
  clearBelow('province')
  const second = load('city', 'hunan')
  answer('hunan', '长沙市')
  await second
  answer('guangdong', '广州市')
  await first
  expect(options.city).toMatchObject([{ text: '长沙市' }])
})

it('fills no level that was cleared meanwhile', async () => {
  const { loader, answer } = slowLoader()
  const { options, load, clearBelow } = useRegionOptions(loader)
  const areas = load('area', 'guangzhou')
  clearBelow('province')
  answer('guangzhou', '天河区')
  await areas
  expect(options.area).toEqual([])
})

it('keeps its options on a failure, tells it unless it is silent, and asks again', async () => {
  const failure = new Error('offline')
  const loader = vi.fn().mockResolvedValue({ data: [{ id: 2, region_name: '广东省' }] })
  const onError = vi.fn()
  const { options, load, preload } = useRegionOptions(loader, onError)
  loader.mockRejectedValueOnce(failure)
  await load('province', 1, true)
  loader.mockRejectedValueOnce(failure)
  await expect(load('province', 1)).resolves.toEqual([])
  await load('province', 1)
  expect(options.province).toEqual([{ text: '广东省', value: 2 }])
  expect(onError.mock.calls).toEqual([[failure]])
  preload('province', 9)
  expect(loader).toHaveBeenCalledTimes(3)
})

it('asks for nothing without a parent', async () => {
  const loader = vi.fn()
  const { load } = useRegionOptions(loader)
  await expect(Promise.all([load('city', ''), load('city', 0)])).resolves.toEqual([[], []])
  expect(loader).not.toHaveBeenCalled()
})
