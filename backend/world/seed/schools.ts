import type { SchoolType } from '../school'
import type { World } from '../world'

/** What members have read at the schools that they name. */
const subjects: Record<string, string> = {
  华南理工大学: '机械工程',
  中山大学: '工商管理',
  暨南大学: '国际经济与贸易',
  华南师范大学: '心理学',
  广州美术学院: '工业设计',
  复旦大学: '金融学',
  电子科技大学: '电子信息工程',
  江南大学: '食品科学与工程',
  新疆农业大学: '园艺',
  广州中医药大学: '中药学',
  广东财经大学: '会计学',
  广东外语外贸大学: '商务英语',
  南方医科大学: '生物医学工程',
  华南农业大学: '风景园林',
  华中科技大学: '自动化',
  上海海事大学: '物流管理',
}

const others: Partial<Record<SchoolType, string[]>> = {
  university: [
    '北京大学',
    '清华大学',
    '浙江大学',
    '南京大学',
    '武汉大学',
    '厦门大学',
    '四川大学',
    '深圳大学',
    '汕头大学',
    '广州大学',
    '广东工业大学',
    '长江商学院',
    '中欧国际工商学院',
  ],
  high: ['广东实验中学', '华南师范大学附属中学', '深圳中学', '广州市执信中学', '汕头市金山中学'],
  junior: ['广州市第二中学', '深圳市高级中学初中部'],
  primary: ['广州市东风东路小学', '深圳市荔园小学'],
}

export function seedSchools({ schools }: World): void {
  const add = (type: SchoolType, names: string[]) =>
    names.forEach((school_name) => schools.add({ school_name, logo: '', type }))
  add('university', Object.keys(subjects))
  for (const [type, names] of Object.entries(others)) add(type as SchoolType, names)
}

/** What a member tells of the time at a school. */
export function studiesAt(world: World, name: string) {
  const school = world.schools.find(({ school_name }) => school_name === name)
  const major = subjects[name]
  if (!school || !major) throw new Error(`There is no school "${name}"`)
  const { id: education_id, school_name, logo, type } = school
  return { education_id, school_name, logo, type, major }
}
