#include "driver/render/barcodes/barcode_object.h"

#include "driver/modeldb/loading/model_barcodes.h"
#include "driver/render/barcodes/generator.h"
#include "driver/render/symbologies/type_groups.h"

namespace thermdrv {

bool DrawBarcodeObject(DriverPdev& pdev, const Rect& rect, RecordView record) {
  const int type = record.Get<BarcodeRecordHead>(0).Type;
  const BarcodeElement element{pdev, rect, record, type};
  if (base::IsOneOf(type, "RSS"_barcode, "RSS EXP STACKED"_barcode)) return EmitRssBarcode(element);

  const ModelBarcode* definition = FindModelBarcode(pdev.Model.get(), type);
  if (!definition) return false;
  if (IsPdf417(type)) return EmitPdf417Barcode(element, *definition);
  if (IsDataMatrix(type)) return EmitDataMatrixBarcode(element, *definition);
  if (IsQr(type)) return EmitQrBarcode(element, *definition);
  if (type == "MAXICODE"_barcode) return EmitMaxiCodeBarcode(element);
  if (type == "AZTEC"_barcode) return EmitAztecBarcode(element);
  return EmitLinearBarcode(element, *definition);
}

}  // namespace thermdrv
