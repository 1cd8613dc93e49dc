/* eslint-disable @typescript-eslint/no-require-imports -- an import would run everywhere */

// Hermes has no plural rules. Without them, all languages would use plural forms as in English.
if (typeof Intl.PluralRules === "undefined") {
  require("@formatjs/intl-locale/polyfill.js");
  require("@formatjs/intl-pluralrules/polyfill.js");
  require("@formatjs/intl-pluralrules/locale-data/de.js");
  require("@formatjs/intl-pluralrules/locale-data/en.js");
  require("@formatjs/intl-pluralrules/locale-data/es.js");
  require("@formatjs/intl-pluralrules/locale-data/fr.js");
  require("@formatjs/intl-pluralrules/locale-data/it.js");
  require("@formatjs/intl-pluralrules/locale-data/ja.js");
  require("@formatjs/intl-pluralrules/locale-data/ko.js");
  require("@formatjs/intl-pluralrules/locale-data/pl.js");
  require("@formatjs/intl-pluralrules/locale-data/pt.js");
  require("@formatjs/intl-pluralrules/locale-data/pt-PT.js");
  require("@formatjs/intl-pluralrules/locale-data/ru.js");
  require("@formatjs/intl-pluralrules/locale-data/zh.js");
}

export {};
