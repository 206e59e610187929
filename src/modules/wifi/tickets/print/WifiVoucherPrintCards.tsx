/*
 * Draws tickets as cards, with their QR codes, access code and limits, in a section attached to
 * the body, and with `preview` also where the component stands. The caller’s `ref` reaches only
 * the section in the body, which `printSheet` waits on and then moves to the end of the body
 * before it prints. With no cards, or while the surrounding content is hidden, nothing is
 * rendered: the `ref` is then null and `printSheet` returns at once.
 */
import { memo, type Ref } from "react";
import { createPortal } from "react-dom";
import { useIsContentHidden } from "@/ui/modal/HideableContent";
import type { WifiPrintCard } from "../../records/voucher";
import { cardLimits } from "./cardLimits";
import "./WifiVoucherPrintCards.css";

type WifiVoucherPrintCardsProps = {
  /**
   * Drawn in this order. `voucherId` is the React key, so a ticket may occur only once.
   */
  cards: readonly WifiPrintCard[];
  /** Shows the cards on the screen too. */
  preview?: boolean;
  /** The sheet that is printed: for `printSheet`. */
  ref?: Ref<HTMLElement>;
};

/** A sheet of tickets: all that the page prints. It stands in the body, where no dialog or pane can clip it. */
export const WifiVoucherPrintCards = memo(({ cards, preview = false, ref }: WifiVoucherPrintCardsProps) => {
  const isHidden = useIsContentHidden();
  // A sheet removed while its pictures load is no longer connected, and `printSheet` checks that
  // before it opens the dialog.
  if (cards.length === 0 || isHidden) return null;
  // The same elements serve the preview and the sheet; React builds separate DOM nodes for each
  // place. `memo` spares this work when the page renders again with the same `cards` and `ref`, as
  // it does while the user types a search.
  const content = cards.map((card) => <Card key={card.voucherId} card={card} />);
  return (
    <>
      {preview && (
        <section aria-label="Ticket Wi-Fi et QR code" className="wifi-cards-preview wifi-cards-stacked">
          {content}
        </section>
      )}
      {createPortal(
        <section
          ref={ref}
          data-prints-alone
          aria-label="Tickets Wi-Fi à imprimer"
          className={`wifi-sheet ${preview ? "wifi-cards-stacked" : ""}`}
        >
          {content}
        </section>,
        document.body,
      )}
    </>
  );
});

/**
 * The large picture is the Wi‑Fi code when the card has one, otherwise the portal’s. A direct card
 * also prints the portal’s code at the bottom, as the way in when the automatic connection fails.
 * The limit lines can be their own keys because each begins with a different label.
 */
const Card = ({ card }: { card: WifiPrintCard }) => {
  // Decides the network name and key, the instructions and the fallback block together, so that
  // the text matches the way the customer connects.
  const isDirect = card.connectionMethod === "ppsk";
  // Drops a contact that is null or empty. With none left, the footer is not drawn; with two, " ·
  // " joins them.
  const contacts = [card.supportPhone, card.supportEmail].filter(Boolean);
  return (
    <article className="wifi-card">
      <header>
        {card.logoUrl && <img src={card.logoUrl} alt="" className="wifi-card-logo" />}
        <div>
          <strong>{card.siteName}</strong>
          <p>{card.planName}</p>
        </div>
        {card.isSold && <strong className="wifi-card-sold">Vendu</strong>}
      </header>
      <div className="wifi-card-access">
        <img
          src={card.wifiQrCodeDataUrl ?? card.qrCodeDataUrl}
          alt={isDirect ? "QR code pour rejoindre le Wi-Fi" : `QR code du ticket ${card.publicCode}`}
        />
        <div>
          {isDirect && card.wifiSsid !== null && (
            <>
              <p>Réseau Wi‑Fi</p>
              <strong>{card.wifiSsid}</strong>
              <p>Clé Wi-Fi : {card.wifiPassword}</p>
            </>
          )}
          <p>Code d’accès</p>
          <strong>{card.publicCode}</strong>
          <ul>
            {cardLimits(card).map((line) => (
              <li key={line}>{line}</li>
            ))}
          </ul>
        </div>
      </div>
      <p className="wifi-card-help">
        {isDirect
          ? "Scannez le grand QR code pour rejoindre le Wi‑Fi. Votre accès Internet s’active automatiquement."
          : "Rejoignez le Wi‑Fi du lieu, scannez ce QR code puis acceptez les conditions pour vous connecter."}
      </p>
      {isDirect && (
        <div className="wifi-card-help wifi-card-fallback">
          <img src={card.qrCodeDataUrl} alt="QR code de secours du portail" />
          <p>Si la connexion automatique échoue, rejoignez le réseau Wi‑Fi ouvert du lieu et scannez ce QR code.</p>
        </div>
      )}
      {contacts.length > 0 && <footer className="wifi-card-help">Assistance : {contacts.join(" · ")}</footer>}
    </article>
  );
};
