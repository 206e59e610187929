/*
 * Shows how far a registration has come, as a text and as a row of bars hidden from screen
 * readers.
 */
import { type RegistrationStep, registrationSteps } from "../draft/registrationStep";

export const StepProgress = ({ step }: { step: RegistrationStep }) => {
  // The first step has index 0 and position 1, so one bar is filled.
  const position = registrationSteps.indexOf(step) + 1;
  return (
    <div>
      <p className="text-sm text-muted">
        Étape {position} sur {registrationSteps.length}
      </p>
      <div aria-hidden className="mt-2 grid grid-cols-4 gap-1">
        {registrationSteps.map((each, index) => (
          <span key={each} className={`h-1 rounded-full ${index < position ? "bg-accent" : "bg-line"}`} />
        ))}
      </div>
    </div>
  );
};
