import { useEffect } from "react";

import type { HeadProps } from "./types";

/** Sets the page's title, language and meta tags. React moves the tags into the document's head. */
export function Head({
  title,
  description,
  url,
  imageURL,
  language,
  iosAppId,
  androidAppId,
  fbAppId,
  twitterAccount,
  appName,
  children,
}: HeadProps) {
  useEffect(() => {
    // The HTML file already has a title, and browsers ignore a second one.
    if (title) document.title = title;
  }, [title]);
  useEffect(() => {
    // The HTML file also has a description already.
    const own = document.querySelector('meta[name="description"]');
    if (description) own?.setAttribute("content", description);
  }, [description]);
  useEffect(() => {
    if (language) document.documentElement.lang = language;
  }, [language]);

  const tags: [kind: "name" | "property", name: string, content: string | undefined][] = [
    ["property", "og:type", "website"],
    ["property", "og:title", title],
    ["property", "og:description", description],
    ["property", "og:url", url],
    ["property", "og:image", imageURL],
    ["property", "og:site_name", appName],
    ["property", "fb:app_id", fbAppId],
    ["name", "twitter:card", "summary_large_image"],
    ["name", "twitter:site", twitterAccount],
    ["name", "apple-itunes-app", iosAppId && `app-id=${iosAppId}`],
    ["name", "google-play-app", androidAppId && `app-id=${androidAppId}`],
  ];
  return (
    <>
      {tags.map(
        ([kind, name, content]) =>
          content && <meta key={name} {...{ [kind]: name }} content={content} />,
      )}
      {children}
    </>
  );
}
