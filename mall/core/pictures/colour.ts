/**
 * A colour by its lightness as the eye sees it, its strength and its hue (OKLCH), written as RGB: browsers before 2023
 * don't know `oklch()`.
 */
export function colourOf(light: number, strong: number, hue: number) {
  const angle = (hue * Math.PI) / 180
  const [a, b] = [strong * Math.cos(angle), strong * Math.sin(angle)]
  const l = (light + 0.3963377774 * a + 0.2158037573 * b) ** 3
  const m = (light - 0.1055613458 * a - 0.0638541728 * b) ** 3
  const s = (light - 0.0894841775 * a - 1.291485548 * b) ** 3
  const channels = [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ]
  const gamma = (value: number) => (value > 0.0031308 ? 1.055 * value ** (1 / 2.4) - 0.055 : 12.92 * value)
  return `rgb(${channels.map((value) => Math.round(255 * Math.min(1, Math.max(0, gamma(value))))).join(' ')})`
}
