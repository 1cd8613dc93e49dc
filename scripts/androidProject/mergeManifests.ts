/** An XML element as Expo's parser returns it: attributes under "$", children by their tags. */
export type Element = { $?: Record<string, string> } & { [tag: string]: Element[] | undefined };

export interface Manifest {
  /** The app or library that it belongs to, for messages. */
  source: string;
  root: Element;
}

export interface Merged {
  application: Element;
  /** Maps each permission's name to its attributes. */
  permissions: Map<string, Record<string, string>>;
  /** Activities, providers and the like. */
  components: { tag: string; source: string; element: Element }[];
  hardware: { name: string; isRequired: boolean; source: string }[];
  conflicts: string[];
}

const listed = (element: Element, instruction: string) =>
  (element.$?.[`tools:${instruction}`] ?? "").split(/\s*,\s*/);
const isRemoved = (element: Element) => element.$?.["tools:node"] === "remove";
const nameOf = (element: Element) => element.$?.["android:name"] ?? "";

/** Adds the attributes of a library's element to the app's own element, as the build does. */
function mergeAttributes(own: Element, library: Element, source: string, conflicts: string[]) {
  const attributes = (own.$ ??= {});
  for (const [name, value] of Object.entries(library.$ ?? {})) {
    if (!name.startsWith("android:") || listed(own, "remove").includes(name)) continue;
    const current = attributes[name];
    if (current === undefined) attributes[name] = value;
    else if (current !== value && !listed(own, "replace").includes(name)) {
      conflicts.push(`${name} is "${current}", but ${source} says "${value}"`);
    }
  }
}

/**
 * Merges the manifests of the app and its libraries as Gradle does, but only the permissions, the
 * hardware and the application.
 */
export function mergeManifests([app, ...libraries]: [Manifest, ...Manifest[]]): Merged {
  const conflicts: string[] = [];
  const application = structuredClone(app.root.application?.[0] ?? {}) as Element;
  const permissions = new Map<string, Element>();
  const components = new Map<string, Merged["components"][number]>();

  for (const { source, root } of [app, ...libraries]) {
    for (const permission of root["uses-permission"] ?? []) {
      const own = permissions.get(nameOf(permission));
      if (own) mergeAttributes(own, permission, source, conflicts);
      else permissions.set(nameOf(permission), structuredClone(permission));
    }
    const [given = {}] = root.application ?? [];
    if (source !== app.source) mergeAttributes(application, given as Element, source, conflicts);
    for (const [tag, elements] of Object.entries(given)) {
      if (!Array.isArray(elements)) continue;
      for (const element of elements) {
        // A name that begins with a dot is relative to the package of its own manifest.
        const key = `${tag} ${nameOf(element).replace(/^\./, `${source}.`)}`;
        const own = components.get(key);
        if (own) mergeAttributes(own.element, element, source, conflicts);
        else components.set(key, { tag, source, element: structuredClone(element) });
      }
    }
  }

  return {
    application,
    conflicts,
    permissions: new Map(
      [...permissions].flatMap(([name, element]) =>
        isRemoved(element) ? [] : [[name, element.$ ?? {}]],
      ),
    ),
    components: [...components.values()].filter(({ element }) => !isRemoved(element)),
    hardware: [app, ...libraries].flatMap(({ source, root }) =>
      (root["uses-feature"] ?? []).map((element) => ({
        name: nameOf(element),
        isRequired: element.$?.["android:required"] !== "false",
        source,
      })),
    ),
  };
}
