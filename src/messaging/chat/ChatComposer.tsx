import { SendHorizontal } from "lucide-react";
import type { KeyboardEvent } from "react";
import { useStore } from "@/core/session/createStore";
import { Button } from "@/ui/buttons/Button";
import { fieldBoxLook, fieldValueLook } from "@/ui/inputs/frame/fieldControl";
import type { OpenOutbox } from "./outboxes";

type ChatComposerProps = { outbox: OpenOutbox; maxLength: number; onSend: () => void };

export const ChatComposer = ({ outbox, maxLength, onSend }: ChatComposerProps) => {
  const { text, refused } = useStore(outbox);

  const sendOnEnter = (event: KeyboardEvent) => {
    if (event.key !== "Enter" || event.shiftKey || event.nativeEvent.isComposing) return;
    event.preventDefault();
    onSend();
  };
  return (
    <div className="flex flex-col gap-2 border-line border-t p-3 pb-[max(0.75rem,env(safe-area-inset-bottom))]">
      {refused && (
        <p role="alert" className="text-danger text-sm">
          {refused.reason}
        </p>
      )}
      <div className="flex items-end gap-2">
        <div className={`${fieldBoxLook} border-line`}>
          <textarea
            rows={1}
            aria-label="Message"
            placeholder="Écrire un message..."
            enterKeyHint="send"
            maxLength={maxLength}
            value={text}
            onChange={(event) => outbox.write(event.target.value)}
            onKeyDown={sendOnEnter}
            className={`${fieldValueLook} field-sizing-content max-h-32 resize-none py-2`}
          />
        </div>
        <Button
          look="main"
          icon={SendHorizontal}
          title="Envoyer"
          aria-label="Envoyer"
          className="px-3"
          // The field keeps the focus, and a phone its keyboard.
          onMouseDown={(event) => event.preventDefault()}
          onClick={onSend}
        />
      </div>
    </div>
  );
};
