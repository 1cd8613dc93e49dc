import type { ReactNode } from "react";

export interface HeadProps {
  title?: string;
  description?: string;
  url?: string;
  imageURL?: string;
  language?: string;
  iosAppId?: string;
  androidAppId?: string;
  fbAppId?: string;
  twitterAccount?: string;
  appName?: string;
  children?: ReactNode;
}
