import type { Backend } from '../api/context'
import { chatTools } from './chat'
import { codeTools } from './codes'
import { memberTools } from './members'
import { paymentTools } from './payments'
import { releaseTools } from './releases'
import { reviewTools } from './reviews'
import { troubleTools } from './trouble'

/** Calls of tests and developers, which no real server has; they need no signature. */
export function localTools(front: Backend): void {
  chatTools(front)
  codeTools(front)
  memberTools(front)
  paymentTools(front)
  releaseTools(front)
  reviewTools(front)
  troubleTools(front)
  front.get('/local/tracking', (c) => c.json(c.var.world.tracking))
}
