import { Pressable, View } from "react-native";
import * as Clipboard from "expo-clipboard";
import { useQuery } from "@tanstack/react-query";

import { Button } from "@tarvik/rn-components/Button";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph2, Title6 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { SECRET_KEYS } from "@tarvik/storage/entries";
import { Persistency } from "@tarvik/storage/persistency";
import { tw } from "@tarvik/theme/tw";

import { Updates } from "../updates";

async function readEntries() {
  const keys = await Persistency.getAllKeys();
  return Promise.all(
    keys.map(async (key) => ({
      key,
      text: SECRET_KEYS.includes(key) ? "" : ((await Persistency.getItem(key)) ?? ""),
    })),
  );
}

async function clearStorage() {
  await Persistency.clear();
  await Updates.reloadApp();
}

export function LocalStorage() {
  const toast = useToast();
  // The entries are read once. Later changes don't show.
  const { data: entries = [] } = useQuery({
    queryKey: ["DeveloperScreen", "LocalStorage"],
    queryFn: readEntries,
    gcTime: 0,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });

  const copy = async (text: string) => {
    if (!text) return;
    try {
      await Clipboard.setStringAsync(text);
      toast.success("Copied to clipboard");
    } catch {
      toast.error("Failed to copy to clipboard");
    }
  };

  return (
    <>
      <Title6>Locale storage</Title6>
      <View style={tw`rounded-lg bg-neutral-100 px-3 py-1`}>
        {entries.map(({ key, text }) => (
          <Pressable
            key={key}
            accessibilityRole="button"
            onPress={() => copy(text)}
            style={tw`min-h-11 justify-center py-1`}
          >
            <Paragraph2 numberOfLines={8} style={tw`text-black`}>
              <Text style={tw`font-bold`}>{key}</Text> {SECRET_KEYS.includes(key) ? "•••••" : text}
            </Paragraph2>
          </Pressable>
        ))}
      </View>
      <Button color="red" onPress={clearStorage}>
        Clear local storage
      </Button>
    </>
  );
}
