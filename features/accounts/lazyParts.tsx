import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

export const Login = lazyPart(async () => (await import("./LoginScreen")).Login, <ScreenLoader />);
