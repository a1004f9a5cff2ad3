import { drawUserCard } from '@/services/card/poster'
import type { PrivateContact } from '@/services/contacts/api'
import { shareCoverFields } from '@/services/contacts/cover'
import { contactPoster } from '@/services/contacts/written'
import { currentMemberId } from '@/services/profile/memberId'
import { appMonitor } from '@/services/tracking/appMonitor'
import { uploadProfileImage } from '@/services/upload/storageUpload'
import { removeFile } from '@/shell/files'
import { contactOf, type ContactForm } from './contactForm'

/**
 * The contact as the server takes it, with its pictures in the storage and a new cover to hand it on by. Pictures that
 * are there already are named in `uploaded`, so that saving again after a failure sends only the others.
 */
export async function storedContact(
  form: ContactForm,
  uploaded: Map<string, string>,
): Promise<PrivateContact> {
  async function store(path: string): Promise<string> {
    const url = uploaded.get(path) ?? (await upload(path))
    uploaded.set(path, url)
    return url
  }

  async function storeAll(paths: string[]): Promise<string[]> {
    const results = await Promise.allSettled(paths.map(store))
    return results.map((result) => {
      if (result.status === 'fulfilled') return result.value
      throw new Error('部分图片上传失败，请重试', { cause: result.reason })
    })
  }

  const [icon, environment_imgs, product_imgs] = await Promise.all([
    form.avatar ? store(form.avatar).catch(() => form.icon) : form.icon,
    storeAll(form.environment_imgs),
    storeAll(form.product_imgs),
  ])
  const contact = { ...contactOf(form), icon, environment_imgs, product_imgs }

  /** The same contact keeps its cover, by which it is known when it is sent again. */
  async function storeCover(): Promise<string> {
    const shown = JSON.stringify(contactPoster(contact))
    const url = uploaded.get(shown) ?? (await uploadCover(contact))
    uploaded.set(shown, url)
    return url
  }

  // The cover of before may show another name and number: none is better.
  return { ...contact, ...shareCoverFields(await storeCover().catch(() => '')) }
}

async function uploadCover(contact: PrivateContact): Promise<string> {
  const path = await logged('drawCover', drawUserCard(contactPoster(contact)))
  return upload(path).finally(() => void removeFile(path))
}

const upload = (path: string) => logged('upload', uploadProfileImage(path, currentMemberId()))

async function logged<T>(operation: string, task: Promise<T>): Promise<T> {
  try {
    return await task
  } catch (error) {
    appMonitor.reportError(error, { page: 'selfAdd', operation })
    throw error
  }
}
