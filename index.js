import "expo-router/entry";
import "./shell/firstRoutes";
