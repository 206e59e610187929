import type { ComponentProps } from "react";
import { isPlainClick } from "./isPlainClick";
import { useRouter } from "./routerHooks";

export type LinkProps = ComponentProps<"a"> & {
  href: string;
  replace?: boolean;
  prefetch?: boolean;
  /** Whether the page that opens starts at its top. */
  scroll?: boolean;
};

export const Link = ({ href, replace, prefetch, scroll, onClick, ...anchor }: LinkProps) => {
  const router = useRouter();
  return (
    <a
      {...anchor}
      href={href}
      onClick={(event) => {
        onClick?.(event);
        if (!isPlainClick(event)) return;
        event.preventDefault();
        if (replace) router.replace(href, { scroll });
        else router.push(href, { scroll });
      }}
    />
  );
};
