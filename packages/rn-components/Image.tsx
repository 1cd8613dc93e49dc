export { Image, type ImageProps, type ImageSource } from "expo-image";
