/*
 * Piles model pictures on one grid cell and rotates which one is in front. A timer advances one
 * index, and each card derives its pose from its rank and that index.
 */
import { type CSSProperties, useEffect, useState } from "react";
import { allowsMotion } from "@/ui/page/status/statusScreenMotion";
import { ModelPicture } from "../catalogue/ModelPicture";
import "../catalogue/showcase.css";

const turnMs = 4800;

/** In front, at the back on the right, at the back on the left. */
const poses: CSSProperties[] = [
  { translate: "0% 0%", rotate: "-3deg", scale: "1", opacity: 1, zIndex: 3 },
  { translate: "36% -7%", rotate: "8deg", scale: "0.85", opacity: 0.82, zIndex: 2 },
  { translate: "-35% 11%", rotate: "-9deg", scale: "0.82", opacity: 0.72, zIndex: 1 },
];

/** Three CV models that come to the front in turn. */
export const ModelStack = ({ models }: { models: readonly string[] }) => {
  const [front, setFront] = useState(0);
  useEffect(() => {
    // Motion is checked at every tick, so a changed preference applies without remounting.
    const timer = setInterval(() => allowsMotion() && setFront((rank) => (rank + 1) % poses.length), turnMs);
    return () => clearInterval(timer);
  }, []);

  return (
    <div className="isolate grid w-[56%]">
      {models.map((model, rank) => {
        // A negative index counts from the end, which closes the circle. With front at 1, rank 0
        // reads at(-1) and goes back left, rank 1 comes to the front and rank 2 goes back right. A
        // fourth model would get no pose while front is 0.
        const style: CSSProperties & { "--rank": number } = { ...poses.at(rank - front), "--rank": rank };
        return (
          <div key={model} className="model-stack-card col-start-1 row-start-1" style={style}>
            <ModelPicture
              of={{ type: "cv", model }}
              alt={`Aperçu du modèle TASMIO ${model}`}
              priority={rank === 0}
              className="w-full rounded-sm shadow-float"
            />
          </div>
        );
      })}
    </div>
  );
};
