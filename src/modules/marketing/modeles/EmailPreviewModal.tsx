import type { PropsWithChildren } from "react";
import { Button } from "@/ui/buttons/Button";
import { Modal } from "@/ui/modal/Modal";

type EmailPreviewModalProps = PropsWithChildren<{ titre: string; onClose: () => void }>;

/** Its frames stand side by side where they fit. */
export const EmailPreviewModal = ({ titre, onClose, children }: EmailPreviewModalProps) => (
  <Modal open isWide titre={titre} onClose={onClose} actions={<Button onClick={onClose}>Fermer</Button>}>
    <div className="flex flex-wrap items-start justify-center gap-4">{children}</div>
  </Modal>
);
