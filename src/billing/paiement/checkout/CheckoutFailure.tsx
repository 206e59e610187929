/*
 * Shows why a checkout can't go on, under a heading meant for screen readers. Retry and back each
 * appear only when the caller passes their handler; an address without a usable return path gets
 * neither.
 */
import { ArrowLeft } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { ErrorPage } from "@/ui/page/status/ErrorPage";

type CheckoutFailureProps = { error: Error; onRetry?: () => void; onBack?: () => void };

export const CheckoutFailure = ({ error, onRetry, onBack }: CheckoutFailureProps) => (
  <>
    <h1 className="sr-only">Paiement</h1>
    <ErrorPage
      mode="banner"
      title="Paiement indisponible"
      error={error}
      showRetry={onRetry !== undefined}
      onRetry={onRetry}
    />
    {onBack && (
      <Button icon={ArrowLeft} className="sm:self-start" onClick={onBack}>
        Retour
      </Button>
    )}
  </>
);
