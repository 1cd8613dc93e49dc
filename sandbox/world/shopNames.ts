/*
 * Makes up shop names that suit a country's language. Each language is written as compact text, a
 * list of stems and a table of patterns by type of shop, and is parsed once when the module loads.
 * Callers can ask which types a locale has, then pass one of them back with dice to get a name.
 * Both functions find the language through shopsOf, so they agree on the fallback to English.
 */
import type { Dice } from "./dice";

/**
 * Both fields are plain text that parse splits at fixed separators, so the separators can't be
 * part of a name.
 */
type Language = {
  /** The words in the names of shops. Each replaces "{}" in a pattern. */
  stems: string;
  /** Each line is a type of shop and its patterns. */
  patterns: string;
};

/**
 * The keys are matched with the first two letters of a locale. Stems are separated by a comma
 * without a space, since spaces aren't trimmed. Where the grammar needs it, a stem brings its own
 * preposition and article, so "Café {}" and "des Tilleuls" fit together as they are. The types
 * stay in English in all languages because they serve as keys. Not every language has every type:
 * "Barber Shop" is only in the English table, and "Beauty Salon" only in the Korean one.
 */
const languages: Record<string, Language> = {
  en: {
    stems:
      "Foxglove,Lantern,Copper Kettle,Willow,Two Magpies,Larkspur,Old Anchor,Juniper,Blue Door,Marigold,Fernhill,Little Heron,Pepper & Pine,Thistle,Oakwell,Saffron Lane",
    patterns: `
Cafe: {} Coffee; Café {}; The {} Tea Room
Bar: The {} Bar; The {}
Hotel: {} House Hotel; Hotel {}
Convenience Store: {} Food & News; {} Corner Shop
Souvenir Shop: {} Gifts; {} Postcards & Gifts
Bike Rental: {} Cycles
Luggage Storage: {} Left Luggage; {} Bag Room
Restaurant: {} Kitchen; The {} Table
Print Shop: {} Print & Copy
Hair Salon: {} Hair Studio
Barber Shop: {} Barbers
Pharmacy: {} Pharmacy
Dry Cleaner: {} Dry Cleaning
Electronics Store: {} Phone Repair
Travel Agency: {} Travel
Retail Store: {} & Daughters; {} General Store
The UPS Store: {} Parcels & Mail`,
  },
  fr: {
    stems:
      "des Tilleuls,du Vieux Puits,des Trois Lanternes,de la Licorne,du Petit Renard,des Glycines,de l'Écluse,du Cerisier,des Hirondelles,de la Boussole,du Grand Cerf,des Mirabelles",
    patterns: `
Cafe: Café {}; Salon de thé {}
Bar: Bar {}; Comptoir {}
Hotel: Hôtel {}
Convenience Store: Épicerie {}; Supérette {}
Souvenir Shop: Souvenirs {}
Bike Rental: Vélos {}
Luggage Storage: Consigne {}
Restaurant: Bistrot {}; Brasserie {}
Print Shop: Imprimerie {}
Hair Salon: Coiffure {}
Pharmacy: Pharmacie {}
Dry Cleaner: Pressing {}
Dessert Shop: Pâtisserie {}
Retail Store: Bazar {}; Librairie {}`,
  },
  ja: {
    stems:
      "Hinata,Komorebi,Tsubame,Kaede,Minato,Asagao,Yamabuki,Suzume,Hoshizora,Kogane,Akebono,Nagomi",
    patterns: `
Cafe: {} Coffee; Kissa {}
Bar: Bar {}; Izakaya {}
Hotel: Hotel {}; {} Inn
Convenience Store: {} Mart
Souvenir Shop: {} Omiyage
Bike Rental: {} Cycle
Luggage Storage: {} Baggage Service
Restaurant: {} Shokudo; Soba {}
Print Shop: {} Print
Hair Salon: Hair {}
Pharmacy: {} Drug
Electronics Store: {} Denki
Travel Agency: {} Travel
Retail Store: {} Zakka`,
  },
  it: {
    stems:
      "del Gelsomino,della Lanterna,del Melograno,delle Rondini,del Pozzo,della Civetta,dei Tigli,della Luna,del Merlo,delle Arance,del Faro,della Quercia",
    patterns: `
Cafe: Caffè {}; Bar Pasticceria {}
Bar: Enoteca {}
Hotel: Albergo {}; Hotel {}
Convenience Store: Alimentari {}
Souvenir Shop: Ricordi {}
Bike Rental: Noleggio Bici {}
Luggage Storage: Deposito Bagagli {}
Restaurant: Trattoria {}; Osteria {}
Print Shop: Copisteria {}
Hair Salon: Parrucchieri {}
Pharmacy: Farmacia {}
Dry Cleaner: Lavanderia {}
Dessert Shop: Gelateria {}
Retail Store: Cartoleria {}; Libreria {}`,
  },
  es: {
    stems:
      "del Olivo,de la Palmera,del Azahar,de las Golondrinas,del Farol,de la Noria,del Almendro,de la Marea,del Caracol,de los Tejados,del Mistral,de la Higuera",
    patterns: `
Cafe: Café {}; Cafetería {}
Bar: Bodega {}
Hotel: Hostal {}; Hotel {}
Convenience Store: Ultramarinos {}
Souvenir Shop: Recuerdos {}
Bike Rental: Bicis {}
Luggage Storage: Consigna {}
Restaurant: Taberna {}; Casa de Comidas {}
Print Shop: Copistería {}
Hair Salon: Peluquería {}
Pharmacy: Farmacia {}
Dry Cleaner: Tintorería {}
Dessert Shop: Heladería {}
Retail Store: Papelería {}; Bazar {}`,
  },
  pl: {
    stems:
      "Pod Kasztanem,Pod Latarnią,Jaskółka,Pod Sową,Bursztyn,Pod Lipą,Zielone Drzwi,Wiśnia,Pod Żaglem,Malwa,Słonecznik,Pod Zegarem",
    patterns: `
Cafe: Kawiarnia {}
Bar: Bar {}; Winiarnia {}
Hotel: Hotel {}; Hostel {}
Convenience Store: Sklep {}; Delikatesy {}
Souvenir Shop: Pamiątki {}
Bike Rental: Rowery {}
Luggage Storage: Przechowalnia {}
Restaurant: Restauracja {}; Pierogarnia {}
Print Shop: Ksero {}
Hair Salon: Salon Fryzjerski {}
Pharmacy: Apteka {}
Dry Cleaner: Pralnia {}
Dessert Shop: Lodziarnia {}
Retail Store: Księgarnia {}`,
  },
  pt: {
    stems:
      "da Andorinha,do Farol,das Laranjeiras,da Sardinheira,do Azulejo,da Figueira,do Moinho,da Maré,das Buganvílias,do Galo Azul,da Ribeira Velha,do Limoeiro",
    patterns: `
Cafe: Café {}; Pastelaria {}
Bar: Ginjinha {}; Bar {}
Hotel: Pensão {}; Hotel {}
Convenience Store: Mercearia {}
Souvenir Shop: Lembranças {}
Bike Rental: Bicicletas {}
Luggage Storage: Depósito de Bagagens {}
Restaurant: Tasca {}; Restaurante {}
Print Shop: Fotocópias {}
Hair Salon: Cabeleireiro {}
Pharmacy: Farmácia {}
Dry Cleaner: Lavandaria {}
Dessert Shop: Gelataria {}
Retail Store: Papelaria {}; Livraria {}`,
  },
  de: {
    stems:
      "Lindenblatt,Zur Laterne,Eichhörnchen,Kupferkanne,Am Kanal,Zaunkönig,Mohnblume,Kleiner Fuchs,Wolkenbruch,Zum Anker,Holunder,Blaue Tür",
    patterns: `
Cafe: Café {}; Kaffeehaus {}
Bar: Kneipe {}; Bar {}
Hotel: Hotel {}; Pension {}
Convenience Store: Späti {}; Kiosk {}
Souvenir Shop: Andenken {}
Bike Rental: Fahrradladen {}
Luggage Storage: Gepäckraum {}
Restaurant: Gasthaus {}; Imbiss {}
Print Shop: Copyshop {}
Hair Salon: Friseur {}
Pharmacy: Apotheke {}
Dry Cleaner: Reinigung {}
Dessert Shop: Eisdiele {}
Retail Store: Buchladen {}; Schreibwaren {}`,
  },
  ko: {
    stems: "Haneul,Dalbit,Sonamu,Baram,Jindallae,Byeolbit,Maru,Onnuri,Saebyeok,Dodam,Nabi,Areum",
    patterns: `
Cafe: Cafe {}; {} Coffee
Bar: {} Pocha; Bar {}
Hotel: {} Hotel; {} Guesthouse
Convenience Store: {} Mart
Souvenir Shop: {} Gifts
Bike Rental: {} Bikes
Luggage Storage: {} Luggage
Restaurant: {} Sikdang; {} Gimbap
Print Shop: {} Copy
Hair Salon: {} Hair
Pharmacy: {} Pharmacy
Electronics Store: {} Mobile
Beauty Salon: {} Beauty
Retail Store: {} Stationery`,
  },
  cs: {
    stems:
      "U Lípy,U Zlaté sovy,U Lucerny,Vlaštovka,U Dvou mlýnů,Na Rohu,U Modrých dveří,Pampeliška,U Kotvy,Jeřabina,U Staré studny,Kolibřík",
    patterns: `
Cafe: Kavárna {}
Bar: Hospoda {}; Vinárna {}
Hotel: Hotel {}; Penzion {}
Convenience Store: Večerka {}; Potraviny {}
Souvenir Shop: Suvenýry {}
Bike Rental: Půjčovna kol {}
Luggage Storage: Úschovna {}
Restaurant: Restaurace {}; Bistro {}
Print Shop: Copycentrum {}
Hair Salon: Kadeřnictví {}
Pharmacy: Lékárna {}
Dry Cleaner: Čistírna {}
Dessert Shop: Cukrárna {}
Retail Store: Knihkupectví {}; Papírnictví {}`,
  },
};

/**
 * Trimming the block removes the line break after the opening backtick, which would otherwise add
 * a type with an empty name. It doesn't trim the single lines, so they have to start without
 * indentation or the spaces would become part of the type.
 */
function parse({ stems, patterns }: Language) {
  return {
    stems: stems.split(","),
    patterns: new Map(
      patterns
        .trim()
        .split("\n")
        .map((line) => {
          // "Bar: The {} Bar; The {}" becomes the type "Bar" with the two patterns "The {} Bar"
          // and "The {}". A second ": " in a line would cut off the rest of it.
          const [type = "", names = ""] = line.split(": ");
          return [type, names.split("; ")] as const;
        }),
    ),
  };
}

/**
 * The parsed tables are shared by all later calls, so their arrays and maps must not be changed.
 */
const shops = new Map(Object.entries(languages).map(([key, value]) => [key, parse(value)]));

function shopsOf(locale: string) {
  // "pt-BR" uses the Portuguese names, and a locale such as "sv-SE", which has no table, gets the
  // English ones. The error below can therefore only occur if the English table itself is removed.
  const found = shops.get(locale.slice(0, 2)) ?? shops.get("en");
  if (!found) throw new Error(`No shop names for ${locale}`);
  return found;
}

/** Returns the types of shops that a country has. */
export function shopTypes(locale: string): string[] {
  // The types come in the order of the lines in the table, because a Map keeps the order of
  // insertion. Moving a line can thus change what a caller picks by position.
  return [...shopsOf(locale).patterns.keys()];
}

/**
 * Any type is accepted. One that the language lacks falls back to the bare pattern "{}", so
 * "Dessert Shop" with an English locale gives just a stem, such as "Juniper".
 */
export function shopName(dice: Dice, locale: string, type: string): string {
  const { stems, patterns } = shopsOf(locale);
  // The pattern is picked before the stem, and swapping the two would change the names that the
  // same dice give. Only the first "{}" is replaced, so a pattern can hold just one. A "$" in a
  // stem could be misread, since replace gives it a special meaning there.
  return dice.pick(patterns.get(type) ?? ["{}"]).replace("{}", dice.pick(stems));
}
