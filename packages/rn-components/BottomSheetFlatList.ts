export { BottomSheetFlatList } from "@gorhom/bottom-sheet";
