#include "model/objects/registration.h"

#include "common/text/translate.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "model/objects/barcodes/symbologies/registration.h"
#include "model/objects/barcodes/types/barcode_registry.h"
#include "model/objects/boxes/arc.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/lines/curve.h"
#include "model/objects/lines/poly_polygon.h"
#include "model/objects/primitives/glyph_cache.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/objects/text/text.h"

namespace orv {

void StartObjects() {
  using TZWDeRegister::RegisterShape;
  RegisterShape(TzelRectangle::kClass, N_("Rectangle"));
  RegisterShape(TzelPicture::kClass, N_("Picture"));
  RegisterShape(TzelEllipse::kClass, N_("Ellipse"));
  RegisterShape(TzelCircle::kClass, N_("Circle"));
  RegisterShape(TzelArc::kClass, N_("Arc"));
  RegisterShape(TzelPolyLine::kClass, N_("Polyline"));
  RegisterShape(TzelPolyBezier::kClass, N_("PolyBezier"));
  RegisterShape(TzelFreeLine::kClass, N_("FreeLine"));
  RegisterShape(TzelPolygon::kClass, N_("Polygon"));
  RegisterShape(TzelPolyPolygon::kClass, N_("PolyPolygon"));
  RegisterShape(TzelRuvo::kClass, N_("Ruvo"));
  RegisterShape(TzelText::kClass, N_("Text"));
  RegisterBarcodes();
}

void StopObjects() {
  TzelRegisterBarcode::ClearBarcodeList();
  TGlyphCache::FreeAll();
}

}  // namespace orv
