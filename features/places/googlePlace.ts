import { Config } from "@tarvik/config/config";
import { Datadog } from "@tarvik/datadog/datadog";
import { withTimeout } from "@tarvik/utils/withTimeout";

import { askNewerPlaces, hasNewerPath } from "./newerPlaces";
import {
  convertOpeningHours,
  getFromAddressComponent,
  getZip,
  type MapsReply,
  parseGeocodeResult,
} from "./parsePlace";
import type { Coordinates, PlaceDetails, PlacePrediction } from "./types";

/** The maps service gave no answer, for example because it refuses the key. */
export class PlaceServiceError extends Error {
  name = "PlaceServiceError";
}

const PATIENCE = 10_000;
/** The last one means that a place has another id by now. */
const answers = ["OK", "ZERO_RESULTS", "NOT_FOUND"];
const REFUSAL: Partial<MapsReply> = { status: "REQUEST_DENIED" };

/**
 * The service refuses its older place requests to cloud projects made since October 2026. They stay
 * refused as long as the app runs.
 */
let areOlderPlacesRefused = false;

/** Asks the maps service for places and addresses, in one language. */
export class GooglePlace {
  constructor(
    private readonly key: string,
    private readonly language = "en",
  ) {}

  private request = withTimeout({
    label: "maps service",
    ms: PATIENCE,
    asyncFn: async (path: string, query: Record<string, string>): Promise<MapsReply> => {
      if (!this.key) throw new PlaceServiceError("No key for the maps service is set.");
      const isKnownRefusal = areOlderPlacesRefused && hasNewerPath(path);
      let reply = isKnownRefusal ? REFUSAL : await this.askOlder(path, query);
      if (reply.status === REFUSAL.status && hasNewerPath(path)) {
        reply = await askNewerPlaces(this.key, path, query);
        // A wrong key is refused by both.
        areOlderPlacesRefused ||= reply.status === "OK";
      }
      if (!answers.includes(reply.status ?? "")) {
        const error = new PlaceServiceError(`The maps service answered ${reply.status}`);
        Datadog.addError(error, { path });
        throw error;
      }
      return reply as MapsReply;
    },
  });

  private async askOlder(path: string, query: Record<string, string>): Promise<Partial<MapsReply>> {
    const text = Object.entries({ key: this.key, ...query })
      .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
      .join("&");
    const response = await fetch(`${Config.googleMaps.url}/maps/api/${path}/json?${text}`);
    return response.ok ? await response.json() : { status: String(response.status) };
  }

  private async predict(query: Record<string, string>): Promise<PlacePrediction[]> {
    const { predictions } = await this.request("place/autocomplete", query);
    return predictions.map(({ place_id, structured_formatting, types }) => ({
      id: place_id,
      title: structured_formatting.main_text,
      subtitle: structured_formatting.secondary_text ?? "",
      type: types?.[0],
    }));
  }

  private async geocode(query: Record<string, string>, placeId?: string) {
    const reply = await this.request("geocode", { ...query, language: this.language });
    const results = reply.results ?? [];
    const result = results.find(({ place_id }) => place_id === placeId) ?? results[0];
    return result && parseGeocodeResult(result);
  }

  getPlacesPrediction(input: string) {
    return this.predict({ input, language: this.language });
  }

  getStreetAddressPrediction(input: string, region: string) {
    return this.predict({ input, language: this.language, region, types: "route" });
  }

  getAddressFromCoordinates({ latitude, longitude }: Coordinates) {
    return this.geocode({ latlng: `${latitude},${longitude}` });
  }

  getGeocodingFromAddress(address: string) {
    return this.geocode({ address });
  }

  getGeocodingFromPlaceId(placeId: string) {
    return this.geocode({ place_id: placeId }, placeId);
  }

  async searchByText(query: string): Promise<PlacePrediction[] | undefined> {
    const { results } = await this.request("place/textsearch", { query, language: this.language });
    if (results.length === 0) return undefined;
    return results.map(({ place_id = "", name = "", formatted_address = "", types }) => ({
      id: place_id,
      title: name,
      subtitle: formatted_address,
      type: types?.[0],
    }));
  }

  async getPlaceDetailsFromPlaceId(placeId: string): Promise<PlaceDetails> {
    const { result } = await this.request("place/details", {
      place_id: placeId,
      fields: "name,address_components,opening_hours",
      language: this.language,
    });
    const street = ["route", "street_number"].map((type) =>
      getFromAddressComponent(result, [type]),
    );
    return {
      openingHours: convertOpeningHours(result.opening_hours),
      zip: getZip(result.address_components),
      address: street.join(" "),
    };
  }

  /** The maps service has no such suggestions. */
  async getNearbySuggestions(): Promise<PlacePrediction[]> {
    return [];
  }
}
