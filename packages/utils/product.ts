/** What the maker's apps sell. */
export enum Product {
  LuggageStorage = "Luggage Storage",
  PackageAcceptance = "Package Acceptance",
}
