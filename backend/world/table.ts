const countingFrom = (next: number) => () => next++

/** Rows of one kind, found by their id; ids count up, unless others are given, and are never used again. */
export class Table<Row extends { id: number }> {
  readonly #rows = new Map<number, Row>()
  readonly #newId: () => number

  constructor(ids: number | (() => number) = 1) {
    this.#newId = typeof ids === 'number' ? countingFrom(ids) : ids
  }

  add(fields: Omit<Row, 'id'>, id = this.#newId()): Row {
    const row = { ...fields, id } as Row
    this.#rows.set(id, row)
    return row
  }

  /** Ids come from outside as numbers or texts. */
  get(id: unknown): Row | undefined {
    return this.#rows.get(Number(id))
  }

  all(): Row[] {
    return [...this.#rows.values()]
  }

  where(test: (row: Row) => boolean): Row[] {
    const found: Row[] = []
    for (const row of this.#rows.values()) if (test(row)) found.push(row)
    return found
  }

  find(test: (row: Row) => boolean): Row | undefined {
    for (const row of this.#rows.values()) if (test(row)) return row
    return undefined
  }

  remove(test: (row: Row) => boolean): void {
    for (const row of this.where(test)) this.#rows.delete(row.id)
  }
}
