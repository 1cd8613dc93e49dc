import { EnvVars } from "@tarvik/config/envVars";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

/** Makes a browser load the rest of the app from the deployment that served the page. */
export async function configureSkewProtection({ cookieDomain }: { cookieDomain: string | null }) {
  const domain = cookieDomain?.replace(/^\.?/, ".");
  const deploymentId = EnvVars.VERCEL_DEPLOYMENT_ID;
  if (EnvVars.VERCEL_SKEW_PROTECTION_ENABLED === "1" && deploymentId) {
    await Persistency.setCookie({ key: PersistencyKeys.DEPLOYMENT, value: deploymentId, domain });
  } else {
    await Persistency.removeCookie({ key: PersistencyKeys.DEPLOYMENT, domain });
  }
}
