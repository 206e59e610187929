import type { ComponentProps } from "react";
import { isPlainClick } from "@/core/navigation/isPlainClick";
import { allowsMotion } from "@/ui/page/status/statusScreenMotion";

export const applicationsId = "applications";

/** Scrolls to the list of applications without changing the URL, which would remount the page. */
export const ApplicationsLink = (link: Omit<ComponentProps<"a">, "href" | "onClick">) => (
  <a
    {...link}
    href={`#${applicationsId}`}
    onClick={(event) => {
      if (!isPlainClick(event)) return;
      event.preventDefault();
      const behavior = allowsMotion() ? "smooth" : "auto";
      document.getElementById(applicationsId)?.scrollIntoView({ behavior });
    }}
  />
);
