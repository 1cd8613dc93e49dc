export { PlaceSearchProvider } from "./places/PlaceSearchProvider";
