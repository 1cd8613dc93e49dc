export type SettingValue = boolean | string | number;

/** The person for whom the remote-configuration service evaluates a setting. */
export interface SettingUser {
  identifier: string;
  email?: string;
  country?: string;
  custom?: Record<string, string>;
}

/** What the app needs of the remote-configuration service. */
export interface RemoteSettings {
  /** Null when the service has no value. */
  getValue: (setting: string, user: SettingUser) => Promise<SettingValue | null>;
  getAllValues: (user: SettingUser) => Promise<Record<string, SettingValue>>;
}

export interface Variant {
  value?: string;
  payload?: unknown;
}

export interface ExperimentUser {
  device_id: string;
  user_id?: string;
  user_properties: Record<string, string>;
}

export interface Exposure {
  flag_key: string;
  variant?: string;
  experiment_key?: string;
}

export interface ExperimentSettings {
  sdkKey: string;
  /** The variants in browsers, and on phones without a key. */
  variants?: Record<string, string>;
  serverUrl?: string;
  flagsServerUrl?: string;
}

/** What the app needs of the experiment service. */
export interface Experiments {
  /** Settles when the variants that the last run has stored can be read. */
  restored: Promise<unknown>;
  /** Like `updateUser`, loads the user's variants. The promise settles when they are there. */
  start: (user: ExperimentUser) => Promise<void>;
  updateUser: (user: ExperimentUser) => Promise<void>;
  getVariant: (key: string, fallback: Variant) => Variant;
  getAllVariants: () => Record<string, Variant>;
}

export type CreateExperiments = (
  settings: ExperimentSettings,
  onExposure: (exposure: Exposure) => void,
) => Experiments;
