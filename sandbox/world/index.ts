export * from "./types";
/** `createWorld({ seed, storeCount?, today? })` */
export { createWorld } from "./createWorld";
/** `reviewsOf(store, now)`, newest first; `lockerAvailability(store, bookedByType?)` */
export { lockerAvailability, reviewsOf, toStorageSpot } from "./storeDetails";
/** Opening hours and limits: `isOpenAt(store, moment)`, `judgeStay(store, stay)`, ... */
export { isOpenAt, judgeStay } from "./openingRules";
/** `searchNearby(world, search)`, `lookUpStore(store, search)` for one store's page */
export { lookUpStore, searchNearby } from "./searchNearby";
/**
 * Each takes the query of a request to the maps service, and returns the JSON body of the reply.
 */
export { geocode, nearbyPois, placeAutocomplete, placeDetails, textSearch } from "./mapsService";
/** `countryText("GB")` is "UK", as in the addresses of the maps service. */
export { countryText } from "./mapsService";
/** `pictureSvg(externalId)` and `tile(z, x, y)` give SVG texts ("image/svg+xml"). */
export { pictureSvg } from "./pictures";
export { tile } from "./mapTile";
/** `staticMap({ center, size, zoom })` also gives an SVG text: a picture of the map. */
export { staticMap } from "./staticMap";
