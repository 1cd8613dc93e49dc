// Only the web build can show something before the app has loaded.
export {};
