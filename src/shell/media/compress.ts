const longestSide = 2048
const quality = 0.8

/** A photo for sending: smaller than a camera makes it. What can't be made smaller stays as it is. */
export async function compressPhoto(file: File): Promise<File> {
  if (file.type !== 'image/jpeg') return file
  const photo = await createImageBitmap(file).catch(() => undefined)
  if (!photo) return file
  const scale = Math.min(1, longestSide / Math.max(photo.width, photo.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(photo.width * scale)
  canvas.height = Math.round(photo.height * scale)
  canvas.getContext('2d')!.drawImage(photo, 0, 0, canvas.width, canvas.height)
  photo.close()
  const smaller = await new Promise<Blob | null>((resolve) =>
    canvas.toBlob(resolve, file.type, quality),
  )
  return smaller && smaller.size < file.size ? new File([smaller], file.name, { type: file.type }) : file
}
