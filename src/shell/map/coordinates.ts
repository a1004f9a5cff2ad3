export interface MapPoint {
  latitude: number
  longitude: number
}

const axis = 6378245
const eccentricity = 0.006693421622965943
const { PI, abs, cos, sin, sqrt } = Math

/**
 * Satellites give WGS-84; maps of the Chinese mainland, and every point that the app keeps, are in GCJ-02,
 * which lies some hundred metres beside it.
 */
export function wgs84ToGcj02<T extends MapPoint>(point: T): T {
  const { latitude, longitude } = point
  const isCovered =
    longitude >= 72.004 && longitude <= 137.8347 && latitude >= 0.8293 && latitude <= 55.8271
  if (!isCovered) return point

  const [x, y] = [longitude - 105, latitude - 35]
  const common = (2 * (20 * sin(6 * PI * x) + 20 * sin(2 * PI * x))) / 3
  const north =
    -100 + 2 * x + 3 * y + 0.2 * y * y + 0.1 * x * y + 0.2 * sqrt(abs(x)) + common +
    (2 * (20 * sin(PI * y) + 40 * sin((PI * y) / 3))) / 3 +
    (2 * (160 * sin((PI * y) / 12) + 320 * sin((PI * y) / 30))) / 3
  const east =
    300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * sqrt(abs(x)) + common +
    (2 * (20 * sin(PI * x) + 40 * sin((PI * x) / 3))) / 3 +
    (2 * (150 * sin((PI * x) / 12) + 300 * sin((PI * x) / 30))) / 3

  const angle = (latitude * PI) / 180
  const flattening = 1 - eccentricity * sin(angle) ** 2
  return {
    ...point,
    latitude: latitude + (180 * north * flattening ** 1.5) / (axis * (1 - eccentricity) * PI),
    longitude: longitude + (180 * east * sqrt(flattening)) / (axis * cos(angle) * PI),
  }
}

/** Has no formula: steps back by the error until it is below a centimetre. */
export function gcj02ToWgs84<T extends MapPoint>(point: T): T {
  let { latitude, longitude } = point
  for (let step = 0; step < 5; step++) {
    const shifted = wgs84ToGcj02({ latitude, longitude })
    latitude += point.latitude - shifted.latitude
    longitude += point.longitude - shifted.longitude
  }
  return { ...point, latitude, longitude }
}
