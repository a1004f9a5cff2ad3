/** The schools that members name, and what they have read there. */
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

const names = Object.keys(subjects)

export function schoolNamed(school_name: string) {
  const major = subjects[school_name]
  if (!major) throw new Error(`There is no school "${school_name}"`)
  return { education_id: names.indexOf(school_name) + 1, school_name, logo: '', major }
}
