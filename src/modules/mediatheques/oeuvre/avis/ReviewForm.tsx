/*
 * Edits the person's review without holding its text: each change goes up to the parent and comes
 * back as a prop. The saved review, if there is one, decides the button's label, the moderation
 * status and whether removal is offered. Submitting hands the current text to the parent, which
 * validates and sends it.
 */
import { Button } from "@/ui/buttons/Button";
import { TextArea } from "@/ui/inputs/TextArea";
import type { CatalogueFeedback } from "../../records/workDetails";

/**
 * Looked up by the saved review's status, so a new status needs a text here.
 */
const statuses = {
  approved: "Publié",
  rejected: "Refusé par la modération — reformulez votre avis",
  pending: "En attente de modération — cet avis est invisible aux autres utilisateurs",
};

type ReviewFormProps = {
  own: CatalogueFeedback["reviews"]["own"];
  /**
   * The counter includes the spaces around it, but the submit button ignores them: ten spaces read
   * as 10 characters and still can't be sent.
   */
  text: string;
  onType: (text: string) => void;
  isSaving: boolean;
  onSave: (text: string) => void;
  onRemove: () => void;
};

/** The person's own review. A text that is too long can be typed, so that a pasted one isn't cut. */
export const ReviewForm = ({ own, text, onType, isSaving, onSave, onRemove }: ReviewFormProps) => {
  const saveLabel = own ? "Mettre à jour mon avis" : "Publier mon avis";
  return (
    <form
      className="flex flex-col gap-3"
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and reload the page.
        event.preventDefault();
        // Passed on untrimmed, because the parent compares it with the typed text to see whether
        // typing went on during the save.
        onSave(text);
      }}
    >
      <div className="flex flex-col gap-1">
        <TextArea
          mode="label"
          label="Votre avis sur cette œuvre"
          placeholder="Partagez votre avis sur l’histoire, la réalisation ou les personnages…"
          rows={4}
          minLength={10}
          required
          value={text}
          onChange={onType}
        />
        <p className="text-muted text-sm">{text.length}/1 500 caractères · Aucun lien publicitaire autorisé.</p>
      </div>
      {own && (
        <p>
          Statut de votre avis : <strong className="font-semibold">{statuses[own.status]}</strong>
        </p>
      )}
      <div className="flex flex-wrap justify-end gap-2 max-sm:*:grow">
        <Button type="submit" look="main" busy={isSaving} disabled={text.trim().length < 10}>
          {isSaving ? "Vérification…" : saveLabel}
        </Button>
        {own && (
          <Button look="quiet" className="text-danger" onClick={onRemove}>
            Supprimer mon avis
          </Button>
        )}
      </div>
      <p className="text-muted text-sm">
        Les avis sont analysés par OpenAI avant publication&nbsp;; leur contenu est envoyé à cette API pour modération.
      </p>
    </form>
  );
};
