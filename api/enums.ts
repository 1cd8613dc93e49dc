export * from "./generated/enums";
