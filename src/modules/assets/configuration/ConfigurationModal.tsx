/*
 * Wraps `FormModal` with a fixed grid and passes its other props straight through. The type takes
 * `className` away from callers because the layout sets it here.
 */
import type { ComponentProps, ReactNode } from "react";
import { FormModal } from "@/ui/form/FormModal";

type ConfigurationModalProps = Omit<ComponentProps<typeof FormModal>, "className"> & { toggles: ReactNode };

/** The fields in two columns, then the check boxes. */
export const ConfigurationModal = ({ toggles, children, ...modal }: ConfigurationModalProps) => (
  <FormModal {...modal} className="grid items-start gap-3 sm:grid-cols-2">
    {children}
    <div className="col-span-full grid grid-cols-2 gap-x-3">{toggles}</div>
  </FormModal>
);
