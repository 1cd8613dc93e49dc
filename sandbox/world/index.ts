export * from "./types";
/** `createWorld({ seed, storeCount?, today? })` */
export { createWorld } from "./createWorld";
/** `reviewsOf(store, now)`, newest first; `lockerAvailability(store, bookedByType?)` */
export { lockerAvailability, reviewsOf, toStorageSpot } from "./storeDetails";
/** Opening hours and limits: `isOpenAt(store, moment)`, `judgeStay(store, stay)`, ... */
export { isOpenAt, judgeStay } from "./openingRules";
/** `searchNearby(world, search)`, `lookUpStore(store, search)` for one store's page */
export { lookUpStore, searchNearby } from "./searchNearby";
/** Each takes the call's query and gives the JSON body. */
export { geocode, nearbyPois, placeAutocomplete, placeDetails, textSearch } from "./mapsService";
/** `countryText("GB")` is the "UK" of those addresses. */
export { countryText } from "./mapsService";
/** `pictureSvg(externalId)` and `tile(z, x, y)` give SVG texts ("image/svg+xml"). */
export { pictureSvg } from "./pictures";
export { tile } from "./mapTile";
/** `staticMap({ center, size, zoom })`: the same for a picture of the map. */
export { staticMap } from "./staticMap";
