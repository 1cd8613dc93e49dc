// Only browsers load a route's code when it opens.
export {};
