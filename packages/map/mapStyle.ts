type Styler = Record<string, string | number>;

const hidden = { visibility: "off" };
const simplified = { visibility: "simplified" };
const grey = { color: "#8898A0" };

const rule = (featureType: string, elementType: string | undefined, ...stylers: Styler[]) => ({
  featureType,
  ...(elementType && { elementType }),
  stylers,
});

/**
 * The colours and labels of the map, in the format of the map service. Shops, clinics, parks and
 * highways have no names, so that people notice our stores and what helps them to find their way.
 */
export const DEFAULT_GOOGLE_MAP_STYLE = [
  rule("administrative.land_parcel", "labels.text", hidden),
  rule("administrative.neighborhood", undefined, { color: "#8899a0" }),
  rule("administrative.neighborhood", "labels.text", { color: "#323e43" }, simplified),
  rule("landscape.man_made", "geometry", { color: "#f5f3f3" }),
  rule("landscape.man_made", "geometry.fill", { color: "#f5f3f3" }),
  rule("landscape.man_made", "geometry.stroke", { color: "#c7c7c7" }),
  rule("landscape.man_made", "labels.text", hidden),
  rule("poi", undefined, simplified),
  rule("poi", "labels.icon", grey),
  rule("poi", "labels.text", { color: "#8898a0" }, simplified),
  rule("poi.business", "labels", hidden),
  rule("poi.business", "labels.icon", hidden),
  rule("poi.business", "labels.text", hidden),
  rule("poi.medical", "labels", hidden),
  rule("poi.park", "labels.icon", hidden),
  rule("poi.park", "labels.text", hidden),
  rule("road", "geometry.fill", { color: "#ffffff" }),
  rule("road", "geometry.stroke", { color: "#ffffff" }),
  rule("road.arterial", "labels", grey, simplified, { weight: 1 }),
  rule("road.arterial", "labels.icon", hidden),
  rule("road.highway", "labels", grey, hidden),
  rule("road.highway", "labels.icon", hidden),
  rule("road.local", undefined, simplified),
  rule("road.local", "labels", grey),
  rule("road.local", "labels.icon", hidden),
  rule("road.local", "labels.text.fill", simplified),
  rule("road.local", "labels.text.stroke", { visibility: "on" }),
  rule("transit", undefined, { weight: 0.5 }),
  rule("transit", "labels", grey),
  rule("transit.station", "labels.text", simplified),
  rule("transit.station.bus", undefined, simplified),
  rule("transit.station.rail", undefined, simplified),
  rule("water", "geometry.fill", { color: "#ceeff4" }),
  rule("water", "labels.text.fill", { color: "#185abc" }),
];
