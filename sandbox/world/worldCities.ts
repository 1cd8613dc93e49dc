import type { Coordinates } from "./types";

/** name | country code | latitude,longitude | other spellings */
const table = `
Amsterdam | NL | 52.3676,4.9041 |
Athens | GR | 37.9838,23.7275 | Athen, Athènes, Atenas, Ateny, Αθήνα
Auckland | NZ | -36.8509,174.7645 |
Bangkok | TH | 13.7563,100.5018 |
Beijing | CN | 39.9042,116.4074 | Peking, Pékin, 北京
Birmingham | GB | 52.4862,-1.8904 |
Bologna | IT | 44.4949,11.3426 |
Bordeaux | FR | 44.8378,-0.5792 |
Boston | US | 42.3601,-71.0589 |
Bratislava | SK | 48.1486,17.1077 |
Brisbane | AU | -27.4698,153.0251 |
Bristol | GB | 51.4545,-2.5879 |
Brussels | BE | 50.8503,4.3517 | Bruxelles, Brussel, Brüssel, Bruselas
Bucharest | RO | 44.4268,26.1025 | București, Bukarest
Budapest | HU | 47.4979,19.0402 |
Buenos Aires | AR | -34.6037,-58.3816 |
Busan | KR | 35.1796,129.0756 | 부산
Cairo | EG | 30.0444,31.2357 | Kairo
Cambridge | GB | 52.2053,0.1218 |
Cape Town | ZA | -33.9249,18.4241 | Kapstadt
Chicago | US | 41.8781,-87.6298 |
Cologne | DE | 50.9375,6.9603 | Köln
Copenhagen | DK | 55.6761,12.5683 | København, Kopenhagen
Dallas | US | 32.7767,-96.7970 |
Denver | US | 39.7392,-104.9903 |
Dresden | DE | 51.0504,13.7373 |
Dubai | AE | 25.2048,55.2708 |
Dublin | IE | 53.3498,-6.2603 |
Dubrovnik | HR | 42.6507,18.0944 |
Edinburgh | GB | 55.9533,-3.1883 |
Florence | IT | 43.7696,11.2558 | Firenze, Florenz, Florencia
Frankfurt | DE | 50.1109,8.6821 |
Gdańsk | PL | 54.3520,18.6466 | Danzig
Geneva | CH | 46.2044,6.1432 | Genève, Genf
Glasgow | GB | 55.8642,-4.2518 |
Granada | ES | 37.1773,-3.5986 |
Hamburg | DE | 53.5511,9.9937 |
Hanoi | VN | 21.0278,105.8342 |
Helsinki | FI | 60.1699,24.9384 |
Hiroshima | JP | 34.3853,132.4553 | 広島
Hong Kong | HK | 22.3193,114.1694 | 香港
Honolulu | US | 21.3069,-157.8583 |
Istanbul | TR | 41.0082,28.9784 | İstanbul
Jakarta | ID | -6.2088,106.8456 |
Kraków | PL | 50.0647,19.9450 | Cracow, Krakau
Kuala Lumpur | MY | 3.1390,101.6869 |
Kyoto | JP | 35.0116,135.7681 | 京都
Las Vegas | US | 36.1699,-115.1398 |
Leipzig | DE | 51.3397,12.3731 |
Lima | PE | -12.0464,-77.0428 |
Liverpool | GB | 53.4084,-2.9916 |
Ljubljana | SI | 46.0569,14.5058 |
Los Angeles | US | 34.0522,-118.2437 | LA
Lyon | FR | 45.7640,4.8357 |
Madrid | ES | 40.4168,-3.7038 |
Málaga | ES | 36.7213,-4.4214 |
Manchester | GB | 53.4808,-2.2426 |
Marrakesh | MA | 31.6295,-7.9811 | Marrakech
Marseille | FR | 43.2965,5.3698 |
Melbourne | AU | -37.8136,144.9631 |
Mexico City | MX | 19.4326,-99.1332 | Ciudad de México
Miami | US | 25.7617,-80.1918 |
Milan | IT | 45.4642,9.1900 | Milano, Mailand
Montréal | CA | 45.5017,-73.5673 |
Mumbai | IN | 19.0760,72.8777 | Bombay
Munich | DE | 48.1351,11.5820 | München, Monaco di Baviera
Naples | IT | 40.8518,14.2681 | Napoli, Neapel
New Orleans | US | 29.9511,-90.0715 |
Nice | FR | 43.7102,7.2620 |
Osaka | JP | 34.6937,135.5023 | 大阪
Oslo | NO | 59.9139,10.7522 |
Oxford | GB | 51.7520,-1.2577 |
Palermo | IT | 38.1157,13.3615 |
Palma | ES | 39.5696,2.6502 | Palma de Mallorca
Perth | AU | -31.9505,115.8605 |
Philadelphia | US | 39.9526,-75.1652 |
Pisa | IT | 43.7228,10.4017 |
Porto | PT | 41.1579,-8.6291 | Oporto
Poznań | PL | 52.4064,16.9252 | Posen
Reykjavík | IS | 64.1466,-21.9426 |
Riga | LV | 56.9496,24.1052 |
Rio de Janeiro | BR | -22.9068,-43.1729 |
Salzburg | AT | 47.8095,13.0550 |
San Diego | US | 32.7157,-117.1611 |
San Francisco | US | 37.7749,-122.4194 | SF
Santiago | CL | -33.4489,-70.6693 |
São Paulo | BR | -23.5505,-46.6333 |
Seattle | US | 47.6062,-122.3321 |
Seville | ES | 37.3891,-5.9845 | Sevilla
Shanghai | CN | 31.2304,121.4737 | 上海
Singapore | SG | 1.3521,103.8198 | Singapur
Sofia | BG | 42.6977,23.3219 |
Split | HR | 43.5081,16.4402 |
Stockholm | SE | 59.3293,18.0686 |
Strasbourg | FR | 48.5734,7.7521 | Straßburg
Taipei | TW | 25.0330,121.5654 | 台北
Tallinn | EE | 59.4370,24.7536 |
Toronto | CA | 43.6532,-79.3832 |
Toulouse | FR | 43.6047,1.4442 |
Turin | IT | 45.0703,7.6869 | Torino
Valencia | ES | 39.4699,-0.3763 |
Vancouver | CA | 49.2827,-123.1207 |
Venice | IT | 45.4408,12.3155 | Venezia, Venedig, Venise
Verona | IT | 45.4384,10.9916 |
Vienna | AT | 48.2082,16.3738 | Wien, Vienne, Viena, Wiedeń
Vilnius | LT | 54.6872,25.2797 |
Washington | US | 38.9072,-77.0369 | Washington DC
Wrocław | PL | 51.1079,17.0385 | Breslau
York | GB | 53.9600,-1.0873 |
Zürich | CH | 47.3769,8.5417 | Zurich`;

type WorldCity = { name: string; country: string; coordinates: Coordinates; aliases: string[] };

/** Cities where the service has no stores yet. */
export const WORLD_CITIES: WorldCity[] = table
  .trim()
  .split("\n")
  .map((row) => {
    const [name = "", country = "", point = "", aliases = ""] = row
      .split("|")
      .map((cell) => cell.trim());
    const [latitude = 0, longitude = 0] = point.split(",").map(Number);
    return { name, country, coordinates: { latitude, longitude }, aliases: aliases.split(", ") };
  });
