import { useCreation } from "@/ui/form/useCreation";

type PickerCreationOptions<Item> = { onCreated: (item: Item) => void; onError: (error: unknown) => void };

/**
 * The `submit` of a picker's creation dialog. The picker holds the record as soon as it exists, whatever becomes of what
 * is typed meanwhile.
 */
export const usePickerCreation = <Output, Item>(
  create: (output: Output, creationId: string) => Promise<Item>,
  change: (output: Output, created: Item) => Promise<Item>,
  { onCreated, onError }: PickerCreationOptions<Item>,
) =>
  useCreation(
    async (output: Output, creationId) => {
      try {
        const item = await create(output, creationId);
        onCreated(item);
        return item;
      } catch (error) {
        onError(error);
        throw error;
      }
    },
    async (output, created) => onCreated(await change(output, created)),
  );
