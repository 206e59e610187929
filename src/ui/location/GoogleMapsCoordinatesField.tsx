/*
 * Lets a person give a position as a pair of numbers or as a Google Maps share link, then confirm
 * it. Each edit goes through change, which at once reports the parsed pair, or null, to the
 * parent. A share link is looked up only when the field loses the focus, and its answer is written
 * back through change as if it had been typed. The parent keeps the position and whether it is
 * confirmed.
 */
import { Check, ExternalLink } from "lucide-react";
import { useRef, useState } from "react";
import { Input } from "@/ui/inputs/Input";
import { Button } from "../buttons/Button";
import { useAction } from "../data/useAction";
import { moveFocusTo } from "../page/titleFocus";
import { type Coordinates, findGoogleMapsShareLink, formatCoordinates, parseCoordinates } from "./coordinates";
import { locationsApi } from "./locationsApi";

type GoogleMapsCoordinatesFieldProps = {
  /** What "Ouvrir Google Maps" searches for. */
  address: string;
  value: Coordinates | null;
  confirmed: boolean;
  /** The field's text, when the form keeps it. */
  inputValue?: string;
  label?: string;
  labelInfo?: string;
  disabled?: boolean;
  /** The form’s error; the field’s own comes first. */
  error?: string;
  onInputValueChange?: (text: string) => void;
  onChange?: (coordinates: Coordinates | null) => void;
  onConfirm: () => void;
};

export const GoogleMapsCoordinatesField = ({
  address,
  value,
  confirmed,
  inputValue,
  label = "Coordonnées du lieu",
  labelInfo = "Saisissez la latitude et la longitude, ou collez un lien partagé Google Maps.",
  disabled = false,
  error,
  onInputValueChange,
  onChange,
  onConfirm,
}: GoogleMapsCoordinatesFieldProps) => {
  const [ownText, setOwnText] = useState(() => formatCoordinates(value));
  const [ownError, setOwnError] = useState("");
  // The form's text wins whenever it is passed, even when empty, since ?? falls back on null or
  // undefined only. Without it the field lives on ownText, which starts from value and doesn't
  // follow later changes of value.
  const text = inputValue ?? ownText;
  const frame = useRef<HTMLDivElement>(null);
  // Without a position there is nothing to confirm, so the button stays away while the text
  // doesn't parse.
  const asksToConfirm = value !== null && !confirmed;

  const confirm = () => {
    onConfirm();
    // The button goes, and would take the focus with it. Not the field, which opens a phone’s keyboard.
    if (frame.current) moveFocusTo(frame.current, { preventScroll: true });
  };

  // Half a pair, such as "-18.8792,", parses to null, so the parent loses the earlier position
  // until the text is a pair within the limits again.
  const change = (next: string) => {
    setOwnText(next);
    setOwnError("");
    onInputValueChange?.(next);
    onChange?.(parseCoordinates(next));
  };

  const link = useAction(locationsApi.resolveGoogleMapsShareLink, {
    inlineError: true,
    // The answer takes the path of typed text: -18.9 and 47.5 become "-18.9, 47.5", which clears
    // the error and is parsed again for the parent.
    onSuccess: (coordinates) => change(formatCoordinates(coordinates)),
    onError: () => {
      // The link stays in the field, where it can be corrected, but no position goes with it.
      onChange?.(null);
      setOwnError("Ce lien Google Maps ne contient pas de coordonnées exploitables.");
    },
  });

  // Runs on blur, so that an unfinished pair isn't reproached while it is being typed. A share
  // link is looked for first, as it would fail the check for a pair; blank text gets no error.
  const checkText = () => {
    const shareLink = findGoogleMapsShareLink(text);
    if (shareLink) link.run(shareLink);
    else if (text.trim() && !parseCoordinates(text))
      setOwnError("Indiquez des coordonnées valides ou collez un lien partagé Google Maps.");
  };

  return (
    <div ref={frame} className="flex flex-col gap-2 outline-none">
      <Input
        mode="label"
        label={label}
        // The hint of the focused field would hide the button below it.
        labelInfo={asksToConfirm ? undefined : labelInfo}
        labelAction={
          <a
            href={`https://www.google.com/maps/search/?${new URLSearchParams({ api: "1", query: address })}`}
            target="_blank"
            rel="noopener noreferrer"
            className="btn-blanc min-h-8 px-3 text-sm sm:min-h-6 sm:px-2 sm:py-0"
          >
            <ExternalLink size={14} strokeWidth={1.75} aria-hidden /> Ouvrir Google Maps
          </a>
        }
        name="coordinates"
        placeholder="Latitude, longitude ou lien Google Maps"
        value={text}
        onChange={(event) => change(event.target.value)}
        onBlur={checkText}
        error={ownError || error}
        status={link.isPending ? "checking" : undefined}
        disabled={disabled || link.isPending}
        autoComplete="off"
        spellCheck={false}
        inputMode="text"
      />
      {asksToConfirm && (
        <div className="ft-actions">
          <Button look="main" icon={Check} disabled={disabled || link.isPending} onClick={confirm}>
            Confirmer la position
          </Button>
        </div>
      )}
      <p role="status" className="-mt-2 text-muted text-sm not-empty:mt-0">
        {value && confirmed && "Position confirmée."}
      </p>
    </div>
  );
};
