import { shallowRef } from 'vue'
import { ShellError } from '../errors'

export interface OpenScan {
  found(text: string): void
  fail(error: unknown): void
  dismiss(): void
}

/** The scan that `ScannerHost` draws. */
export const openScan = shallowRef<OpenScan>()

/**
 * Reads the text of a QR code with the camera, over the whole screen. Fails with "cancel" when the member closes it,
 * and names the permission when the camera is refused.
 */
export function scanQrCode(): Promise<string> {
  openScan.value?.dismiss()
  const close = () => (openScan.value = undefined)
  return new Promise((resolve, reject) => {
    function fail(error: unknown): void {
      close()
      reject(error)
    }
    openScan.value = {
      fail,
      dismiss: () => fail(new ShellError('scanCode:fail cancel', '已取消')),
      found(text) {
        close()
        resolve(text)
      },
    }
  })
}
