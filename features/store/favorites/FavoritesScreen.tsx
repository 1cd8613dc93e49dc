import { FlatList, View } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { useFavoriteStores } from "@/features/customer";
import { usePlaceSearch } from "@/features/places";
import { useStayParams } from "@/features/stay";
import { TabPage } from "@/features/tab-bar";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { Button } from "@tarvik/rn-components/Button";
import { EmptyFavoritesIllustration } from "@tarvik/rn-components/illustrations/EmptyFavoritesIllustration";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { State } from "@tarvik/rn-components/State";
import { Title6 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { StoreCard, StoreCardSkeleton } from "../cards/StoreCard";
import { useFavoriteSpots } from "./useFavoriteSpots";

/** The stores that people have marked as favourites. */
export function FavoritesScreen() {
  const { t } = useTranslation();
  const ids = useFavoriteStores.useStores();
  const { stores, loading } = useFavoriteSpots(usePlaceSearch.useSearch().coordinates);
  const { hasFailed, retry } = useFailedQuery("GetFavoriteStores");

  return (
    <TabPage
      title={t("screen.favorites.titleV2")}
      crumbs={[
        t("screen.favorites.search"),
        t("screen.favorites.menu"),
        t("screen.favorites.titleV2"),
      ]}
    >
      <FlatList
        contentContainerStyle={tw`w-full max-w-[512px] grow gap-6 self-center p-5`}
        data={stores}
        keyExtractor={({ id }) => id}
        ListEmptyComponent={
          ids.length > 0 && hasFailed ? (
            <LoadFailed onRetry={() => void retry()} style={tw`grow justify-center`} />
          ) : ids.length > 0 && loading ? (
            <FavoritesSkeleton />
          ) : (
            <NoFavorites />
          )
        }
        renderItem={({ item }) => <FavoriteStore store={item} />}
        showsVerticalScrollIndicator={false}
        style={tw`bg-neutral-50`}
      />
    </TabPage>
  );
}

function FavoriteStore({ store }: { store: ParsedStorageSpot }) {
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();
  const { id, city } = store;
  return (
    <View style={tw`gap-2`}>
      <Title6 level={2} style={tw`text-left text-black`}>
        {[city?.name, city?.country].filter(Boolean).join(", ")}
      </Title6>
      <StoreCard
        isStatusOfNow
        // Pass the stay on: the store's page fills the basket from its route, and would start with
        // an empty one.
        onPress={() =>
          navigation.navigate(AppRoute.Location, { ...getStayParams(), locationId: id })
        }
        onRemove={() => useFavoriteStores.getState().removeStore(id)}
        store={store}
      />
    </View>
  );
}

function NoFavorites() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  return (
    <View style={tw`grow items-center justify-center`}>
      <State
        illustration={<EmptyFavoritesIllustration />}
        text={t("screen.favorites.empty.description")}
        title={t("screen.favorites.empty.title")}
      />
      <Button
        onPress={() => navigation.switchTo(AppRoute.Search)}
        viewStyle={tw`mt-6 w-full max-w-[300px]`}
      >
        {t("screen.favorites.empty.button")}
      </Button>
    </View>
  );
}

function FavoritesSkeleton() {
  return (
    <View style={tw`gap-2`}>
      <Skeleton style={tw`h-5 w-40 bg-neutral-200`} />
      <StoreCardSkeleton />
    </View>
  );
}
