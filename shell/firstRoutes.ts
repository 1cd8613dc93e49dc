// Only browsers load the code of each route separately.
export {};
