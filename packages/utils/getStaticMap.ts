import { Config } from "@tarvik/config/config";

interface Coordinates {
  latitude: number;
  longitude: number;
}

interface Options extends Coordinates {
  zoom: number;
  width: number;
  height: number;
  key: string;
  markers?: Coordinates[];
  markersIcon?: string;
  markersScale?: number;
  language?: string;
  format?: string;
  maptype?: string;
  mapId?: string;
  scale?: number;
}

const position = ({ latitude, longitude }: Coordinates) => `${latitude},${longitude}`;

/** The address of a map picture. */
export function getStaticMap({
  zoom,
  width,
  height,
  key,
  markers = [],
  markersIcon = Config.googleMaps.markerIcon,
  markersScale = 2,
  language = "en",
  format = "png",
  maptype = "roadmap",
  mapId = Config.googleMaps.mapId,
  scale = 2,
  ...center
}: Options) {
  const query = [
    `language=${language}`,
    `size=${width}x${height}`,
    `zoom=${zoom}`,
    `scale=${scale}`,
    `center=${position(center)}`,
    `maptype=${maptype}`,
    `format=${format}`,
    `key=${key}`,
    `map_id=${mapId}`,
  ];
  if (markers.length > 0) {
    const places = markers.map(position).join("|");
    query.push(`markers=icon:${markersIcon}|scale:${markersScale}|${places}`);
  }
  return `${Config.googleMaps.url}/maps/api/staticmap?${query.join("&")}`;
}
