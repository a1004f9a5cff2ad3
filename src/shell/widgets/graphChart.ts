import type { GraphSeriesOption } from 'echarts/charts'

/** What `GraphChart` draws: one graph, whose nodes have ids. */
export type GraphChartOption = { animation: boolean; series: GraphSeriesOption }
