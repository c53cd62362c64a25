import type { MapPosition } from '../../services/maps/directions.ts';

/** The zoom level at which streets show. */
export const ZOOM = 12;

/** The width and height of a tile in pixels. */
const TILE_SIZE = 256;

/** A square picture of a part of the world, with its position in the map in pixels. */
export interface MapTile {
  /** The tile's column and row on the map of the whole world. */
  readonly x: number;
  readonly y: number;
  readonly left: number;
  readonly top: number;
}

/** The tiles that fill a map of this size, with the position in its centre. */
export function tilesAround(position: MapPosition, width: number, height: number): MapTile[] {
  const center = pixelInWorld(position);
  const [left, top] = [Math.round(center.x - width / 2), Math.round(center.y - height / 2)];
  return tileNumbers(top, height).flatMap((y) =>
    tileNumbers(left, width).map((x) => ({
      x,
      y,
      left: x * TILE_SIZE - left,
      top: y * TILE_SIZE - top,
    })),
  );
}

/** Map services use the Web Mercator projection, in which the world is a square. */
function pixelInWorld({ latitude, longitude }: MapPosition): { x: number; y: number } {
  const worldSize = TILE_SIZE * 2 ** ZOOM;
  const north = Math.atanh(Math.sin((Number(latitude) * Math.PI) / 180)) / (2 * Math.PI);
  return { x: (0.5 + Number(longitude) / 360) * worldSize, y: (0.5 - north) * worldSize };
}

/** The columns or rows that cover this many pixels. None if the position isn't on the map. */
function tileNumbers(start: number, length: number): number[] {
  const first = Math.floor(start / TILE_SIZE);
  const count = Math.ceil((start + length) / TILE_SIZE) - first;
  return Array.from({ length: count }, (_, index) => first + index);
}
