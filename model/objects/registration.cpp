#include "model/objects/registration.h"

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
  RegisterShape(TzelRectangle::kClass, "Rectangle");
  RegisterShape(TzelPicture::kClass, "Picture");
  RegisterShape(TzelEllipse::kClass, "Ellipse");
  RegisterShape(TzelCircle::kClass, "Circle");
  RegisterShape(TzelArc::kClass, "Arc");
  RegisterShape(TzelPolyLine::kClass, "Polyline");
  RegisterShape(TzelPolyBezier::kClass, "PolyBezier");
  RegisterShape(TzelFreeLine::kClass, "FreeLine");
  RegisterShape(TzelPolygon::kClass, "Polygon");
  RegisterShape(TzelPolyPolygon::kClass, "PolyPolygon");
  RegisterShape(TzelRuvo::kClass, "Ruvo");
  RegisterShape(TzelText::kClass, "Text");
  RegisterBarcodes();
}

void StopObjects() {
  TzelRegisterBarcode::ClearBarcodeList();
  TGlyphCache::FreeAll();
}

}  // namespace orv
