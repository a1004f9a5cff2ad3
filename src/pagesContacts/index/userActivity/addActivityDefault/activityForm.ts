import type { FieldFault } from '@/composables/useFieldFault'
import type { ActivityRecord } from '@/services/activities/records'
import { mediaUrlOf } from '@/services/media/records'
import { normalizeVideoValue } from '@/services/mediaPicker'
import type { VideoInfo } from '@/services/publish/postMedia'
import { changedFields } from '@/services/request/saveChanges'
import { formatServerDate } from '@/services/values/dates'
import { entriesOf, fieldsOf, firstPresent, toText, type Id } from '@/services/values/fields'
import { noRegion } from '@/services/values/regions'
import { htmlToPlainText } from '@/services/values/texts'

/** What its author can say otherwise at any time. */
const emptyWords = () => ({
  title: '',
  content: '',
  /** As `content`, for lists. */
  desc: '',
  /** 0 hides it. */
  is_show: 1,
  /** How many can take part. */
  number: '',
  apply_end_at: '',
  /** What those who sign up choose from, joined by commas. */
  group: '',
  /** "2" for certified members only. */
  apply_user_type: '1',
})

/** When and where people meet: they rely on it once it is published. */
const emptyMeeting = () => ({
  begin_at: '',
  end_at: '',
  ...noRegion,
  address: '',
  longitude: '' as Id,
  latitude: '' as Id,
})

const emptyForm = () => ({ is_top: 0, tribe_id: 0, sort: 0, ...emptyWords(), ...emptyMeeting() })

export interface Activity {
  /** That of an edited activity also sends back whatever else the server has told of it. */
  form: ReturnType<typeof emptyForm>
  /** Picked files and uploaded ones side by side: pictures, or one video. */
  coverPreview: string
  imagePreviews: string[]
  video: VideoInfo | null
}

/** What members are asked for, by name. */
type ActivityFields = Activity['form'] & Pick<Activity, 'coverPreview'>

export interface ActivityDraft extends Activity {
  /** Empty for a new activity. */
  id: string
  /** An edited activity as it was. */
  begun?: Activity
}

const noMedia = () => ({ coverPreview: '', imagePreviews: [], video: null })

export const newActivity = (): Activity => ({ form: emptyForm(), ...noMedia() })

/** Without what its author has filled in, as far as that can be done again. */
export function emptied({ form }: Activity, isPublished: boolean): Activity {
  const meeting = isPublished ? {} : emptyMeeting()
  return { form: { ...form, ...emptyWords(), ...meeting }, ...noMedia() }
}

export function activityOf(record: ActivityRecord): Activity {
  const known = { ...record, ...record.activity, ...record.locations }
  const texts = Object.entries({ ...emptyWords(), ...emptyMeeting() })
    .filter(([, value]) => typeof value === 'string')
    .map(([name, value]) => [name, toText(firstPresent(fieldsOf(known)[name], value))])
  return {
    form: {
      ...emptyForm(),
      ...known,
      ...Object.fromEntries(texts),
      content: htmlToPlainText(known.content),
      is_show: Number(known.is_show ?? 1),
    },
    coverPreview: mediaUrlOf(record.cover),
    imagePreviews: entriesOf(record.imgs).map(mediaUrlOf).filter(Boolean),
    video: normalizeVideoValue(entriesOf(record.videos as VideoInfo[] | undefined)[0]),
  }
}

/**
 * Fills a draft in, or no more of it than what was changed since the editing had begun: the rest may be newer, as
 * another phone can have saved it meanwhile.
 */
export function withDraft(activity: Activity, draft: Partial<ActivityDraft>, begun?: Activity): Activity {
  const media = {
    coverPreview: draft.coverPreview ?? '',
    imagePreviews: draft.imagePreviews ?? [],
    video: normalizeVideoValue(draft.video),
  }
  const form = { ...activity.form, ...draft.form }
  if (!begun) return { ...media, form }
  return {
    ...activity,
    // An activity has pictures or a video.
    ...changedFields<Partial<Activity>>(begun, media, [['imagePreviews', 'video']]),
    form: { ...activity.form, ...changedFields(begun.form, form) },
  }
}

export function publicationOf({ form, imagePreviews, video, coverPreview }: Activity) {
  const group = form.group.replaceAll('，', ',')
  return { form: { ...form, desc: form.content, group }, images: imagePreviews, videoInfo: video, cover: coverPreview }
}

/** What members are asked for, in this order. */
const questions: readonly [
  field: keyof ActivityFields,
  missing: string,
  isGiven: (activity: Activity) => unknown,
  isSettled?: true,
][] = [
  ['coverPreview', '请上传活动封面', ({ coverPreview }) => coverPreview],
  ['title', '请填写活动名称', ({ form }) => form.title.trim()],
  ['content', '请填写活动内容', ({ form }) => form.content.trim()],
  ['number', '请填写活动人数', ({ form }) => /^\d+$/.test(form.number)],
  // Nothing is said against 0 in a published activity: it admits anybody.
  ['number', '活动人数至少为1人', ({ form }) => Number(form.number) > 0, true],
  ['begin_at', '请选择活动开始时间', ({ form }) => form.begin_at, true],
  ['end_at', '请选择活动结束时间', ({ form }) => form.end_at, true],
  ['apply_end_at', '请选择报名截止时间', ({ form }) => form.apply_end_at],
  // Some districts belong to no city.
  ['area_id', '请选择活动所在区域', ({ form }) => form.area_id, true],
  ['address', '请选择活动地址', ({ form }) => form.address, true],
  ['end_at', '活动结束时间不能早于开始时间', ({ form }) => form.end_at >= form.begin_at, true],
  ['apply_end_at', '报名截止时间不能晚于活动开始时间', ({ form }) => form.apply_end_at <= form.begin_at],
  // Drafts can wait for days.
  ['begin_at', '活动开始时间已过，请重新选择', ({ form }) => form.begin_at >= formatServerDate(), true],
  ['apply_end_at', '报名截止时间已过，请重新选择', ({ form }) => form.apply_end_at >= formatServerDate(), true],
]

/** What keeps the activity from being sent. Nobody is asked for what a published one can't change any more. */
export function missingIn(activity: Activity, isPublished: boolean): FieldFault<ActivityFields> | undefined {
  const asked = questions.filter(([, , , isSettled]) => !isPublished || !isSettled)
  return asked.find(([, , isGiven]) => !isGiven(activity))
}
