/** An endless town on a grid of streets, the same on the map's tiles and in its lists of places. */

/** The side of a block, in pixels of a Web Mercator map at zoom 17: about 150 metres. */
const BLOCK = 140
/**
 * The side of the whole world map in pixels at zoom 17, which is 33,554,432. Dividing a pixel
 * position by it gives a fraction from 0 to 1.
 */
const WORLD = 256 * 2 ** 17

/**
 * Avenues are picked by row and streets by column, so a road keeps its name along its whole
 * length. Both lists start over after eleven blocks.
 */
const avenues = '五四路 湖东路 华林路 东大路 古田路 鼓屏路 杨桥东路 津泰路 道山路 温泉路 北大路'.split(' ')
const streets = '井大路 六一北路 五一北路 八一七路 通湖路 白马北路 仙塔街 观风亭街 达明路 琴湖路 树汤路'.split(' ')
const names = '榕城 澜禾 闽都 温泉 左海 屏山 金泉 朝阳 安泰 望江 茉莉 状元 锦绣'.split(' ')
const kinds = '花园 大厦 广场 小区 公园 市场 酒店 小学 超市 医院 公寓'.split(' ')

/** The same number for the same block. */
const hash = (column: number, row: number) =>
  Math.imul(Math.imul(column, 73856093) ^ Math.imul(row, 19349663), 2654435761) >>> 9
/**
 * The index wraps around the list but must not be negative, since a negative remainder finds
 * nothing. `hash` meets this because its unsigned shift leaves a number from 0 up.
 */
const pick = (list: string[], index: number) => list[index % list.length]!

/** Where a street runs; blocks differ in size. */
const edge = (index: number) => index * BLOCK + (hash(index, 1) % 50) - 25

/**
 * Swapping the arguments gives a second number for the same block, so the name and the kind vary
 * apart from each other.
 */
const titleOf = (column: number, row: number) => pick(names, hash(column, row)) + pick(kinds, hash(row, column))

function placeOf(column: number, row: number) {
  // The middle of the block as a fraction of the map, taken from the shifted edges so that the
  // place lies where the tile draws its title.
  const [x, y] = [column, row].map((index) => (edge(index) + edge(index + 1)) / 2 / WORLD) as [number, number]
  // Undoes the Web Mercator projection: a `y` of 0.5 gives latitude 0, and smaller values lie
  // further north.
  const lat = (Math.atan(Math.sinh(Math.PI * (1 - 2 * y))) * 180) / Math.PI
  return {
    id: `${column}${row}`,
    title: titleOf(column, row),
    address: `福建省福州市鼓楼区${pick(avenues, row)}${(column % 150) * 2 + 1}号`,
    location: { lat: Number(lat.toFixed(6)), lng: Number((x * 360 - 180).toFixed(6)) },
    ad_info: { province: '福建省', city: '福州市', district: '鼓楼区' },
  }
}

/**
 * Both ends are included, so `range(0, 5)` has six numbers.
 */
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)

/** The places up to so many blocks around a point. */
export function placesAround({ lat, lng }: { lat: number; lng: number }, blocks: number) {
  // Projects the point to zoom 17 pixels and divides by the even block size. Longitude 0 lies at
  // pixel 16,777,216 and so in column 119,837. Real edges are shifted by up to 25 pixels, so a
  // point close to one may count to the neighbouring block.
  const column = Math.floor((((lng + 180) / 360) * WORLD) / BLOCK)
  const row = Math.floor((((1 - Math.asinh(Math.tan((lat * Math.PI) / 180)) / Math.PI) / 2) * WORLD) / BLOCK)
  // Gives a square of blocks, nine places for `blocks` of 1, listed column by column and not by
  // distance.
  return range(column - blocks, column + blocks).flatMap((x) =>
    range(row - blocks, row + blocks).map((y) => placeOf(x, y)),
  )
}

/**
 * Draws one map tile as SVG text. Everything is measured in zoom 17 pixels and the view box scales
 * it to 256, so the same block looks alike at each zoom.
 */
export function drawTile(zoom: number, tileX: number, tileY: number) {
  // The ground a tile covers: 256 pixels at zoom 17, 512 at zoom 16 and 128 at zoom 18.
  const size = 256 * 2 ** (17 - zoom)
  const [left, top] = [tileX * size, tileY * size]
  // One block more on each side, for the names that reach into this tile.
  const blocksFrom = (start: number) => range(Math.floor(start / BLOCK) - 1, Math.floor((start + size) / BLOCK) + 1)
  const blocks = blocksFrom(left).flatMap((column) => blocksFrom(top).map((row) => drawBlock(column, row, left, top)))
  const detailed = zoom >= 16
  // The layers are joined across all blocks, first the ground, then buildings, then names. Drawn
  // block by block, the ground of one would cover a name reaching over from its neighbour.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 ${size} ${size}"
    font-family="sans-serif" font-size="${zoom > 17 ? 7 : 10}" text-anchor="middle" dominant-baseline="central">
    <rect width="${size}" height="${size}" fill="#fff"/>${blocks.map(({ ground }) => ground).join('')}
    ${detailed ? blocks.map(({ buildings }) => buildings).join('') : ''}
    ${zoom >= 17 ? blocks.map(({ labels }) => labels).join('') : ''}</svg>`
}

function drawBlock(column: number, row: number, left: number, top: number) {
  const [x, y] = [edge(column) - left, edge(row) - top]
  // Each edge moves by -25 to +24 pixels, so a side measures between 91 and 189 and edges never
  // change places.
  const [width, height] = [edge(column + 1) - edge(column), edge(row + 1) - edge(row)]
  const rect = (x: number, y: number, width: number, height: number, fill: string, radius = 0) =>
    `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`
  const text = (x: number, y: number, words: string, more: string) => `<text x="${x}" y="${y}" ${more}>${words}</text>`

  const title = titleOf(column, row)
  const isPark = title.endsWith('公园')
  // Every fourth row has a main road along its top edge and every fifth column one along its left.
  // The 14 pixels fit the gap that the blocks leave between them, 7 on each side.
  const mainRoads = [
    row % 4 ? '' : rect(x, y - 7, width, 14, '#ffe9b0'),
    column % 5 ? '' : rect(x - 7, y - 7, 14, height, '#ffe9b0'),
  ]
  // Six lots, three along the top and three along the bottom. A lot stays empty when its two bits
  // of the hash are both 0, so the gaps are the same on each drawing.
  const houses = range(0, 5)
    .filter((lot) => (hash(column, row) >> lot) % 4)
    .map((lot) => {
      // In a block 140 wide a lot takes 38 and its house 32, which leaves 16 free at both sides.
      const lotWidth = (width - 26) / 3
      return rect(
        x + 16 + (lot % 3) * lotWidth,
        lot < 3 ? y + 16 : y + height * 0.78 - 16,
        lotWidth - 6,
        height * 0.22,
        '#e2dfd8',
        2,
      )
    })
  // Sits below the middle of the block, where the title goes, and is used only for parks.
  const lake = rect(x + 22, y + height * 0.62, width * 0.5, height * 0.22, '#b5d9f5', 14)
  return {
    ground: mainRoads.join('') + rect(x + 7, y + 7, width - 14, height - 14, isPark ? '#d3ebc8' : '#f1efe9', 6),
    buildings: isPark ? lake : houses.join(''),
    labels: [
      text(x + width / 2, y + height / 2, title, 'fill="#6b7280"'),
      column % 2 ? '' : text(x + width / 2, y, pick(avenues, row), 'fill="#9a8f7a"'),
      row % 2 ? text(x, y + height / 2, pick(streets, column), 'fill="#9a8f7a" writing-mode="tb"') : '',
    ].join(''),
  }
}
