import { useEffect, useState } from "react";
import { allowsMotion } from "@/ui/page/status/statusScreenMotion";
import { useInView } from "./useInView";

const homePrincipleList = [
  { title: "Créer", text: "Documents, contenus et informations, avec des outils faits pour cela." },
  { title: "Vendre", text: "Un même fil, du prospect à la commande, à la facture et au paiement." },
  { title: "Piloter", text: "Des informations fiables pour suivre vos opérations, sans fichiers dispersés." },
  { title: "Connecter", text: "Échanges, contenus, services et équipes reliés dans un même environnement." },
];

/** How long each card stands out, in milliseconds. */
const turnDuration = 2000;

/** What one does with the platform. While the whole row is in view, its cards stand out one after the other. */
export const HomePrinciples = () => {
  // A row that ends between two pixels is never quite in view.
  const { ref, isInView } = useInView<HTMLUListElement>(0.99);
  const [turn, setTurn] = useState(0);
  const isMoving = isInView && allowsMotion();
  useEffect(() => {
    if (!isMoving) return;
    const timer = setInterval(() => setTurn((current) => current + 1), turnDuration);
    return () => {
      clearInterval(timer);
      setTurn(0);
    };
  }, [isMoving]);
  const elevated = isMoving ? turn % homePrincipleList.length : null;

  return (
    <ul ref={ref} className="home-principles">
      {homePrincipleList.map(({ title, text }, index) => (
        <li
          key={title}
          data-elevated={elevated === index}
          data-next-to-elevated={elevated === index + 1}
          className="home-principle"
        >
          <h3 className="font-semibold text-lg">{title}</h3>
          <p className="mt-1">{text}</p>
        </li>
      ))}
    </ul>
  );
};
