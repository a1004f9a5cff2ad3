/*
 * Checks the card made from a full server record, and the default texts for one that lacks almost
 * everything.
 */
import { describe, expect, it } from 'vitest'
import { toOrganizationCard } from './records'

describe('toOrganizationCard', () => {
  it('reads an organisation with its president', () => {
    // The city is missing, so area takes its place, and the blank desc lets content through, whose
    // tags are dropped.
    const record = {
      id: 1,
      title: '潮汕商会',
      show_desc: { desc: '', content: '<p>简介</p>' },
      area: '南山区',
      address: '科技园',
      number: '12',
      distance: 3,
      president: [{ id: 2, name: '林', job_name: '会长', icon: 'https://pictures.example/a.jpg' }],
      is_add: '0',
      latitude: '22.5',
      longitude: '',
    }
    // The blank longitude must become null rather than 0, while the texts "12" and "22.5" become
    // numbers.
    expect(toOrganizationCard(record)).toEqual({
      id: 1,
      name: '潮汕商会',
      description: '简介',
      city: '南山区',
      address: '科技园',
      members: 12,
      distance: '3.0km',
      president: '林',
      presidentRole: '会长',
      presidentUserId: 2,
      avatar: 'https://pictures.example/a.jpg',
      joined: true,
      latitude: 22.5,
      longitude: null,
      raw: record,
    })
  })

  it('names what a bare record lacks', () => {
    // The empty president list leads on to user, whose name is shown.
    expect(toOrganizationCard({ president: [], user: { name: '陈' }, is_add: 0 })).toMatchObject({
      name: '未命名组织',
      description: '暂无组织简介',
      president: '陈',
      joined: false,
    })
  })
})
