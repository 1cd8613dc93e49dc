import type { Page } from "@playwright/test";

import type { Sandbox } from "../../sandbox/testing";

interface Prediction {
  place_id: string;
  structured_formatting: { main_text: string; secondary_text?: string };
  types: string[];
}

/** Plays the maps service as a new cloud project meets it: without the older place requests. */
export async function playNewPlaces(page: Page, sandbox: Sandbox) {
  await page.route("**/maps/api/place/**", (route) =>
    route.fulfill({ json: { status: "REQUEST_DENIED", predictions: [], results: [] } }),
  );
  await page.route("**/v1/places:autocomplete", async (route) => {
    const { input } = route.request().postDataJSON() as { input: string };
    const url = `${sandbox.url}/maps/api/place/autocomplete/json?input=${encodeURIComponent(input)}`;
    const reply = (await (await fetch(url)).json()) as { predictions: Prediction[] };
    const suggestions = reply.predictions.map(({ place_id, structured_formatting, types }) => {
      const { main_text, secondary_text } = structured_formatting;
      return {
        placePrediction: {
          placeId: place_id,
          structuredFormat: {
            mainText: { text: main_text },
            // This service leaves out whatever is empty.
            ...(secondary_text && { secondaryText: { text: secondary_text } }),
          },
          types,
        },
      };
    });
    await route.fulfill({ json: suggestions.length > 0 ? { suggestions } : {} });
  });
}
