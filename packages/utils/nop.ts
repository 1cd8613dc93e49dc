export function nop() {}

export async function nopAsync() {}
