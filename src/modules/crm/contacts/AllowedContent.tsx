import { type PropsWithChildren, type ReactNode, useState } from "react";
import { HideableContent } from "@/ui/modal/HideableContent";

type AllowedContentProps = PropsWithChildren<{ isAllowed: boolean; refusal: ReactNode }>;

/** A form for those whose role allows it. Once shown it stays mounted: a role changed by mistake must not empty it. */
export const AllowedContent = ({ isAllowed, refusal, children }: AllowedContentProps) => {
  const [wasAllowed, setWasAllowed] = useState(isAllowed);
  if (isAllowed && !wasAllowed) setWasAllowed(true);
  return (
    <>
      {!isAllowed && refusal}
      {wasAllowed && <HideableContent hidden={!isAllowed}>{children}</HideableContent>}
    </>
  );
};
