/*
 * Takes a person through the base sections one by one, with three possible screens: a question,
 * the form of the section, or a closing choice after the last section. `step` comes from the
 * parent and changes through `goTo`, while the answers and the end of the walk are local state,
 * lost when the component unmounts. An accepted section shows `CurrentStepForm`, and a declined
 * one leads on to the next. Each change of screen moves the focus to the new one.
 */
import { ChevronLeft, ChevronRight } from "lucide-react";
import { type PropsWithChildren, useEffect, useRef, useState } from "react";
import type { CvContent } from "@/documents/records/cv";
import { sectionHasContent } from "@/documents/records/sectionContent";
import { baseCvSections, defaultSectionTitles, type KnownSectionKey } from "@/documents/records/sectionKeys";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { CurrentStepForm } from "./CurrentStepForm";
import { cvSectionDescriptions } from "./cvSections";
import type { CvEditorNavigation } from "./useCvEditorNavigation";

/**
 * A section without an entry, such as "infos", is never asked about: its form opens directly.
 */
const questions: Partial<Record<KnownSectionKey, { title: string; accept: string; decline: string }>> = {
  profil: {
    title: "Voulez-vous ajouter une courte présentation professionnelle ?",
    accept: "Créer mon profil",
    decline: "Continuer sans profil",
  },
  diplomes: {
    title: "Avez-vous des diplômes à mentionner ?",
    accept: "Ajouter un diplôme",
    decline: "Je n’ai pas de diplôme à ajouter",
  },
  experiences: {
    title: "Quelles expériences professionnelles voulez-vous présenter ?",
    accept: "Ajouter une expérience",
    decline: "Je n’ai pas encore d’expérience",
  },
  formations: {
    title: "Avez-vous suivi des formations complémentaires ?",
    accept: "Ajouter une formation",
    decline: "Je n’ai pas de formation à ajouter",
  },
  competences: {
    title: "Quelles compétences souhaitez-vous mettre en valeur ?",
    accept: "Choisir mes compétences",
    decline: "Compléter plus tard",
  },
  langues: {
    title: "Parlez-vous une ou plusieurs langues ?",
    accept: "Indiquer mes langues",
    decline: "Ne pas préciser",
  },
};

/**
 * Widens the type of the list so that `indexOf` accepts any known section.
 */
const steps: readonly KnownSectionKey[] = baseCvSections;

type CvQuestionnaireProps = {
  /**
   * Read only at the first render, to decide which sections start as accepted. Later changes to it
   * don't alter the answers.
   */
  content: CvContent;
  step: KnownSectionKey;
  navigation: CvEditorNavigation;
  onAddSections: () => void;
};

/** Walks through the base sections, and asks before each one whether there is something to put in it. */
export const CvQuestionnaire = ({
  content,
  step,
  navigation: { goTo, preview },
  onAddSections,
}: CvQuestionnaireProps) => {
  // What is filled already was accepted before a reload. Later, a section that is being emptied stays open.
  const [accepted, setAccepted] = useState<Partial<Record<KnownSectionKey, boolean>>>(() =>
    Object.fromEntries(steps.map((key) => [key, sectionHasContent(content, key)])),
  );
  // Means that the last section was left with "Terminer les questions" or its question declined.
  // It shows the closing choice only together with `next` being undefined.
  const [isFinished, setIsFinished] = useState(false);
  // Also serves as the number of the question, since the first section isn't counted as one. With
  // seven sections, the third has position 2 and reads "Question 2 / 6".
  const position = steps.indexOf(step);
  // Either one is undefined at its end of the list: index -1 before the first section, and an
  // index equal to the length after the last.
  const [previous, next] = [steps[position - 1], steps[position + 1]];
  const question = questions[step];

  // Changes only which screen is shown. What was already typed in the section isn't removed by an
  // answer of no.
  const answer = (isAccepted: boolean) => setAccepted({ ...accepted, [step]: isAccepted });
  // Does nothing on the first section. From the closing choice it leads to the section before the
  // last one, and clears `isFinished` only if the move went through.
  const goBack = async () => previous && (await goTo(previous)) && setIsFinished(false);
  // On the last section there is no next one, so it goes to the current section: `goTo` still has
  // its say before the end is shown. When it resolves to false, `isFinished` keeps its value and
  // the screen stays as it was.
  const goOn = async () => (await goTo(next ?? step)) && setIsFinished(!next);
  // The answer is recorded before the move, so coming back to this section shows its question
  // again and not its form.
  const decline = () => {
    answer(false);
    goOn();
  };

  // `isFinished` alone isn't enough: if the step changes by another way, such as the address, the
  // section that has a next one must show its own screen.
  const showsEnd = isFinished && !next;
  // The closing choice comes first, then the question, and the form is what remains. The three
  // exclude each other.
  const showsQuestion = !showsEnd && question && !accepted[step];
  // The key names the screen: accepting the profile turns "profil false false" into "profil false
  // true", which moves the focus. Comparing with `true` makes a missing answer equal to a no, so
  // the key doesn't change while the same question stays on screen.
  const screen = useFocusOnChange(`${step} ${showsEnd} ${accepted[step] === true}`);

  return (
    <div className="@container mx-auto max-w-200">
      <div className="mb-3 flex flex-wrap items-center justify-between gap-x-2">
        <div className="flex items-center justify-between gap-1 @max-2xl:w-full">
          <BoutonIcon icon={ChevronLeft} aria-label="Question précédente" disabled={!previous} onClick={goBack} />
          <p className="text-center font-semibold text-sm">
            {previous
              ? `Question ${position} / ${steps.length - 1}`
              : `Informations personnelles · Étape 1/${steps.length}`}
          </p>
          <BoutonIcon
            icon={ChevronRight}
            aria-label={next ? "Question suivante" : "Terminer les questions"}
            onClick={goOn}
          />
        </div>
        <p className="min-w-0 flex-1 text-muted text-sm @2xl:text-right">{defaultSectionTitles[step]}</p>
        <Button look="quiet" className="@max-2xl:px-1 @max-md:text-sm" onClick={() => goTo(step, "formulaire")}>
          Passer au formulaire complet
        </Button>
      </div>

      <section ref={screen} tabIndex={-1} aria-label={defaultSectionTitles[step]} className="card outline-none">
        {showsEnd && (
          <Choice eyebrow="Parcours principal terminé" title="Souhaitez-vous ajouter d’autres sections à votre CV ?">
            <Button onClick={onAddSections}>Ajouter d’autres sections</Button>
            <Button look="main" onClick={() => preview.run()}>
              Personnalisation et aperçu
            </Button>
          </Choice>
        )}
        {showsQuestion && (
          <Choice eyebrow="Section à renseigner" title={question.title} text={cvSectionDescriptions[step]}>
            <Button look="main" onClick={() => answer(true)}>
              {question.accept}
            </Button>
            <Button onClick={decline}>{question.decline}</Button>
          </Choice>
        )}
        {!showsEnd && !showsQuestion && (
          <>
            {question && (
              <AnswerHeading title={question.title} text={cvSectionDescriptions[step]} onChange={() => answer(false)} />
            )}
            <CurrentStepForm step={step} />
            <footer className="mt-4 flex justify-between gap-2 border-line border-t pt-4">
              <Button icon={ChevronLeft} disabled={!previous} onClick={goBack}>
                Retour
              </Button>
              <Button look="main" className="@max-md:grow" onClick={goOn}>
                {next ? "Suivant" : "Terminer les questions"}
              </Button>
            </footer>
          </>
        )}
      </section>
    </div>
  );
};

/** The button that was pressed goes away with its screen, so the new screen takes the focus. */
const useFocusOnChange = (screenKey: string) => {
  // Must be attached to an element that can take the focus, which is why the section has a
  // tabIndex of -1.
  const element = useRef<HTMLElement>(null);
  // Starts with the first key, so the focus isn't taken when the page opens.
  const shownKey = useRef(screenKey);
  useEffect(() => {
    // Runs after the new screen is in the document. The section element itself stays mounted from
    // one screen to the next and only its content changes, so the focus has to be moved by hand.
    if (shownKey.current !== screenKey) element.current?.focus({ preventScroll: true });
    shownKey.current = screenKey;
  }, [screenKey]);
  // The caller puts this ref on the element that holds the screens.
  return element;
};

type ChoiceProps = PropsWithChildren<{ eyebrow: string; title: string; text?: string }>;

/**
 * Shared by the question and the closing choice. The buttons come as children, and `text` may be
 * left out, as the closing choice does.
 */
const Choice = ({ eyebrow, title, text, children }: ChoiceProps) => (
  <div className="py-6 text-center">
    <p className="text-muted text-sm">{eyebrow}</p>
    <h2 className="mx-auto mt-1 max-w-130 text-balance font-semibold text-xl">{title}</h2>
    {text && <p className="mt-2 text-balance text-muted">{text}</p>}
    <div className="mt-6 flex justify-center gap-3 @max-lg:flex-col">{children}</div>
  </div>
);

/**
 * Stays above the form of an accepted section. `onChange` sets the answer back to no, which brings
 * the question back in place of the form.
 */
const AnswerHeading = ({ title, text, onChange }: { title: string; text: string; onChange: () => void }) => (
  <header className="mb-4 grid grid-cols-[1fr_auto] items-center">
    <p className="text-muted text-sm">Votre réponse</p>
    <Button look="quiet" className="-my-2 -mr-2 px-2" onClick={onChange}>
      Modifier ma réponse
    </Button>
    <h2 className="col-span-2 mt-1 font-semibold text-lg">{title}</h2>
    <p className="col-span-2 text-muted text-sm">{text}</p>
  </header>
);
