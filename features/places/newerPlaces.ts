import { Config } from "@tarvik/config/config";

import type { MapsReply } from "./parsePlace";
import type { Coordinates } from "./types";

type Query = Record<string, string | undefined>;

interface Text {
  text: string;
}

interface Moment {
  day?: number;
  hour?: number;
  minute?: number;
}

interface NewerReply {
  suggestions?: {
    placePrediction: {
      placeId: string;
      structuredFormat: { mainText: Text; secondaryText?: Text };
      types?: string[];
    };
  }[];
  places?: {
    id: string;
    displayName?: Text;
    formattedAddress?: string;
    location: Coordinates;
    types?: string[];
  }[];
  addressComponents?: { longText: string; types?: string[] }[];
  regularOpeningHours?: { periods?: { open: Moment; close?: Moment }[] };
}

interface Translation {
  ask: (query: Query) => { path: string; fields?: string; body?: object };
  read: (reply: NewerReply) => Partial<MapsReply>;
}

const toPoint = ({ day = 0, hour = 0, minute = 0 }: Moment) => ({
  day,
  time: [hour, minute].map((part) => String(part).padStart(2, "0")).join(""),
});

/** What the newer service is asked in place of the older one's paths, and how it answers. */
const translations: Record<string, Translation> = {
  "place/autocomplete": {
    ask: ({ input, language, region, types }) => ({
      path: "places:autocomplete",
      body: {
        input,
        languageCode: language,
        regionCode: region,
        includedPrimaryTypes: types && [types],
      },
    }),
    read: ({ suggestions = [] }) => ({
      predictions: suggestions.map(({ placePrediction: { placeId, structuredFormat, types } }) => ({
        place_id: placeId,
        structured_formatting: {
          main_text: structuredFormat.mainText.text,
          secondary_text: structuredFormat.secondaryText?.text,
        },
        types,
      })),
    }),
  },
  "place/textsearch": {
    ask: ({ query, language }) => ({
      path: "places:searchText",
      fields: ["id", "displayName", "formattedAddress", "location", "types"]
        .map((name) => `places.${name}`)
        .join(),
      body: { textQuery: query, languageCode: language },
    }),
    read: ({ places = [] }) => ({
      results: places.map(({ id, displayName, formattedAddress = "", location, types }) => ({
        place_id: id,
        name: displayName?.text,
        formatted_address: formattedAddress,
        geometry: { location: { lat: location.latitude, lng: location.longitude } },
        types,
      })),
    }),
  },
  "place/details": {
    ask: ({ place_id = "", language }) => ({
      path: `places/${encodeURIComponent(place_id)}?languageCode=${language}`,
      fields: "addressComponents,regularOpeningHours",
    }),
    read: ({ addressComponents, regularOpeningHours }) => ({
      result: {
        address_components: addressComponents?.map(({ longText, types }) => ({
          long_name: longText,
          types,
        })),
        opening_hours: {
          periods: regularOpeningHours?.periods?.map(({ open, close }) => ({
            open: toPoint(open),
            close: close && toPoint(close),
          })),
        },
      },
    }),
  },
};

export const hasNewerPath = (path: string) => path in translations;

/** Asks the newer place service what the older one refuses, and answers in the older one's shape. */
export async function askNewerPlaces(
  key: string,
  path: string,
  query: Query,
): Promise<Partial<MapsReply>> {
  const { ask, read } = translations[path]!;
  const { path: newerPath, fields, body } = ask(query);
  // Google has a host for each service. The operator's own address leads to both.
  const server = Config.googleMaps.url.replace("//maps.google", "//places.google");
  const response = await fetch(`${server}/v1/${newerPath}`, {
    method: body ? "POST" : "GET",
    headers: {
      "Content-Type": "application/json",
      "X-Goog-Api-Key": key,
      ...(fields && { "X-Goog-FieldMask": fields }),
    },
    body: body && JSON.stringify(body),
  });
  if (!response.ok) return { status: String(response.status) };
  return { status: "OK", ...read(await response.json()) };
}
