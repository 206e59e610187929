import { Tabs } from "radix-ui";
import { type ReactNode, useState } from "react";
import { tabLook } from "@/ui/menu/tabLook";

export type OperationTab = { id: string; label: ReactNode; content: ReactNode };

/** Every panel stays mounted, so that what was typed in one outlives a visit to another. */
export const OperationTabs = ({ formId, tabs }: { formId: string; tabs: readonly OperationTab[] }) => {
  const [chosenId, setChosenId] = useState<string>();
  const openId = (tabs.find(({ id }) => id === chosenId) ?? tabs[0])?.id;

  return (
    <Tabs.Root value={openId} onValueChange={setChosenId} className="flex flex-col gap-3">
      <Tabs.List
        aria-label="Sections du formulaire"
        // Three long labels share the width of a phone, each on two lines.
        className="flex @max-lg:flex-nowrap flex-wrap gap-x-1 border-line border-b pb-1 @max-lg:*:shrink @max-lg:*:whitespace-normal @max-lg:*:px-2 @max-lg:*:text-sm/4.5"
      >
        {tabs.map(({ id, label }) => (
          <Tabs.Trigger
            key={id}
            value={id}
            id={`${formId}-${id}-tab`}
            aria-controls={`${formId}-${id}-panel`}
            className={tabLook(id === openId)}
          >
            {label}
          </Tabs.Trigger>
        ))}
      </Tabs.List>
      {tabs.map(({ id, content }) => (
        <div
          key={id}
          role="tabpanel"
          id={`${formId}-${id}-panel`}
          aria-labelledby={`${formId}-${id}-tab`}
          hidden={id !== openId}
          // The browser can't point at a hidden field: the submit button would seem dead.
          onInvalid={() => setChosenId(id)}
          className="flex min-w-0 flex-col gap-3"
        >
          {content}
        </div>
      ))}
    </Tabs.Root>
  );
};
