/** Whether what Vue has caught leaves a gap on the page. A failure of what a control does leaves everything standing. */
export const stopsDrawing = (info: string): boolean => !/event handler|watcher|#runtime-[2-6]$/.test(info)
