import { Config } from "@tarvik/config/config";

export interface IPLocation {
  /** Two-letter code. */
  country?: string;
  region?: string;
  /** A place's name that can be geocoded. */
  address?: string;
  coordinates?: { latitude: number; longitude: number };
}

export async function getIPLocation(): Promise<IPLocation> {
  const reply = await fetch(`${Config.apps.marketing}/api/geoip`);
  return reply.json();
}
