/*
 * Turns a table of yearly rules into dated holidays for one country and period. `holidaysBetween`
 * works out each rule for each year the period touches, then drops the dates outside it and sorts
 * the rest. Dates are ISO texts with the year first, so comparing them as texts puts them in order
 * of time. A country without an entry in the table gives an empty list.
 */
import type { Holiday } from "./types";

/**
 * Each key is a date ("01-31"), a number of days after Easter Sunday ("easter+1"), or a certain
 * weekday of a month ("11-4-thu" is the fourth Thursday in November).
 */
const holidaysOf: Record<string, Record<string, string>> = {
  GB: {
    "01-01": "New Year's Day",
    "easter-2": "Good Friday",
    "easter+1": "Easter Monday",
    "05-1-mon": "Early May Bank Holiday",
    "12-25": "Christmas Day",
    "12-26": "Boxing Day",
  },
  FR: {
    "01-01": "Jour de l'An",
    "easter+1": "Lundi de Pâques",
    "05-01": "Fête du Travail",
    "07-14": "Fête nationale",
    "08-15": "Assomption",
    "11-11": "Armistice",
    "12-25": "Noël",
  },
  US: {
    "01-01": "New Year's Day",
    "07-04": "Independence Day",
    "09-1-mon": "Labor Day",
    "11-4-thu": "Thanksgiving Day",
    "12-25": "Christmas Day",
  },
  JP: {
    "01-01": "New Year's Day",
    "05-03": "Constitution Memorial Day",
    "05-05": "Children's Day",
    "08-11": "Mountain Day",
    "11-03": "Culture Day",
  },
  IT: {
    "01-01": "Capodanno",
    "easter+1": "Lunedì dell'Angelo",
    "04-25": "Festa della Liberazione",
    "06-02": "Festa della Repubblica",
    "08-15": "Ferragosto",
    "12-25": "Natale",
  },
  ES: {
    "01-01": "Año Nuevo",
    "01-06": "Epifanía del Señor",
    "easter-2": "Viernes Santo",
    "09-11": "Diada de Catalunya",
    "10-12": "Fiesta Nacional",
    "12-25": "Navidad",
  },
  PL: {
    "01-01": "Nowy Rok",
    "easter+1": "Poniedziałek Wielkanocny",
    "05-03": "Święto Konstytucji 3 Maja",
    "11-01": "Wszystkich Świętych",
    "11-11": "Święto Niepodległości",
    "12-25": "Boże Narodzenie",
  },
  PT: {
    "01-01": "Ano Novo",
    "04-25": "Dia da Liberdade",
    "06-10": "Dia de Portugal",
    "10-05": "Implantação da República",
    "12-25": "Natal",
  },
  DE: {
    "01-01": "Neujahr",
    "easter+1": "Ostermontag",
    "05-01": "Tag der Arbeit",
    "10-03": "Tag der Deutschen Einheit",
    "12-25": "1. Weihnachtstag",
    "12-26": "2. Weihnachtstag",
  },
  KR: {
    "01-01": "New Year's Day",
    "03-01": "Independence Movement Day",
    "05-05": "Children's Day",
    "08-15": "Liberation Day",
    "10-09": "Hangeul Day",
    "12-25": "Christmas Day",
  },
  AU: {
    "01-01": "New Year's Day",
    "01-26": "Australia Day",
    "easter-2": "Good Friday",
    "04-25": "Anzac Day",
    "12-25": "Christmas Day",
    "12-26": "Boxing Day",
  },
  CZ: {
    "01-01": "Nový rok",
    "easter+1": "Velikonoční pondělí",
    "07-05": "Den Cyrila a Metoděje",
    "10-28": "Den vzniku Československa",
    "12-24": "Štědrý den",
  },
};

/**
 * In the order of `getUTCDay()`, where Sunday is 0, because `dateOf` calculates with these
 * positions.
 */
const weekdays = ["sun", "mon", "tue", "wed", "thu", "fri", "sat"];

/**
 * `month` counts from 1. Days past the end of a month roll into the next, so March 32 becomes
 * April 1, which `easter` relies on. UTC at both ends keeps the local time zone from moving the
 * day.
 */
const isoDate = (year: number, month: number, day: number) =>
  new Date(Date.UTC(year, month - 1, day)).toISOString().slice(0, 10);

/** Returns the date of Easter Sunday, moved by `shift` days. */
function easter(year: number, shift: number): string {
  const golden = year % 19;
  const century = Math.floor(year / 100);
  const skipped = century - Math.floor(century / 4) - Math.floor((8 * century + 13) / 25);
  const epact = (skipped + 19 * golden + 15) % 30;
  // Days from March 21 to the Easter full moon. For 2027, `golden` is 13 and `epact` is 1, so
  // `moon` is 1. `weekday` is then 1, a Monday, and the Sunday after it is March 28 + 1 - 1 = 28.
  const moon =
    epact -
    Math.floor(epact / 28) * (1 - Math.floor(29 / (epact + 1)) * Math.floor((21 - golden) / 11));
  const weekday = (year + Math.floor(year / 4) + moon + 2 - century + Math.floor(century / 4)) % 7;
  return isoDate(year, 3, 28 + moon - weekday + shift);
}

function dateOf(rule: string, year: number): string {
  if (rule.startsWith("easter")) return easter(year, Number(rule.slice(6)));
  // The weekday in "11-4-thu" turns into NaN here, but only the first two parts are used.
  const [month = 1, day = 1] = rule.split("-").map(Number);
  const weekday = weekdays.indexOf(rule.slice(5));
  if (weekday < 0) return isoDate(year, month, day);
  const firstWeekday = new Date(Date.UTC(year, month - 1, 1)).getUTCDay();
  // November 2027 starts on a Monday (1), so for "11-4-thu" the first Thursday is 1 + 3 = 4, and
  // the fourth is 4 + 21 = 25.
  return isoDate(year, month, 1 + ((weekday - firstWeekday + 7) % 7) + (day - 1) * 7);
}

/** Returns the country's holidays between two dates such as "2027-03-01", both included. */
export function holidaysBetween(country: string, from: string, to: string): Holiday[] {
  // A period across New Year needs the rules worked out for both years.
  const years = [];
  for (let year = Number(from.slice(0, 4)); year <= Number(to.slice(0, 4)); year++)
    years.push(year);
  return years
    .flatMap((year) =>
      Object.entries(holidaysOf[country] ?? {}).map(([rule, name]) => ({
        id: `${country.toLowerCase()}-${year}-${rule}`,
        name,
        date: dateOf(rule, year),
      })),
    )
    .filter(({ date }) => from <= date && date <= to)
    .sort((one, other) => (one.date < other.date ? -1 : 1));
}
