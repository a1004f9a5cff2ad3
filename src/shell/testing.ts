/** Moves the mouse by so many pixels with its button held, from somewhere in the window. */
export function dragByMouse(element: Element, x: number, y: number): void {
  const tell = (type: string, right: number, down: number) =>
    element.dispatchEvent(
      new PointerEvent(type, { pointerType: 'mouse', clientX: 300 + right, clientY: 300 + down, bubbles: true }),
    )
  tell('pointerdown', 0, 0)
  tell('pointermove', x, y)
  tell('pointerup', x, y)
  element.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }))
}
