import type { ComponentProps } from "react";
import { apiUrl } from "@/core/api/transport/apiUrl";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import type { InstallLink } from "./useInstallLinks";

type InstallLinkAnchorProps = Omit<ComponentProps<"a">, "href"> & { item: InstallLink };

/** Leads to something to install: to its page, or straight to the file. */
export const InstallLinkAnchor = ({ item: { href, directDownload }, ...anchor }: InstallLinkAnchorProps) =>
  directDownload ? <a {...anchor} href={apiUrl(href)} /> : <CrossHostLink {...anchor} href={href} />;
