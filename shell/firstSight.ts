// Only a page shows something before the app.
export {};
