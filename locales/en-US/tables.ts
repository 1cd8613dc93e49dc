import auth from "./auth.json";
import customer from "./customer.json";
import directions from "./directions.json";
import fileManager from "./file-manager.json";
import legal from "./legal.json";
import map from "./map.json";
import payments from "./payments.json";
import rnApp from "./rn-app.json";
import sendbird from "./sendbird.json";
import shareSocial from "./share-social.json";
import shared from "./shared.json";
import store from "./store.json";

/** English is the fall-back of every other language, so its tables are always at hand. */
export const englishTables = {
  customer,
  shared,
  map,
  "rn-app": rnApp,
  payments,
  auth,
  store,
  directions,
  "file-manager": fileManager,
  "share-social": shareSocial,
  legal,
  sendbird,
};
