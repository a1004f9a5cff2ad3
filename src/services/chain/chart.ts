import type { GraphChartOption } from '@/shell/widgets/graphChart'
import { isMoreNode, type ChainGraph, type ChainGraphNode } from './graph'

/** Larger graphs would take too long to sort themselves out. */
const mostWithForces = 60

interface Point {
  x: number
  y: number
}
type PlacedNode = ChainGraphNode & Point

/** The owner of the chain stands in the middle of the screen, and a unit of the layout is a pixel at first. */
export function buildLinkGraphOption({ nodes, links }: ChainGraph): GraphChartOption {
  const isLarge = nodes.length > mostWithForces
  const placed = layoutChainRings(nodes)
  return {
    animation: false,
    series: {
      type: 'graph',
      ...(isLarge ? fixedLayout(placed) : forceLayout(placed)),
      // A button hangs on its member without a line, where it is always below them.
      links: isLarge ? links.filter(({ target }) => !target.startsWith('more:')) : links,
      left: 'center',
      top: 'center',
      width: extentOf(placed.map(({ x }) => x)),
      height: extentOf(placed.map(({ y }) => y)),
      center: [0, 0],
      roam: true,
      roamTrigger: 'global',
      draggable: false,
      symbolSize: 48,
      edgeSymbol: ['none', 'arrow'],
      edgeSymbolSize: 7,
      itemStyle: { color: '#537ee6' },
      // Hundreds of lines that meet at one face would hide the names around it.
      lineStyle: { width: 1, color: '#9c9c9c', opacity: isLarge ? 0.5 : 1 },
      label: { show: true, position: 'bottom', color: '#383d46', fontSize: 11 },
      // Fingers would leave a mark on what they have touched. The library's types don't know this.
      emphasis: { disabled: true } as object,
    },
  }
}

type Layout = Partial<GraphChartOption['series']>

const fixedLayout = (data: PlacedNode[]): Layout => ({
  layout: 'none',
  data,
  zoom: 1,
  nodeScaleRatio: 1,
  scaleLimit: { min: 0.15, max: 2 },
})

/** Forces drive people far apart: the space between them shrinks more than their faces. */
const forceLayout = (placed: PlacedNode[]): Layout => ({
  layout: 'force',
  force: { repulsion: 1200, edgeLength: [45, 95], layoutAnimation: false },
  data: placed.map((node) => ({ ...node, fixed: node.x === 0 && node.y === 0 })),
  zoom: 0.6,
  nodeScaleRatio: 0.3,
  scaleLimit: { min: 0.2, max: 2 },
})

/** A lone person still needs a box to stand in. */
const extentOf = (values: number[]): number => Math.max(...values) - Math.min(...values) || 2

/** What a face takes with its name and the button below it. */
const room = { width: 84, height: 112 }
const buttonBelow = 58
const density = 0.6
const goldenAngle = Math.PI * (3 - Math.sqrt(5))

/** Seats around the middle, all about as far from their neighbours, and hardly one straight behind another. */
function seat(index: number): Point {
  const distance = index && density * Math.sqrt(index + 1)
  const angle = index * goldenAngle
  return { x: Math.cos(angle) * distance * room.width, y: Math.sin(angle) * distance * room.height }
}

/**
 * Seats people around the owner of the chain: the nearest degree first, each as close as can be to whom they came
 * through. With one ring for each degree, three hundred people would need one that is as wide as twenty screens.
 */
export function layoutChainRings(nodes: readonly ChainGraphNode[]): PlacedNode[] {
  const seats = nodes.map((_, index) => seat(index))
  const places = new Map<string, Point>()
  const people = nodes.filter((node) => !isMoreNode(node)).sort((one, other) => one.depth - other.depth)
  for (const { id } of people) {
    const parent = places.get(id.slice(0, id.lastIndexOf('/'))) ?? { x: 0, y: 0 }
    places.set(id, takeNearest(seats, parent))
  }
  return nodes.map((node) => {
    const { x, y } = places.get(isMoreNode(node) ? node.nodeId : node.id)!
    return { ...node, x, y: isMoreNode(node) ? y + buttonBelow : y }
  })
}

function takeNearest(seats: Point[], { x, y }: Point): Point {
  const distances = seats.map((free) => Math.hypot(free.x - x, free.y - y))
  const [nearest] = seats.splice(distances.indexOf(Math.min(...distances)), 1)
  return nearest!
}
