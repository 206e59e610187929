import { perspective, planDigitDrift } from "./planDigitDrift";

export const allowsMotion = () => !window.matchMedia("(prefers-reduced-motion: reduce)").matches;

/** Animates the parts of the screen in, staggered. */
export const enterInTurn = (parts: Iterable<Element>) => {
  for (const [place, part] of [...parts].entries()) {
    part.animate(
      [
        { opacity: 0, translate: "0 16px" },
        { opacity: 1, translate: "0 0" },
      ],
      {
        duration: 480,
        delay: 90 * place,
        easing: "cubic-bezier(0.22, 1, 0.36, 1)",
        fill: "backwards",
      },
    );
  }
};

/** Animates the digits of a code over the area. Returns the function that stops it. */
export const driftDigits = (code: HTMLElement, area: HTMLElement) => {
  const digits = [...code.children].filter((child) => child instanceof HTMLElement);
  const moves: Animation[] = [];
  const drift = (digit: HTMLElement, index: number) => {
    const move = planDigitDrift({ ...measure(digit, area), index, count: digits.length });
    const keyframe = {
      // With a perspective of its own a digit comes near and still passes behind the text.
      transform: `translate(${move.x}px, ${move.y}px) perspective(${perspective}px) translateZ(${move.z}px) scale(${move.scale}) rotateX(${move.tiltX}deg) rotateY(${move.tiltY}deg) rotate(${move.turn}deg)`,
      opacity: move.opacity,
      filter: `drop-shadow(0 ${18 * move.nearness}px ${24 * move.nearness}px rgb(13 27 43 / ${0.3 * move.nearness}))`,
    };
    // It starts from wherever the last move left the digit.
    const timing = { duration: move.seconds * 1000, easing: "ease-in-out", fill: "forwards" } as const;
    moves[index] = digit.animate(keyframe, timing);
    moves[index].onfinish = () => drift(digit, index);
  };
  digits.forEach(drift);

  return () => {
    for (const move of moves) move.cancel();
  };
};

/** The digit's size and place as the page lays it out, ignoring transforms. */
const measure = (digit: HTMLElement, area: HTMLElement) => {
  const areaBox = area.getBoundingClientRect();
  const parentBox = (digit.offsetParent ?? area).getBoundingClientRect();
  const { offsetWidth: width, offsetHeight: height, offsetLeft, offsetTop } = digit;
  return {
    area: { width: areaBox.width, height: areaBox.height },
    digit: {
      width,
      height,
      x: parentBox.left - areaBox.left + offsetLeft + width / 2,
      y: parentBox.top - areaBox.top + offsetTop + height / 2,
    },
  };
};
