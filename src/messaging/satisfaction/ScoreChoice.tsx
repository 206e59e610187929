/*
 * Draws the scores 1 to 5 as native radio buttons, visually hidden inside clickable labels. It
 * keeps no score of its own: the parent passes the chosen one and hears of a new choice through
 * onChoose.
 */
import { useId } from "react";

/**
 * A null score leaves all the radios unchecked.
 */
type ScoreChoiceProps = { score: number | null; onChoose: (score: number) => void };

export const ScoreChoice = ({ score, onChoose }: ScoreChoiceProps) => {
  // Used twice: as the radios' shared name, which makes them one group for the keyboard, and as
  // the id of the legend that describes the group.
  const id = useId();
  return (
    <div className="flex flex-col gap-2">
      <p className="font-semibold">Votre satisfaction</p>
      <div role="radiogroup" aria-label="Note de satisfaction" aria-describedby={id} className="flex gap-2">
        {[1, 2, 3, 4, 5].map((choice) => (
          <label
            key={choice}
            className="grid h-14 flex-1 cursor-pointer place-items-center rounded-control border border-field-line font-semibold text-lg transition-colors hover:bg-accent-soft has-checked:border-accent has-checked:bg-accent has-checked:text-on-accent has-focus-visible:outline-2 has-focus-visible:outline-accent has-focus-visible:outline-offset-2"
          >
            <input
              type="radio"
              name={id}
              checked={choice === score}
              onChange={() => onChoose(choice)}
              className="sr-only"
            />
            {choice}
          </label>
        ))}
      </div>
      <p id={id} className="flex justify-between text-muted text-sm">
        <span>1 : pas satisfait</span> <span>5 : très satisfait</span>
      </p>
    </div>
  );
};
