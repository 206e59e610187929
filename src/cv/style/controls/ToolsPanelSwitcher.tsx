import type { LucideIcon } from "lucide-react";
import { type PropsWithChildren, type ReactNode, useRef } from "react";

export type ToolsPanel<Key extends string> = { key: Key; label: string; description: string; icon: LucideIcon };

type ToolsPanelSwitcherProps<Key extends string> = PropsWithChildren<{
  panels: readonly ToolsPanel<Key>[];
  activePanel: Key;
  onSelect: (key: Key) => void;
  leadingContent?: ReactNode;
}>;

/** The frame of the tools beside a preview: one button a panel, then the open panel. */
export const ToolsPanelSwitcher = <Key extends string>({
  panels,
  activePanel,
  onSelect,
  leadingContent,
  children,
}: ToolsPanelSwitcherProps<Key>) => {
  const tabs = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const select = (key: Key) => {
    onSelect(key);
    if (!tabs.current || !content.current) return;
    // A panel opens at its start, also when the previous one was scrolled under the buttons.
    const isScrolled = content.current.getBoundingClientRect().top < tabs.current.getBoundingClientRect().bottom;
    content.current.scrollIntoView({ block: isScrolled ? "start" : "nearest" });
  };
  return (
    <div className="flex min-w-0 flex-col gap-3">
      {leadingContent}
      {/* On a desk it also sticks to the bottom, as the checks and the score would hide it. There it has no descriptions:
          a margin of their height keeps the layout, which would flicker otherwise. */}
      <div ref={tabs} className="z-2 md:sticky md:top-0 md:-bottom-10 md:[container-type:scroll-state]">
        <div className="flex rounded-card border border-line bg-raised p-1 shadow-float [@container_scroll-state(stuck:bottom)]:mb-10">
          {panels.map(({ key, label, description, icon: Icon }) => (
            <button
              key={key}
              type="button"
              aria-pressed={key === activePanel}
              onClick={() => select(key)}
              className="flex flex-1 flex-col items-center gap-0.5 rounded-control px-1 py-1.5 transition-colors hover:bg-accent-soft aria-pressed:bg-accent-soft aria-pressed:text-accent"
            >
              <Icon size={18} strokeWidth={2.2} aria-hidden />
              <span className="font-semibold text-sm">{label}</span>
              <span className="mt-1.5 text-muted text-xs [@container_scroll-state(stuck:bottom)]:sr-only">
                {description}
              </span>
            </button>
          ))}
        </div>
      </div>
      <div ref={content} className="flex min-h-[50dvh] min-w-0 scroll-mt-44 flex-col gap-3 md:scroll-mt-28">
        {children}
      </div>
    </div>
  );
};
