import { ArrowUpDown, Eye, QrCode, Wrench } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useMay } from "@/core/workspace/useMay";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { formatNumber } from "@/ui/format";
import { MenuModal } from "@/ui/menu/MenuModal";
import { assetPagePath } from "../assetPagePath";
import { assetsApi } from "../assetsApi";
import { formatAssetDate } from "../formatAssetDate";
import type { Asset } from "../records/asset";
import { assetConditionLabel } from "../records/labels";
import { AssetQrButton } from "../widgets/AssetQrButton";
import { AssetStatusBadge } from "../widgets/AssetStatusBadge";
import { openAssetBlob } from "../widgets/openAssetBlob";

const icon = { size: 18, strokeWidth: 1.75, "aria-hidden": true };

export const AssetRegisterCard = ({ asset }: { asset: Asset }) => {
  const router = useWorkspaceRouter();
  const may = useMay();
  const mayChange = may("assets.update");
  const { uid, code, categoryName, locationName, stockQuantity, currentValue } = asset;
  const open = (tab?: string) => () => router.push(assetPagePath(uid, tab));
  const brandAndModel = [asset.brand, asset.model].filter(Boolean).join(" ");
  const changes = [
    { label: "Réparer", icon: <Wrench {...icon} />, onClick: open("repairs") },
    { label: "Transférer", icon: <ArrowUpDown {...icon} />, onClick: open("transfers") },
  ];

  return (
    <CardAccueil
      variant="asset"
      eyebrow={
        <span className="compact:hidden">
          {asset.typeName || "Asset"} · <span className="inline-block">{code}</span>
        </span>
      }
      title={asset.name}
      subtitle={
        <>
          <span className="compact:hidden">
            {[brandAndModel, categoryName].filter(Boolean).join(" · ") || "Bien de l’espace"}
          </span>
          <span className="not-compact:hidden">{locationName || code}</span>
        </>
      }
      media={<AssetQrButton compact code={code} assetId={uid} />}
      status={<AssetStatusBadge status={asset.status} />}
      metrics={[
        asset.stockTracking
          ? { label: "En stock", value: stockQuantity === null ? "—" : formatNumber(stockQuantity) }
          : { label: "État matériel", value: assetConditionLabel(asset.conditionStatus) },
        {
          label: "Valeur actuelle",
          value: currentValue === null ? "—" : formatAccountingAmount(currentValue, asset.currency),
          explainsItself: currentValue !== null,
        },
        { label: "Santé", value: `${asset.healthScore}/100` },
      ]}
      // A compact card leaves them out, so that six fit on a phone.
      fields={[
        { label: "Catégorie", value: categoryName || "—", isBlank: true },
        { label: "Série", value: asset.serialNumber || "—", isBlank: true },
        { label: "Emplacement", value: locationName || "—", isBlank: true },
        { label: "Propriétaire", value: asset.ownerName || asset.ownerEmail || "—", isBlank: true },
      ]}
      footerNote={
        <>
          Mise à jour : <span className="inline-block">{formatAssetDate(asset.updatedAt)}</span>
        </>
      }
      onOpen={open()}
      primaryAction={{ label: "Voir le détail", onClick: open() }}
      secondaryAction={mayChange ? { label: "Réparer", onClick: open("repairs") } : undefined}
      menu={
        <MenuModal
          placement="bottom-right"
          ariaLabel={`Actions ${code}`}
          items={[
            { label: "Voir", icon: <Eye {...icon} />, onClick: open() },
            ...(mayChange ? changes : []),
            { label: `QR ${code}`, icon: <QrCode {...icon} />, onClick: () => openAssetQrCode(uid) },
          ]}
        />
      }
    />
  );
};

const openAssetQrCode = (uid: string) =>
  openAssetBlob({
    load: () => assetsApi.qrCodeBlob(uid),
    fileName: `qr-code-${uid}.png`,
    viewableTypes: ["image/png"],
    blockedMessage: "Le navigateur a bloqué la fenêtre du QR code.",
    failure: "Le chargement du QR code a reçu une erreur invalide.",
  });
