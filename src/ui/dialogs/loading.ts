import { ElLoading, type LoadingOptions } from 'element-plus'
import './loading.css'

let shown: ReturnType<typeof ElLoading.service> | undefined

/** Covers the window, or `target`, until `$hideLoading`. There is one cover: a second call changes nothing. */
export function $showLoading(options: string | Partial<LoadingOptions> = {}) {
  shown ??= ElLoading.service({
    lock: true,
    text: 'Loading...',
    background: 'rgba(0, 0, 0, 0.7)',
    customClass: 'el-loading-mask__kq',
    ...(typeof options === 'string' ? { text: options } : options),
  })
}

export function $hideLoading() {
  shown?.close()
  shown = undefined
}
