/** A phone has no arrow keys that an app would have to move the focus for. */
export {};
