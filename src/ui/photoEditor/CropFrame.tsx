import { type KeyboardEvent, type PointerEvent, type RefObject, useRef, useState } from "react";
import { filterOf, type PhotoEdition } from "./photoEdition";
import { placeImage, type Size } from "./photoGeometry";

type CropFrameProps = {
  frame: Size;
  shape: "square" | "circle" | "rectangle";
  /** The address of the image, as soon as it has one. */
  source: string | null;
  imageRef: RefObject<HTMLImageElement | null>;
  edition: PhotoEdition;
  onEdit: (changes: Partial<PhotoEdition>) => void;
};

const arrows: Record<string, readonly [x: number, y: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Light in both themes, or dark ink would not show on it. */
const checkerboard =
  "repeating-conic-gradient(color-mix(in srgb, var(--field-line) 25%, var(--color-paper)) 0 25%, var(--color-paper) 0 50%) 0 0 / 36px 36px";

const percent = (part: number, whole: number) => `${(part / whole) * 100}%`;

/** The part of the image that is kept, which a finger or the arrow keys move under the frame. */
export const CropFrame = ({ frame, shape, source, imageRef, edition, onEdit }: CropFrameProps) => {
  const [imageSize, setImageSize] = useState<Size | null>(null);
  /** The offset between the pointer and the image during a drag. */
  const grip = useRef({ x: 0, y: 0 });
  const placed = imageSize && placeImage(imageSize, frame, edition);

  /** The pointer's position in frame units; the frame may be displayed scaled down. */
  const readPointer = ({ currentTarget, clientX, clientY }: PointerEvent<HTMLElement>) => {
    const scale = frame.width / currentTarget.clientWidth;
    return { x: clientX * scale, y: clientY * scale };
  };
  const take = (event: PointerEvent<HTMLElement>) => {
    if (!event.isPrimary || event.button !== 0) return;
    event.currentTarget.setPointerCapture(event.pointerId);
    const { x, y } = readPointer(event);
    grip.current = { x: edition.x - x, y: edition.y - y };
  };
  const drag = (event: PointerEvent<HTMLElement>) => {
    if (!event.isPrimary || !event.currentTarget.hasPointerCapture(event.pointerId)) return;
    const { x, y } = readPointer(event);
    onEdit({ x: grip.current.x + x, y: grip.current.y + y });
  };
  const moveWithKeys = (event: KeyboardEvent) => {
    const direction = arrows[event.key];
    if (!direction) return;
    event.preventDefault();
    onEdit({ x: edition.x + direction[0] * 5, y: edition.y + direction[1] * 5 });
  };

  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields, and this is a picture that moves
    <div
      role="group"
      aria-label="Image à placer, avec les flèches du clavier ou en la glissant"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys move the image
      tabIndex={0}
      onPointerDown={take}
      onPointerMove={drag}
      onKeyDown={moveWithKeys}
      className={`relative max-w-full cursor-grab touch-none select-none overflow-hidden border border-line active:cursor-grabbing ${shape === "circle" ? "rounded-full" : "rounded-3xl"}`}
      style={{
        width: frame.width,
        aspectRatio: `${frame.width} / ${frame.height}`,
        background: edition.isTransparent ? checkerboard : edition.backgroundColor,
      }}
    >
      {source && (
        <img
          ref={imageRef}
          src={source}
          alt="Aperçu"
          draggable={false}
          onLoad={({ currentTarget: { naturalWidth, naturalHeight } }) =>
            setImageSize({ width: naturalWidth, height: naturalHeight })
          }
          className="absolute max-w-none"
          style={
            placed
              ? {
                  left: percent(placed.left, frame.width),
                  top: percent(placed.top, frame.height),
                  width: percent(placed.width, frame.width),
                  height: percent(placed.height, frame.height),
                  transform: `rotate(${edition.rotation}deg)`,
                  filter: filterOf(edition),
                }
              : { visibility: "hidden" }
          }
        />
      )}
      <Guides />
    </div>
  );
};

/** Thirds of the frame, to place a face by. */
const Guides = () => (
  <div aria-hidden className="pointer-events-none absolute inset-0 grid grid-cols-3 grid-rows-3">
    {Array.from({ length: 9 }, (_, cell) => (
      <span key={cell} className="border-line/60 not-nth-[3n]:border-r nth-[-n+6]:border-b" />
    ))}
  </div>
);
