/*
 * Pins how job records of mixed quality are read, when a form counts as having a job, and what
 * typing a job yields.
 */
import { expect, it } from 'vitest'
import { customJob, hasValidJob, normalizeJob } from './jobs'

// Id 0 takes new_job_name only where job_name is empty, then puts one trimmed name in both fields;
// any other id empties new_job_name. An empty id must not turn into 0, which Number('') would
// give, or it would pass for a typed job.
it.each([
  [{ job_id: '5', job_name: ' 总监 ', new_job_name: '旧' }, [5, '总监', '']],
  [{ job_id: 0, job_name: '', new_job_name: ' 顾问 ' }, [0, '顾问', '顾问']],
  [{ job_id: '0', job_name: '总监', new_job_name: '顾问' }, [0, '总监', '总监']],
  [{ job_id: 3, job_name: null, new_job_name: '顾问' }, [3, '', '']],
  [{ job_id: -1, job_name: '总监' }, ['', '总监', '']],
  [{ job_id: 1.5 }, ['', '', '']],
  [{ job_id: 'custom' }, ['', '', '']],
  [{ job_id: '', new_job_name: '顾问' }, ['', '', '']],
  [null, ['', '', '']],
])('normalizeJob of %j', (record, [job_id, job_name, new_job_name]) => {
  expect(normalizeJob(record)).toEqual({ job_id, job_name, new_job_name })
})

it.each([
  [{ job_id: 0, job_name: '顾问' }, true],
  [{ job_id: 0, job_name: ' ' }, false],
  [{ job_id: 3, job_name: '' }, false],
  [{ job_id: -1, job_name: '总监' }, false],
])('hasValidJob of %j is %s', (record, isValid) => {
  expect(hasValidJob(record)).toBe(isValid)
})

// Blanks survive here, while normalizeJob trims them.
it('keeps a typed job as it is', () => {
  expect(customJob(' 顾问 ')).toEqual({ job_id: 0, job_name: ' 顾问 ', new_job_name: ' 顾问 ' })
  expect(customJob(null)).toEqual({ job_id: 0, job_name: '', new_job_name: '' })
})
