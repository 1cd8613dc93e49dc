/**
 * The real places of the world: sights, stations and districts with their positions, and the
 * streets around them, in which the made-up shops are. A place without streets has no shops.
 *
 * Each line is a place: name | Japanese name | kind | latitude,longitude | postal code | streets
 */
export type PlaceKind =
  | "airport"
  | "bus"
  | "district"
  | "market"
  | "museum"
  | "park"
  | "sight"
  | "square"
  | "stadium"
  | "station";

export type CityGuide = {
  slug: string;
  name: string;
  nameJa: string;
  /** Other spellings that people type. */
  aliases: string[];
  state: string | null;
  country: string;
  timezone: string;
  currency: string;
  /**
   * The price of a bag for a day, in hundredths: the lowest, the highest, and the step between
   * prices.
   */
  prices: [from: number, to: number, step: number];
  locale: string;
  numberFirst: boolean;
  coordinates: [latitude: number, longitude: number];
  places: string;
};

export const cityGuides: CityGuide[] = [
  {
    slug: "london",
    name: "London",
    nameJa: "ロンドン",
    aliases: ["Londres", "Londra", "Londyn", "Londen"],
    state: null,
    country: "GB",
    timezone: "Europe/London",
    currency: "GBP",
    prices: [450, 690, 10],
    locale: "en-GB",
    numberFirst: true,
    coordinates: [51.5074, -0.1278],
    places: `
King's Cross Station | キングス・クロス駅 | station | 51.5308,-0.1238 | N1 9AL | Caledonian Road; Pentonville Road; Argyle Street; York Way
St Pancras International | セント・パンクラス駅 | station | 51.5317,-0.1262 | N1C 4QP | Midland Road; Judd Street; Brill Place
Euston Station | ユーストン駅 | station | 51.5282,-0.1337 | NW1 2RT | Eversholt Street; Drummond Street; Churchway
Paddington Station | パディントン駅 | station | 51.5154,-0.1755 | W2 1HQ | Praed Street; London Street; Spring Street
Victoria Station | ヴィクトリア駅 | station | 51.4952,-0.1439 | SW1V 1JU | Wilton Road; Buckingham Palace Road; Warwick Way
Waterloo Station | ウォータールー駅 | station | 51.5031,-0.1132 | SE1 8SW | Lower Marsh; The Cut; Waterloo Road
Liverpool Street Station | リヴァプール・ストリート駅 | station | 51.5188,-0.0814 | EC2M 7QH | Bishopsgate; Middlesex Street; New Street
London Bridge Station | ロンドン・ブリッジ駅 | station | 51.5048,-0.0864 | SE1 9SP | Borough High Street; Bermondsey Street; Tooley Street
Charing Cross Station | チャリング・クロス駅 | station | 51.5081,-0.1248 | WC2N 5HF | Villiers Street; Strand; St Martin's Lane
Big Ben | ビッグ・ベン | sight | 51.5007,-0.1246 | SW1A 0AA | Parliament Street; Tothill Street
Tower of London | ロンドン塔 | sight | 51.5081,-0.0759 | EC3N 4AB | Minories; Great Tower Street; Mansell Street
British Museum | 大英博物館 | museum | 51.5194,-0.1270 | WC1B 3DG | Museum Street; Great Russell Street; Coptic Street
Buckingham Palace | バッキンガム宮殿 | sight | 51.5014,-0.1419 | SW1A 1AA |
Covent Garden | コヴェント・ガーデン | district | 51.5117,-0.1240 | WC2E 8RF | Long Acre; Neal Street; Endell Street; Maiden Lane
Piccadilly Circus | ピカデリー・サーカス | square | 51.5101,-0.1340 | W1J 9HP | Shaftesbury Avenue; Brewer Street; Haymarket
London Eye | ロンドン・アイ | sight | 51.5033,-0.1196 | SE1 7PB | Belvedere Road; York Road
Oxford Circus | オックスフォード・サーカス | square | 51.5152,-0.1419 | W1B 3AG | Argyll Street; Great Portland Street; Margaret Street
Camden Market | カムデン・マーケット | market | 51.5415,-0.1466 | NW1 8AF | Camden High Street; Chalk Farm Road; Inverness Street
Tate Modern | テート・モダン | museum | 51.5076,-0.0994 | SE1 9TG | Southwark Street; Great Guildford Street
Shoreditch | ショーディッチ | district | 51.5255,-0.0780 | E1 6JE | Brick Lane; Curtain Road; Redchurch Street
Notting Hill | ノッティング・ヒル | district | 51.5094,-0.1967 | W11 3JZ | Portobello Road; Pembridge Road
Hyde Park | ハイド・パーク | park | 51.5073,-0.1657 | W2 2UH |
Heathrow Airport | ヒースロー空港 | airport | 51.4700,-0.4543 | TW6 1QG |
Gatwick Airport | ガトウィック空港 | airport | 51.1537,-0.1821 | RH6 0NP |`,
  },
  {
    slug: "paris",
    name: "Paris",
    nameJa: "パリ",
    aliases: ["Parigi", "Paryż", "París"],
    state: null,
    country: "FR",
    timezone: "Europe/Paris",
    currency: "EUR",
    prices: [450, 690, 10],
    locale: "fr-FR",
    numberFirst: true,
    coordinates: [48.8566, 2.3522],
    places: `
Gare du Nord | パリ北駅 | station | 48.8809,2.3553 | 75010 | Rue de Dunkerque; Boulevard de Magenta; Rue de Maubeuge
Gare de Lyon | リヨン駅 | station | 48.8443,2.3743 | 75012 | Rue de Lyon; Boulevard Diderot; Rue de Chalon
Gare de l'Est | パリ東駅 | station | 48.8768,2.3592 | 75010 | Rue d'Alsace; Rue du Faubourg Saint-Martin
Gare Montparnasse | モンパルナス駅 | station | 48.8412,2.3205 | 75015 | Rue du Départ; Avenue du Maine; Rue de la Gaîté
Gare Saint-Lazare | サン・ラザール駅 | station | 48.8763,2.3254 | 75008 | Rue d'Amsterdam; Rue de Rome; Rue Saint-Lazare
Gare d'Austerlitz | オステルリッツ駅 | station | 48.8422,2.3640 | 75013 | Boulevard de l'Hôpital; Rue Buffon
Eiffel Tower | エッフェル塔 | sight | 48.8584,2.2945 | 75007 | Avenue de la Bourdonnais; Rue Saint-Dominique; Avenue Rapp
Louvre Museum | ルーヴル美術館 | museum | 48.8606,2.3376 | 75001 | Rue de l'Arbre Sec; Rue Saint-Honoré; Rue du Louvre
Notre-Dame | ノートルダム大聖堂 | sight | 48.8530,2.3499 | 75004 | Rue d'Arcole; Rue Chanoinesse
Sacré-Cœur | サクレ・クール寺院 | sight | 48.8867,2.3431 | 75018 | Rue de Steinkerque; Rue des Abbesses; Rue Lepic
Arc de Triomphe | 凱旋門 | sight | 48.8738,2.2950 | 75008 | Avenue de Wagram; Rue de Tilsitt; Avenue Mac-Mahon
Musée d'Orsay | オルセー美術館 | museum | 48.8600,2.3266 | 75007 | Rue de Bellechasse; Rue de Lille
Centre Pompidou | ポンピドゥー・センター | museum | 48.8606,2.3522 | 75004 | Rue Rambuteau; Rue Saint-Martin; Rue Beaubourg
Opéra Garnier | オペラ・ガルニエ | sight | 48.8720,2.3316 | 75009 | Rue Scribe; Rue Auber; Rue de la Chaussée-d'Antin
Le Marais | マレ地区 | district | 48.8575,2.3590 | 75004 | Rue des Rosiers; Rue Vieille-du-Temple; Rue de Rivoli
Place de la Bastille | バスティーユ広場 | square | 48.8532,2.3692 | 75011 | Rue de la Roquette; Rue du Faubourg Saint-Antoine
Saint-Germain-des-Prés | サン・ジェルマン・デ・プレ | district | 48.8539,2.3338 | 75006 | Rue de Rennes; Rue Bonaparte; Rue de Buci
Luxembourg Gardens | リュクサンブール公園 | park | 48.8462,2.3372 | 75006 |
Charles de Gaulle Airport | シャルル・ド・ゴール空港 | airport | 49.0097,2.5479 | 95700 |
Orly Airport | オルリー空港 | airport | 48.7262,2.3652 | 94390 |`,
  },
  {
    slug: "new-york",
    name: "New York",
    nameJa: "ニューヨーク",
    aliases: ["NYC", "Nueva York", "Nowy Jork", "New York City", "Manhattan"],
    state: "NY",
    country: "US",
    timezone: "America/New_York",
    currency: "USD",
    prices: [595, 1095, 50],
    locale: "en-US",
    numberFirst: true,
    coordinates: [40.7128, -74.006],
    places: `
Penn Station | ペンシルベニア駅 | station | 40.7506,-73.9935 | 10001 | West 33rd Street; Eighth Avenue; West 31st Street; Seventh Avenue
Grand Central Terminal | グランド・セントラル駅 | station | 40.7527,-73.9772 | 10017 | Lexington Avenue; East 43rd Street; Vanderbilt Avenue
Port Authority Bus Terminal | ポート・オーソリティ・バスターミナル | bus | 40.7569,-73.9903 | 10018 | Ninth Avenue; West 40th Street; West 38th Street
Times Square | タイムズスクエア | square | 40.7580,-73.9855 | 10036 | West 46th Street; West 44th Street; Broadway; Seventh Avenue
Empire State Building | エンパイア・ステート・ビル | sight | 40.7484,-73.9857 | 10118 | West 35th Street; Fifth Avenue; West 32nd Street
Rockefeller Center | ロックフェラー・センター | sight | 40.7587,-73.9787 | 10020 | West 48th Street; West 51st Street; Sixth Avenue
Museum of Modern Art | ニューヨーク近代美術館 | museum | 40.7614,-73.9776 | 10019 | West 54th Street; West 56th Street
Columbus Circle | コロンバス・サークル | square | 40.7681,-73.9819 | 10019 | West 58th Street; Amsterdam Avenue; West 60th Street
Metropolitan Museum of Art | メトロポリタン美術館 | museum | 40.7794,-73.9632 | 10028 | Madison Avenue; East 82nd Street; East 86th Street
Chelsea Market | チェルシー・マーケット | market | 40.7424,-74.0060 | 10011 | West 15th Street; Ninth Avenue; West 17th Street
Union Square | ユニオンスクエア | square | 40.7359,-73.9911 | 10003 | East 14th Street; University Place; Irving Place
SoHo | ソーホー | district | 40.7233,-74.0005 | 10012 | Spring Street; Mercer Street; Prince Street
World Trade Center | ワールドトレードセンター | sight | 40.7117,-74.0104 | 10007 | Fulton Street; Church Street; Park Place
Battery Park | バッテリー・パーク | park | 40.7047,-74.0142 | 10004 | Stone Street; Broad Street
Brooklyn Bridge | ブルックリン橋 | sight | 40.7061,-73.9969 | 10038 |
Statue of Liberty | 自由の女神像 | sight | 40.6892,-74.0445 | 10004 |
Central Park | セントラル・パーク | park | 40.7812,-73.9665 | 10024 |
Williamsburg | ウィリアムズバーグ | district | 40.7145,-73.9565 | 11211 | Bedford Avenue; Berry Street; Grand Street
Atlantic Terminal | アトランティック・ターミナル | station | 40.6845,-73.9776 | 11217 | Flatbush Avenue; Hanson Place; Fulton Street
John F. Kennedy International Airport | ジョン・F・ケネディ国際空港 | airport | 40.6413,-73.7781 | 11430 |
LaGuardia Airport | ラガーディア空港 | airport | 40.7769,-73.8740 | 11371 |`,
  },
  {
    slug: "tokyo",
    name: "Tokyo",
    nameJa: "東京",
    aliases: ["Tokio", "Tóquio", "東京都", "도쿄"],
    state: null,
    country: "JP",
    timezone: "Asia/Tokyo",
    currency: "JPY",
    prices: [60000, 95000, 5000],
    locale: "ja-JP",
    numberFirst: true,
    coordinates: [35.6812, 139.7671],
    places: `
Tokyo Station | 東京駅 | station | 35.6812,139.7671 | 100-0005 | Marunouchi; Yaesu; Kyobashi
Shinjuku Station | 新宿駅 | station | 35.6896,139.7006 | 160-0022 | Kabukicho; Nishi-Shinjuku; Yoyogi; Shinjuku
Shibuya Station | 渋谷駅 | station | 35.6580,139.7016 | 150-0002 | Dogenzaka; Udagawacho; Sakuragaokacho; Jinnan
Ueno Station | 上野駅 | station | 35.7128,139.7780 | 110-0005 | Higashi-Ueno; Ueno; Taito
Ikebukuro Station | 池袋駅 | station | 35.7295,139.7109 | 171-0022 | Minami-Ikebukuro; Nishi-Ikebukuro; Higashi-Ikebukuro
Shinagawa Station | 品川駅 | station | 35.6285,139.7387 | 108-0074 | Takanawa; Konan
Akihabara Station | 秋葉原駅 | station | 35.6984,139.7731 | 101-0021 | Sotokanda; Kanda Sakumacho
Sensō-ji | 浅草寺 | sight | 35.7125,139.7950 | 111-0032 | Asakusa; Kaminarimon; Hanakawado
Tokyo Skytree | 東京スカイツリー | sight | 35.7101,139.8107 | 131-0045 | Oshiage; Narihira
Tokyo Tower | 東京タワー | sight | 35.6586,139.7454 | 105-0011 | Shibakoen; Azabudai
Ginza | 銀座 | district | 35.6717,139.7650 | 104-0061 | Ginza; Shimbashi
Harajuku Station | 原宿駅 | station | 35.6702,139.7037 | 150-0001 | Jingumae; Sendagaya
Roppongi | 六本木 | district | 35.6628,139.7314 | 106-0032 | Roppongi; Nishi-Azabu
Tsukiji Outer Market | 築地場外市場 | market | 35.6660,139.7697 | 104-0045 | Tsukiji
Shibuya Crossing | 渋谷スクランブル交差点 | sight | 35.6595,139.7005 | 150-0042 | Udagawacho; Shibuya
Meiji Shrine | 明治神宮 | sight | 35.6764,139.6993 | 151-8557 |
Ueno Park | 上野恩賜公園 | park | 35.7148,139.7734 | 110-0007 |
Haneda Airport | 羽田空港 | airport | 35.5494,139.7798 | 144-0041 |
Narita International Airport | 成田国際空港 | airport | 35.7720,140.3929 | 282-0004 |`,
  },
  {
    slug: "rome",
    name: "Rome",
    nameJa: "ローマ",
    aliases: ["Roma", "Rom", "Rzym"],
    state: null,
    country: "IT",
    timezone: "Europe/Rome",
    currency: "EUR",
    prices: [390, 590, 10],
    locale: "it-IT",
    numberFirst: false,
    coordinates: [41.9028, 12.4964],
    places: `
Roma Termini | テルミニ駅 | station | 41.9010,12.5018 | 00185 | Via Marsala; Via Giovanni Giolitti; Via Magenta; Via Cavour
Roma Tiburtina | ティブルティーナ駅 | station | 41.9106,12.5305 | 00162 | Via Tiburtina; Viale delle Provincie
Roma Ostiense | オスティエンセ駅 | station | 41.8725,12.4845 | 00154 | Via Ostiense; Viale Giotto
Colosseum | コロッセオ | sight | 41.8902,12.4922 | 00184 | Via Capo d'Africa; Via di San Giovanni in Laterano; Via dei Serpenti
Trevi Fountain | トレヴィの泉 | sight | 41.9009,12.4833 | 00187 | Via del Lavatore; Via delle Muratte; Via della Panetteria
Pantheon | パンテオン | sight | 41.8986,12.4769 | 00186 | Via dei Pastini; Via della Rotonda; Via di Torre Argentina
Spanish Steps | スペイン広場 | sight | 41.9060,12.4828 | 00187 | Via della Croce; Via Frattina; Via del Babuino
Piazza Navona | ナヴォーナ広場 | square | 41.8992,12.4731 | 00186 | Via del Governo Vecchio; Corso del Rinascimento
Vatican Museums | バチカン美術館 | museum | 41.9072,12.4546 | 00192 | Via Leone IV; Via Candia; Via Santamaura
St. Peter's Basilica | サン・ピエトロ大聖堂 | sight | 41.9022,12.4539 | 00193 | Borgo Pio; Via di Porta Cavalleggeri
Castel Sant'Angelo | サンタンジェロ城 | sight | 41.9031,12.4663 | 00193 | Via Crescenzio; Via Cola di Rienzo
Trastevere | トラステヴェレ | district | 41.8887,12.4697 | 00153 | Via della Lungaretta; Viale di Trastevere; Via del Moro
Campo de' Fiori | カンポ・デ・フィオーリ | square | 41.8956,12.4722 | 00186 | Via dei Giubbonari; Via dei Baullari
Piazza del Popolo | ポポロ広場 | square | 41.9107,12.4764 | 00187 | Via di Ripetta; Via del Corso
Villa Borghese | ボルゲーゼ公園 | park | 41.9142,12.4893 | 00197 |
Fiumicino Airport | フィウミチーノ空港 | airport | 41.8003,12.2389 | 00054 |`,
  },
  {
    slug: "barcelona",
    name: "Barcelona",
    nameJa: "バルセロナ",
    aliases: ["Barcelone", "Barcellona", "BCN"],
    state: null,
    country: "ES",
    timezone: "Europe/Madrid",
    currency: "EUR",
    prices: [390, 590, 10],
    locale: "es-ES",
    numberFirst: false,
    coordinates: [41.3874, 2.1686],
    places: `
Barcelona Sants | バルセロナ・サンツ駅 | station | 41.3791,2.1402 | 08014 | Carrer de Numància; Carrer de Sants; Carrer de Vallespir
Estació de França | フランサ駅 | station | 41.3843,2.1856 | 08003 | Carrer del Comerç; Passeig del Born
Estació del Nord | 北バスターミナル | bus | 41.3944,2.1830 | 08013 | Carrer d'Alí Bei; Carrer de Nàpols
Plaça de Catalunya | カタルーニャ広場 | square | 41.3870,2.1701 | 08002 | Carrer de Pelai; Ronda de Sant Pere; Carrer de Bergara
La Rambla | ランブラス通り | sight | 41.3809,2.1734 | 08002 | Carrer de Ferran; Carrer de l'Hospital; Carrer Nou de la Rambla
Sagrada Família | サグラダ・ファミリア | sight | 41.4036,2.1744 | 08013 | Carrer de Mallorca; Carrer de Sardenya; Avinguda de Gaudí
Park Güell | グエル公園 | park | 41.4145,2.1527 | 08024 | Carrer de Larrard; Travessera de Dalt
Casa Batlló | カサ・バトリョ | sight | 41.3917,2.1650 | 08007 | Carrer d'Aragó; Carrer del Consell de Cent
La Pedrera | カサ・ミラ | sight | 41.3954,2.1619 | 08008 | Carrer de Provença; Carrer de Pau Claris
Barcelona Cathedral | バルセロナ大聖堂 | sight | 41.3840,2.1762 | 08002 | Carrer del Bisbe; Via Laietana; Carrer dels Arcs
Barceloneta | バルセロネータ | district | 41.3797,2.1890 | 08003 | Carrer de Balboa; Carrer de la Maquinista
Plaça d'Espanya | スペイン広場 | square | 41.3750,2.1492 | 08015 | Gran Via de les Corts Catalanes; Carrer de Tarragona
El Born | ボルン地区 | district | 41.3850,2.1820 | 08003 | Carrer de la Princesa; Carrer de Montcada
Gràcia | グラシア地区 | district | 41.4030,2.1570 | 08012 | Carrer de Verdi; Carrer Gran de Gràcia
Camp Nou | カンプ・ノウ | stadium | 41.3809,2.1228 | 08028 | Travessera de les Corts; Avinguda de Madrid
Barcelona–El Prat Airport | バルセロナ空港 | airport | 41.2974,2.0833 | 08820 |`,
  },
  {
    slug: "warsaw",
    name: "Warsaw",
    nameJa: "ワルシャワ",
    aliases: ["Warszawa", "Warschau", "Varsovie", "Varsovia"],
    state: null,
    country: "PL",
    timezone: "Europe/Warsaw",
    currency: "PLN",
    prices: [1900, 2900, 100],
    locale: "pl-PL",
    numberFirst: false,
    coordinates: [52.2297, 21.0122],
    places: `
Warszawa Centralna | ワルシャワ中央駅 | station | 52.2287,21.0033 | 00-024 | ul. Emilii Plater; ul. Nowogrodzka; ul. Poznańska; ul. Chmielna
Warszawa Zachodnia | ワルシャワ西駅 | station | 52.2203,20.9650 | 02-305 | al. Jerozolimskie; ul. Białobrzeska
Warszawa Wschodnia | ワルシャワ東駅 | station | 52.2517,21.0525 | 03-410 | ul. Kijowska; ul. Targowa
Palace of Culture and Science | 文化科学宮殿 | sight | 52.2318,21.0060 | 00-110 | ul. Świętokrzyska; ul. Zgoda; ul. Widok
Old Town Market Square | 旧市街市場広場 | square | 52.2497,21.0122 | 00-272 | ul. Piwna; ul. Freta; ul. Długa
Royal Castle | ワルシャワ王宮 | sight | 52.2480,21.0143 | 00-277 | ul. Senatorska; ul. Podwale
Nowy Świat | 新世界通り | district | 52.2345,21.0188 | 00-029 | ul. Nowy Świat; ul. Foksal; ul. Ordynacka
POLIN Museum | ポーランド・ユダヤ人歴史博物館 | museum | 52.2495,20.9930 | 00-157 | ul. Anielewicza; ul. Zamenhofa
Copernicus Science Centre | コペルニクス科学センター | museum | 52.2412,21.0257 | 00-390 | ul. Dobra; ul. Browarna
Warsaw Uprising Museum | ワルシャワ蜂起博物館 | museum | 52.2323,20.9809 | 00-844 | ul. Grzybowska; ul. Prosta
Praga | プラガ地区 | district | 52.2530,21.0400 | 03-715 | ul. Ząbkowska; ul. Brzeska
Łazienki Park | ワジェンキ公園 | park | 52.2152,21.0356 | 00-460 |
Warsaw Chopin Airport | ワルシャワ・ショパン空港 | airport | 52.1657,20.9671 | 00-906 |`,
  },
  {
    slug: "lisbon",
    name: "Lisbon",
    nameJa: "リスボン",
    aliases: ["Lisboa", "Lissabon", "Lisbonne", "Lisbona", "Lizbona"],
    state: null,
    country: "PT",
    timezone: "Europe/Lisbon",
    currency: "EUR",
    prices: [350, 550, 10],
    locale: "pt-PT",
    numberFirst: false,
    coordinates: [38.7223, -9.1393],
    places: `
Rossio Station | ロシオ駅 | station | 38.7143,-9.1410 | 1200-045 | Rua 1.º de Dezembro; Calçada do Carmo; Rua do Ouro
Santa Apolónia Station | サンタ・アポローニア駅 | station | 38.7145,-9.1235 | 1100-105 | Rua do Museu de Artilharia; Rua dos Remédios
Oriente Station | オリエンテ駅 | station | 38.7678,-9.0990 | 1990-233 | Avenida Dom João II; Rua do Polo Norte
Cais do Sodré | カイス・ド・ソドレ駅 | station | 38.7068,-9.1443 | 1200-450 | Rua Nova do Carvalho; Rua do Alecrim; Rua de São Paulo
Praça do Comércio | コメルシオ広場 | square | 38.7085,-9.1364 | 1100-148 | Rua Augusta; Rua da Prata; Rua dos Fanqueiros
São Jorge Castle | サン・ジョルジェ城 | sight | 38.7139,-9.1335 | 1100-129 | Costa do Castelo; Rua da Madalena
Alfama | アルファマ | district | 38.7125,-9.1300 | 1100-585 | Rua de São Miguel; Rua das Escolas Gerais
Bairro Alto | バイロ・アルト | district | 38.7130,-9.1450 | 1200-109 | Rua da Atalaia; Rua da Rosa; Rua do Norte
Chiado | シアード | district | 38.7107,-9.1420 | 1200-094 | Rua Garrett; Rua do Loreto
Marquês de Pombal | ポンバル侯爵広場 | square | 38.7253,-9.1500 | 1250-160 | Avenida da Liberdade; Rua Braamcamp
Sete Rios Bus Terminal | セッテ・リオス・バスターミナル | bus | 38.7410,-9.1665 | 1500-423 | Rua Professor Lima Basto; Estrada da Luz
Jerónimos Monastery | ジェロニモス修道院 | sight | 38.6985,-9.2058 | 1400-206 | Rua de Belém; Rua Vieira Portuense
Belém Tower | ベレンの塔 | sight | 38.6916,-9.2160 | 1400-038 |
Eduardo VII Park | エドゥアルド7世公園 | park | 38.7290,-9.1530 | 1070-051 |
Lisbon Airport | リスボン空港 | airport | 38.7742,-9.1342 | 1700-111 |`,
  },
  {
    slug: "berlin",
    name: "Berlin",
    nameJa: "ベルリン",
    aliases: ["Berlino", "Berlín", "Berlim"],
    state: null,
    country: "DE",
    timezone: "Europe/Berlin",
    currency: "EUR",
    prices: [390, 590, 10],
    locale: "de-DE",
    numberFirst: false,
    coordinates: [52.52, 13.405],
    places: `
Berlin Hauptbahnhof | ベルリン中央駅 | station | 52.5251,13.3694 | 10557 | Invalidenstraße; Lehrter Straße; Heidestraße
Berlin Ostbahnhof | ベルリン東駅 | station | 52.5103,13.4348 | 10243 | Koppenstraße; Andreasstraße
Berlin Südkreuz | ベルリン・ズュートクロイツ駅 | station | 52.4755,13.3655 | 10829 | Naumannstraße; Sachsendamm
Alexanderplatz | アレクサンダー広場 | square | 52.5219,13.4132 | 10178 | Karl-Liebknecht-Straße; Memhardstraße; Alexanderstraße
Brandenburg Gate | ブランデンブルク門 | sight | 52.5163,13.3787 | 10117 | Dorotheenstraße; Behrenstraße; Wilhelmstraße
Checkpoint Charlie | チェックポイント・チャーリー | sight | 52.5075,13.3904 | 10969 | Friedrichstraße; Kochstraße; Zimmerstraße
Museum Island | 博物館島 | museum | 52.5190,13.3970 | 10178 | Oranienburger Straße; Burgstraße
Potsdamer Platz | ポツダム広場 | square | 52.5096,13.3759 | 10785 | Stresemannstraße; Köthener Straße
East Side Gallery | イーストサイドギャラリー | sight | 52.5060,13.4407 | 10243 | Warschauer Straße; Rüdersdorfer Straße
Zoologischer Garten Station | 動物園駅 | station | 52.5065,13.3315 | 10623 | Kantstraße; Joachimsthaler Straße; Hardenbergstraße
Hackescher Markt | ハッケシャー・マルクト | district | 52.5236,13.4023 | 10178 | Rosenthaler Straße; Große Präsidentenstraße
Friedrichstraße Station | フリードリヒ通り駅 | station | 52.5195,13.3878 | 10117 | Georgenstraße; Reinhardtstraße
Kreuzberg | クロイツベルク | district | 52.4990,13.4180 | 10999 | Oranienstraße; Adalbertstraße; Reichenberger Straße
Reichstag Building | 国会議事堂 | sight | 52.5186,13.3762 | 11011 |
Tiergarten | ティーアガルテン | park | 52.5145,13.3501 | 10785 |
Berlin Brandenburg Airport | ベルリン・ブランデンブルク空港 | airport | 52.3667,13.5033 | 12529 |`,
  },
  {
    slug: "seoul",
    name: "Seoul",
    nameJa: "ソウル",
    aliases: ["서울", "Séoul", "Seul", "Seúl"],
    state: null,
    country: "KR",
    timezone: "Asia/Seoul",
    currency: "KRW",
    prices: [500000, 900000, 50000],
    locale: "ko-KR",
    numberFirst: true,
    coordinates: [37.5665, 126.978],
    places: `
Seoul Station | ソウル駅 | station | 37.5547,126.9707 | 04320 | Hangang-daero; Tongil-ro; Huam-ro
Yongsan Station | 龍山駅 | station | 37.5299,126.9658 | 04377 | Hangang-daero 23-gil; Saechang-ro
Hongik University Station | 弘大入口駅 | station | 37.5565,126.9245 | 04050 | Yanghwa-ro; Hongik-ro; Wausan-ro; Eoulmadang-ro
Myeongdong | 明洞 | district | 37.5633,126.9850 | 04536 | Myeongdong-gil; Toegye-ro; Namdaemun-ro
Gyeongbokgung Palace | 景福宮 | sight | 37.5766,126.9750 | 03045 | Jahamun-ro; Sajik-ro
Bukchon Hanok Village | 北村韓屋村 | district | 37.5810,126.9851 | 03052 | Gyedong-gil; Bukchon-ro
Insadong | 仁寺洞 | district | 37.5740,126.9857 | 03145 | Insadong-gil; Yulgok-ro
Dongdaemun Design Plaza | 東大門デザインプラザ | sight | 37.5665,127.0092 | 04566 | Jangchungdan-ro; Eulji-ro
Namdaemun Market | 南大門市場 | market | 37.5592,126.9776 | 04529 | Namdaemunsijang-gil; Sejong-daero
Gangnam Station | 江南駅 | station | 37.4979,127.0276 | 06232 | Gangnam-daero; Teheran-ro; Seocho-daero
Itaewon | 梨泰院 | district | 37.5345,126.9940 | 04390 | Itaewon-ro; Usadan-ro
Seoul Express Bus Terminal | ソウル高速バスターミナル | bus | 37.5040,127.0049 | 06546 | Sinbanpo-ro; Sapyeong-daero
Lotte World Tower | ロッテワールドタワー | sight | 37.5126,127.1025 | 05551 | Olympic-ro; Songpa-daero
N Seoul Tower | Nソウルタワー | sight | 37.5512,126.9882 | 04340 |
Incheon International Airport | 仁川国際空港 | airport | 37.4602,126.4407 | 22382 |
Gimpo International Airport | 金浦国際空港 | airport | 37.5587,126.7945 | 07505 |`,
  },
  {
    slug: "sydney",
    name: "Sydney",
    nameJa: "シドニー",
    aliases: ["Sídney"],
    state: "NSW",
    country: "AU",
    timezone: "Australia/Sydney",
    currency: "AUD",
    prices: [790, 1290, 50],
    locale: "en-AU",
    numberFirst: true,
    coordinates: [-33.8688, 151.2093],
    places: `
Central Station | セントラル駅 | station | -33.8832,151.2070 | 2000 | Pitt Street; Elizabeth Street; Foveaux Street
Circular Quay | サーキュラー・キー | station | -33.8630,151.2108 | 2000 | Alfred Street; Loftus Street; Bridge Street
Town Hall Station | タウンホール駅 | station | -33.8736,151.2069 | 2000 | George Street; Bathurst Street; Park Street
The Rocks | ザ・ロックス | district | -33.8603,151.2080 | 2000 | Harrington Street; Argyle Street
Darling Harbour | ダーリング・ハーバー | district | -33.8735,151.2030 | 2000 | Sussex Street; Kent Street
Queen Victoria Building | クイーン・ビクトリア・ビルディング | sight | -33.8717,151.2067 | 2000 | York Street; Market Street
Kings Cross | キングス・クロス | district | -33.8746,151.2226 | 2011 | Darlinghurst Road; Macleay Street
Bondi Beach | ボンダイ・ビーチ | sight | -33.8900,151.2715 | 2026 | Hall Street; Curlewis Street; O'Brien Street
Newtown | ニュータウン | district | -33.8979,151.1795 | 2042 | King Street; Enmore Road
Sydney Opera House | シドニー・オペラハウス | sight | -33.8568,151.2153 | 2000 |
Royal Botanic Garden | 王立植物園 | park | -33.8642,151.2166 | 2000 |
Sydney Airport | シドニー空港 | airport | -33.9399,151.1753 | 2020 |`,
  },
  {
    slug: "prague",
    name: "Prague",
    nameJa: "プラハ",
    aliases: ["Praha", "Prag", "Praga", "Prága"],
    state: null,
    country: "CZ",
    timezone: "Europe/Prague",
    currency: "CZK",
    prices: [9900, 15900, 1000],
    locale: "cs-CZ",
    numberFirst: false,
    coordinates: [50.0875, 14.4213],
    places: `
Praha hlavní nádraží | プラハ中央駅 | station | 50.0830,14.4345 | 110 00 | Opletalova; Jeruzalémská; Růžová
Florenc Bus Station | フローレンツ・バスターミナル | bus | 50.0894,14.4400 | 186 00 | Křižíkova; Sokolovská; Na Florenci
Masarykovo nádraží | マサリク駅 | station | 50.0878,14.4330 | 110 00 | Havlíčkova; Hybernská
Old Town Square | 旧市街広場 | square | 50.0875,14.4213 | 110 00 | Dlouhá; Celetná; Karlova; Týnská
Wenceslas Square | ヴァーツラフ広場 | square | 50.0814,14.4275 | 110 00 | Vodičkova; Štěpánská; Jindřišská
Prague Castle | プラハ城 | sight | 50.0895,14.3985 | 118 00 | Nerudova; Úvoz
Malá Strana | マラー・ストラナ | district | 50.0875,14.4045 | 118 00 | Karmelitská; Tržiště; Mostecká
Dancing House | ダンシング・ハウス | sight | 50.0755,14.4151 | 120 00 | Resslova; Myslíkova
Žižkov | ジシュコフ | district | 50.0845,14.4520 | 130 00 | Seifertova; Husitská
Praha-Holešovice | ホレショヴィツェ駅 | station | 50.1100,14.4397 | 170 00 | Vrbenského; Dělnická
Charles Bridge | カレル橋 | sight | 50.0865,14.4114 | 110 00 |
Letná Park | レトナー公園 | park | 50.0960,14.4200 | 170 00 |
Václav Havel Airport Prague | ヴァーツラフ・ハヴェル・プラハ国際空港 | airport | 50.1008,14.2600 | 161 00 |`,
  },
];
