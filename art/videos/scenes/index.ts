/*
 * Gathers the scenes of this folder into one object, keyed by name.
 */
import { avenue } from './avenue'
import { conference } from './conference'
import { fireworks } from './fireworks'
import { growth } from './growth'
import { harbour } from './harbour'
import { harvest } from './harvest'
import { loom } from './loom'
import { pottery } from './pottery'
import { rain } from './rain'
import { ride } from './ride'
import { sewing } from './sewing'
import { tea } from './tea'
import { teahills } from './teahills'
import { train } from './train'
import { warehouse } from './warehouse'
import { welding } from './welding'
import { wind } from './wind'
import { wok } from './wok'

/**
 * Shorthand makes each import's name its key, so renaming an import renames the key for callers
 * too. A new scene needs both an import and an entry here.
 */
export const scenes = {
  avenue,
  conference,
  fireworks,
  growth,
  harbour,
  harvest,
  loom,
  pottery,
  rain,
  ride,
  sewing,
  tea,
  teahills,
  train,
  warehouse,
  welding,
  wind,
  wok,
}
