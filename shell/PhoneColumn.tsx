export { DeviceContext as PhoneColumn } from "@tarvik/theme/DeviceContext";
