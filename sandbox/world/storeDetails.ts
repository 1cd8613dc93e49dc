import { createDice } from "./dice";
import type { ProductType, Store, StoreHit, StoreReview } from "./types";

const DAY = 86_400_000;
/** The most reviews that a store shows. Most ratings have no text. */
const MOST_REVIEWS = 40;

/** Makes the schema's `StorageSpot`. */
export function toStorageSpot(hit: StoreHit, language?: string | null) {
  return {
    ...hit.store,
    nickname: language === "ja" ? hit.store.nicknameJa : hit.store.nickname,
    distance: hit.distance,
    displayStatus: hit.displayStatus,
  };
}

const sizes: [ProductType, string][] = [
  ["LOCKER_SMALL", "S"],
  ["LOCKER_MEDIUM", "M"],
  ["LOCKER_LARGE", "L"],
  ["LOCKER_EXTRALARGE", "XL"],
];

/** Counts the free compartments of each size. Sizes without a free one are left out. */
export function lockerAvailability(
  store: Store,
  booked: Partial<Record<ProductType, number>> = {},
): { size: string; count: number }[] {
  return sizes
    .map(([type, size]) => ({
      size,
      count: (store.compartments[type] ?? 0) - (booked[type] ?? 0),
    }))
    .filter(({ count }) => count > 0);
}

const guests =
  "Amelia Hart,Jonas Weber,Camille Roux,Hiro Tanaka,Sofia Conti,Mateo Ruiz,Zofia Nowak,Inês Costa,Minjun Park,Eliška Dvořák,Noah Bennett,Freya Lind,Omar Haddad,Priya Nair,Lucas Meyer,Chloé Petit,Grace Kim,Tom Ashby,Marta Vidal,Leo Fontana,Anna Schmidt,Ravi Shah,Nina Kowalska,Ella Byrne".split(
    ",",
  );

/** The texts of reviews, by stars. If a text isn't English, its translation follows after "=". */
const feedbacks: Record<number, string[]> = {
  5: [
    "Dropped two suitcases at eleven, picked them up at six. Took less than a minute each time.",
    "Lovely people. They even kept my daughter's kite safe.",
    "Three minutes from the platform and open when we needed it. Would use again.",
    "Super freundlich und unkompliziert, die Koffer waren sicher verstaut.=Very friendly and easy, the suitcases were safely stowed.",
    "Accueil très sympathique, juste à côté de la gare.=Very kind welcome, right beside the station.",
    "Perfecto para nuestro último día, sin cargar con las maletas.=Perfect for our last day, without dragging the suitcases along.",
    "The bags got a numbered seal in front of us. Felt safe all day.",
    "駅から近くて、とても便利でした。=Close to the station and very convenient.",
    "Our flight was late in the evening, so this saved the day.",
  ],
  4: [
    "Easy to find with the directions. A short queue around noon.",
    "Good price for the area. The entrance is a bit narrow for large cases.",
    "Wszystko w porządku, chwila czekania przy odbiorze.=All fine, a short wait at pick-up.",
    "Comodo e veloce, ma il locale è piccolo.=Handy and quick, but the place is small.",
    "Friendly staff, though it took them a moment to find the booking.",
  ],
  3: [
    "Did the job. We had to wait ten minutes because the owner was alone.",
    "Fine, but farther from the sight than it looked on the map.",
  ],
  2: ["They opened a quarter of an hour late and we nearly missed our tour."],
  1: ["The shutters were down when we came. Support moved us to another store."],
};

/** Returns the reviews of a store, newest first. */
export function reviewsOf(store: Store, now: Date): StoreReview[] {
  const dice = createDice(`reviews ${store.id}`);
  const average = store.rating ?? 5;
  let age = dice.between(1, 4);

  return Array.from({ length: Math.min(store.reviewCount, MOST_REVIEWS) }, (_, index) => {
    const slip = dice.pickWeighted([
      [12, 0],
      [2, 1],
      [1, 2],
    ]);
    const rating = Math.max(1, Math.floor(average + dice.roll()) - slip);
    const [firstName = "", lastName = ""] = dice.pick(guests).split(" ");
    const text = dice.chance(0.75) ? dice.pick(feedbacks[rating] ?? []) : null;
    const [feedback, translation] = text?.split("=") ?? [];
    // Use whole days and a fixed hour, so that the reviews don't change while somebody reads them.
    const day = Math.floor(now.getTime() / DAY) - age;
    age += dice.between(1, 12);
    return {
      id: `review-${store.id}-${index + 1}`,
      rating,
      feedback: feedback ?? null,
      translatedFeedback: translation ?? null,
      completedAt: new Date(day * DAY + dice.between(8 * 60, 21 * 60) * 60_000).toISOString(),
      user: {
        firstName,
        lastName: `${lastName.charAt(0)}.`,
        profilePictureUrl: null,
      },
      relevance: (feedback?.length ?? 0) / 100 + rating,
    };
  });
}
