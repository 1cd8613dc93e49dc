import type { EventProperties } from "@tarvik/analytics/types";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Input } from "@tarvik/rn-components/Input";
import { PlaceList } from "@tarvik/rn-components/PlaceList";
import { Spinner } from "@tarvik/rn-components/Spinner";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import Search from "lucide-react-native/icons/search";
import { useEffect, useRef, useState } from "react";
import { Keyboard, Pressable, View } from "react-native";

import { getPlaceSearch, PlaceNotFoundError } from "./placeSearch";
import type { PlacePrediction } from "./types";

interface Props {
  /** Runs once a place was searched. */
  onSearch?: () => void;
  searchAnalyticsData?: EventProperties;
  autoFocus?: boolean;
}

const TYPING_PAUSE = 300;
const SHOWN = 4;
/** A tap on a place takes the focus first, so the list stays for a moment. */
const LEAVING = 1000;

/** The place field of the wide header, with suggestions for what is typed. */
export function PlaceAutocomplete({ onSearch, searchAnalyticsData, autoFocus }: Props) {
  const { t } = useTranslation("rn-app");
  const [text, setText] = useState(() => getPlaceSearch().search.query);
  const [typed, setTyped] = useState("");
  const [predictions, setPredictions] = useState<PlacePrediction[]>([]);
  const [isBusy, setIsBusy] = useState(false);
  const [problem, setProblem] = useState<string>();
  const leaving = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => () => clearTimeout(leaving.current), []);

  useEffect(() => {
    if (!typed) return;
    let isCurrent = true;
    const pause = setTimeout(async () => {
      const found = await getPlaceSearch()
        .getPlacesPrediction(typed)
        .catch(() => undefined);
      if (!isCurrent || !found) return;
      setPredictions(found.slice(0, SHOWN));
      setProblem(found.length > 0 ? undefined : t("cmp.placeAutocomplete.notFound"));
    }, TYPING_PAUSE);
    return () => {
      isCurrent = false;
      clearTimeout(pause);
    };
  }, [typed, t]);

  function closeList() {
    setTyped("");
    setPredictions([]);
  }

  function select(prediction: PlacePrediction) {
    setText(prediction.title);
    return getPlaceSearch().selectRecommendation(prediction, searchAnalyticsData);
  }

  /** Answers whether the place is known. */
  async function searchTyped() {
    const places = getPlaceSearch();
    const [first] = await places.getPlacesPrediction(text);
    if (first) return select(first);
    await places.searchByAddress(text, { analyticsData: searchAnalyticsData });
    return true;
  }

  async function run(search: () => Promise<boolean>) {
    setIsBusy(true);
    setProblem(undefined);
    closeList();
    try {
      if (!(await search())) throw new PlaceNotFoundError(text);
      Keyboard.dismiss();
      onSearch?.();
    } catch (error) {
      const isUnknown = error instanceof PlaceNotFoundError;
      setProblem(
        t(isUnknown ? "cmp.placeAutocomplete.notFound" : "hooks.getRegistrationError.unknown"),
      );
    } finally {
      setIsBusy(false);
    }
  }

  const submit = () => {
    if (text.trim() && !isBusy) void run(searchTyped);
  };

  return (
    <View style={tw`z-10 w-full max-w-[350px]`}>
      <Input
        testID="search-bar"
        autoFocus={autoFocus}
        accessibilityLabel={t("cmp.placeAutocomplete.placeholder")}
        placeholder={t("cmp.placeAutocomplete.placeholder")}
        returnKeyType="search"
        autoCorrect={false}
        value={text}
        inputStyle={tw`pr-12`}
        onFocus={() => {
          clearTimeout(leaving.current);
          setText("");
          setProblem(undefined);
        }}
        onBlur={() => {
          leaving.current = setTimeout(closeList, LEAVING);
        }}
        onChangeText={(value) => {
          setText(value);
          setTyped(value.trim());
          if (value.trim()) return;
          setPredictions([]);
          setProblem(undefined);
        }}
        onSubmitEditing={submit}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t("cmp.placeAutocomplete.placeholder")}
        disabled={isBusy}
        onPress={submit}
        style={tw`absolute right-0 top-0 h-12 w-12 items-center justify-center`}
      >
        {isBusy ? <Spinner /> : <Search style={tw`h-5 w-5 text-black`} />}
      </Pressable>
      {problem ? (
        <Paragraph2 role="alert" style={tw`mt-1 text-red-700`}>
          {problem}
        </Paragraph2>
      ) : null}
      {predictions.length > 0 && (
        <View
          style={tw`absolute left-0 right-0 top-[58px] overflow-hidden rounded-lg bg-white shadow-lg`}
        >
          <PlaceList
            data={predictions.map((prediction) => ({
              ...prediction,
              onPress: () => void run(() => select(prediction)),
            }))}
            itemStyle={tw`px-4`}
          />
        </View>
      )}
    </View>
  );
}
