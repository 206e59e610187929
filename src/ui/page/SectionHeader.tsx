import type { MouseEvent, ReactNode } from "react";
import { keepSignsWithWords } from "@/core/values/keepSignsWithWords";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { describeActions } from "../buttons/describeActions";
import { SliderSwitch } from "../inputs/SliderSwitch";
import { isAllowed, type Requirements } from "./guards/isAllowed";

type SectionHeaderProps = Omit<Requirements, "href"> & {
  titre: ReactNode;
  /** A line under the title; may be empty. */
  infos: string;
  /** "card" puts the header and its content in a card. */
  mode?: "standard" | "card";
  /** The page’s title says as much: on a phone the texts are left to screen readers, and the list moves up. */
  repeatsPageTitle?: boolean;
  action?: ReactNode;
  actionPosition?: "apres" | "avant";
  /** Called by a press anywhere in the header. */
  onActivate?: (event: MouseEvent) => void;
  switchOption?: { id: string; checked: boolean | undefined; disabled?: boolean; onChange: (on: boolean) => void };
  accessHref?: string;
  children?: ReactNode;
};

/** A section's header and its content; renders nothing without the required rights. */
export const SectionHeader = ({
  titre,
  infos,
  mode = "standard",
  repeatsPageTitle = false,
  action,
  actionPosition = "apres",
  onActivate,
  switchOption,
  accessHref,
  children,
  ...requirements
}: SectionHeaderProps) => {
  const access = useAccessControl();
  if (!isAllowed({ ...requirements, href: accessHref }, access)) return null;

  const activate = (event: MouseEvent) => {
    // React also bubbles clicks from the portal of a dialog that the action opened.
    if (event.target instanceof Node && event.currentTarget.contains(event.target)) onActivate?.(event);
  };

  const content = (
    <>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the button in the title lets the keyboard in */}
      <header
        ref={(element) => describeActions(element)}
        onClick={activate}
        className={`header-section flex flex-wrap items-center justify-between gap-x-3 gap-y-2 ${onActivate ? "cursor-pointer" : ""} ${repeatsPageTitle && !action ? "max-sm:contents" : ""}`}
      >
        <div className={`flex min-w-0 flex-1 basis-60 items-center gap-3 ${repeatsPageTitle ? "max-sm:sr-only" : ""}`}>
          {actionPosition === "avant" && action}
          <div className="min-w-0">
            <h2 data-record-name className="wrap-anywhere font-semibold text-lg">
              {onActivate ? <button type="button">{titre}</button> : titre}
            </h2>
            {infos && (
              <p className="wrap-anywhere text-muted max-sm:text-sm max-sm:leading-4.5">{keepSignsWithWords(infos)}</p>
            )}
          </div>
        </div>
        <div className="flex items-center gap-3 empty:hidden">
          {switchOption && (
            <>
              <label htmlFor={switchOption.id} className="sr-only">
                {titre}
              </label>
              <SliderSwitch {...switchOption} label="" />
            </>
          )}
          {actionPosition === "apres" && action}
        </div>
      </header>
      {children}
    </>
  );
  return mode === "card" ? <article className="card grid content-start gap-4">{content}</article> : content;
};
