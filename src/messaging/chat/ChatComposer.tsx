import { SendHorizontal } from "lucide-react";
import { type KeyboardEvent, useState } from "react";
import { useIsMounted } from "@/core/navigation/leaving/useIsMounted";
import { isLostAnswer } from "@/core/records/apiErrors";
import { Button } from "@/ui/buttons/Button";
import { describeError, useAction } from "@/ui/data/useAction";
import { fieldBoxLook, fieldValueLook } from "@/ui/inputs/frame/fieldControl";
import { showToast } from "@/ui/toasts/showToast";
import { messagesClientFailure } from "../api/messagesClientErrorText";
import type { ChatTransport } from "./ChatTransport";
import type { LiveThread } from "./useThread";

type ChatComposerProps = { transport: ChatTransport; thread: Pick<LiveThread, "add" | "reload"> };

/** The text stays in the field until the server has confirmed the message. */
export const ChatComposer = ({ transport, thread }: ChatComposerProps) => {
  const [text, setText] = useState(() => transport.draft?.read() ?? "");
  const isMounted = useIsMounted();
  const send = useAction(transport.send, {
    failure: (error) =>
      isLostAnswer(error)
        ? "Le serveur n’a pas confirmé votre message. Renvoyez-le : il ne partira pas deux fois."
        : describeError(error, messagesClientFailure),
    inlineError: true,
    onSuccess: (message) => {
      thread.add(message);
      setText("");
    },
    onError: (error) => {
      // Another conversation may be open by now.
      if (!isMounted()) showToast("error", "Un message n’a peut-être pas été envoyé : vérifiez sa conversation.");
      if (isLostAnswer(error)) thread.reload();
    },
  });

  const submit = () => text.trim() && send.run(text.trim());
  const submitOnEnter = ({ key, shiftKey, nativeEvent }: KeyboardEvent) => {
    if (key === "Enter" && !shiftKey && !nativeEvent.isComposing) submit();
  };
  return (
    <div className="flex flex-col gap-2 border-line border-t p-3 pb-[max(0.75rem,env(safe-area-inset-bottom))]">
      {send.error && (
        <p role="alert" className="text-danger text-sm">
          {send.error}
        </p>
      )}
      <div className="flex items-end gap-2">
        <div className={`${fieldBoxLook} border-field-line`}>
          <input
            aria-label="Message"
            placeholder="Écrire un message..."
            enterKeyHint="send"
            autoComplete="off"
            maxLength={transport.maxLength}
            // Not `disabled`, which would drop the focus after each message.
            readOnly={send.isPending}
            aria-disabled={send.isPending}
            value={text}
            onChange={({ target }) => {
              setText(target.value);
              transport.draft?.keep(target.value);
            }}
            onKeyDown={submitOnEnter}
            className={fieldValueLook}
          />
        </div>
        <Button
          look="main"
          icon={SendHorizontal}
          title="Envoyer"
          aria-label="Envoyer"
          className="px-3"
          busy={send.isPending}
          // Keeps the focus in the field, and a phone's keyboard open.
          onMouseDown={(event) => event.preventDefault()}
          onClick={submit}
        />
      </div>
    </div>
  );
};
