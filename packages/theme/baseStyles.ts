// Only browsers need page-wide styles.
export {};
