/*
 * Lays out a document form one section at a time, with a list of sections beside it, a header, the
 * form passed as children, and buttons to the previous and next sections. It doesn't hold the
 * active section: `onNavigate` asks the parent for another, and the new `activeStep` comes back as
 * a prop. The header lends the form a slot through `HeaderActionSlotContext`, where
 * `CompleteFormHeaderActions` draws the form's own buttons. The same list is shown again in a
 * dialog when the parent can close it.
 */
import { ChevronLeft, ChevronRight } from "lucide-react";
import { type PropsWithChildren, useEffect, useRef, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { Modal } from "@/ui/modal/Modal";
import { HeaderActionSlotContext } from "./CompleteFormHeaderActions";
import { completionOf, SectionList, type SectionListProps } from "./SectionList";

/**
 * `onClose` is left out of the list's props because both lists get `onCloseSectionsModal` in its
 * place.
 */
type CompleteFormWorkspaceProps<Step extends string> = PropsWithChildren<
  Omit<SectionListProps<Step>, "onClose"> & {
    sectionDescriptions: Record<Step, string>;
    /**
     * Shown unless it is false. `editorLabel`, `formTitle`, `formDescription` and the completion
     * badge appear only in this bar, so they have no effect without it.
     */
    showTopbar?: boolean;
    editorLabel?: string;
    formTitle?: string;
    formDescription?: string;
    /**
     * The parent owns this state. It has no effect unless `onCloseSectionsModal` is given too,
     * since the dialog isn't rendered otherwise.
     */
    sectionsModalOpen?: boolean;
    /** Without it there is no dialog, and a narrow page has no list of sections. */
    onCloseSectionsModal?: () => void;
    /** The button that replaces "Section suivante" on the last section. */
    finalActionLabel: string;
    /**
     * Runs when no section follows the active one, which includes an active section that isn't in
     * `activeSteps`.
     */
    onFinalAction: () => void;
  }
>;

/** A document filled in section by section. The side list shows from `@3xl` of the form's own width. */
export const CompleteFormWorkspace = <Step extends string>({
  sectionDescriptions,
  showTopbar = true,
  editorLabel,
  formTitle,
  formDescription,
  sectionsModalOpen = false,
  onCloseSectionsModal,
  finalActionLabel,
  onFinalAction,
  children,
  ...sections
}: CompleteFormWorkspaceProps<Step>) => {
  // `sections` stays whole so that it can be spread into both lists, while the values needed here
  // are also read from it.
  const { activeSteps, activeStep, stepStats, sectionTitles, sectionsLabel, onNavigate } = sections;
  // A state and not a ref: the header's element exists only once it is mounted, and setting it
  // renders again so that the buttons move from their place in the form into the header.
  const [actionSlot, setActionSlot] = useState<HTMLElement | null>(null);
  const heading = useRef<HTMLHeadingElement>(null);
  // Starts at the section shown first, so opening the page doesn't take the focus.
  const shownStep = useRef(activeStep);
  // Who has chosen a section goes on in it.
  useEffect(() => {
    // The heading has a tabIndex of -1, without which this call would do nothing. The comparison
    // must come before `shownStep` is updated, or no change would ever be seen.
    if (shownStep.current !== activeStep) heading.current?.focus();
    shownStep.current = activeStep;
  }, [activeStep]);
  // This is -1 when the active section isn't in the list. The header then shows "Section 1", as
  // `Math.max(-1 + 1, 1)` gives 1.
  const position = activeSteps.indexOf(activeStep);
  // On the first section this reads index -1, which is undefined, and the button is disabled.
  const previous = activeSteps[position - 1];
  // Without the guard, a position of -1 would read index 0 and offer the first section as the next
  // one.
  const next = position < 0 ? undefined : activeSteps[position + 1];

  return (
    <div className="@container flex flex-col gap-4">
      {showTopbar && (
        <div>
          <p className="text-muted text-sm">{editorLabel}</p>
          <div className="flex flex-wrap items-center justify-between gap-x-3">
            <h2 className="wrap-anywhere font-semibold text-lg">{formTitle}</h2>
            <StatusBadge tone="neutral">{completionOf(activeSteps, stepStats).percent}% complété</StatusBadge>
          </div>
          <p className="text-muted text-sm">{formDescription}</p>
        </div>
      )}

      <div className="grid @3xl:grid-cols-[clamp(250px,28%,310px)_minmax(0,1fr)] grid-cols-1 items-start gap-6">
        <nav aria-label={sectionsLabel} className="card sticky top-4 @3xl:block hidden p-3">
          <SectionList
            {...sections}
            onClose={onCloseSectionsModal}
            listClassName="scroll-hint max-h-[min(58vh,620px)]"
          />
        </nav>

        <section className="card p-0">
          <header className="@3xl:sticky top-0 z-2 flex flex-wrap items-center justify-between gap-3 rounded-t-card border-line border-b bg-surface px-4 py-3">
            <div className="min-w-0 flex-1 basis-64">
              <p className="text-muted text-sm">
                Section {Math.max(position + 1, 1)} sur {activeSteps.length}
              </p>
              <h2 ref={heading} tabIndex={-1} className="font-semibold text-lg">
                {sectionTitles[activeStep]}
              </h2>
              <p className="text-muted text-sm">{sectionDescriptions[activeStep]}</p>
            </div>
            <div ref={setActionSlot} className="flex flex-wrap gap-2 empty:hidden" />
          </header>
          <div className="p-4">
            <HeaderActionSlotContext value={actionSlot}>{children}</HeaderActionSlotContext>
          </div>
          <footer className="flex flex-wrap-reverse justify-between gap-2 border-line border-t p-4 @max-md:*:grow">
            <Button icon={ChevronLeft} disabled={!previous} onClick={() => previous && onNavigate(previous)}>
              Section précédente
            </Button>
            <Button look="main" onClick={() => (next ? onNavigate(next) : onFinalAction())}>
              {next ? "Section suivante" : finalActionLabel}
              <ChevronRight size={20} strokeWidth={1.75} aria-hidden />
            </Button>
          </footer>
        </section>
      </div>

      {onCloseSectionsModal && (
        <Modal
          open={sectionsModalOpen}
          titre={sectionsLabel}
          onClose={onCloseSectionsModal}
          actions={<Button onClick={onCloseSectionsModal}>Fermer</Button>}
        >
          <SectionList {...sections} onClose={onCloseSectionsModal} />
        </Modal>
      )}
    </div>
  );
};
