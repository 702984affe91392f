// Saving and copying of the bars' settings.
#include "base/scope_guard.h"
#include "drawing/xml/lengths.h"
#include "model/base/stored_fields.h"
#include "model/objects/barcodes/parts/barcode_part.h"
#include "model/objects/barcodes/parts/stored_options.h"

namespace orv {
namespace {

// Settings that some symbologies have, but do not store in documents.
void UnstoredFields(auto& settings, auto field) {
  field("NarrowElement", settings.NarrowElement);
  field("Ratio", settings.Ratio);
  field("UpBar", settings.UpBar);
  field("DownBar", settings.DownBar);
  field("Prefix", settings.Prefix);
  field("Suffix", settings.Suffix);
  field("ECIEncoding", settings.ECIEncoding, TzelECIEncoding::eciKorean);
}

}  // namespace

void TzelBarcodePart::CopyBCParams(const TzelBarcodePart& source) {
  const TShapeUpdate update(Recorder());
  const TBarSettings& from = source.FSettings;
  FSettings.Border = from.Border;
  FSettings.Inverted = from.Inverted;
  FSettings.WSarea = from.WSarea;
  FSettings.Prefix = from.Prefix;
  FSettings.Suffix = from.Suffix;
  FSettings.UpBar = from.UpBar;
  FSettings.DownBar = from.DownBar;
  FSettings.NarrowElement = from.NarrowElement;
  // The ratio is copied only between symbologies that use it.
  if (source.FBarcodeType == FBarcodeType ||
      (HasRatio(source.FBarcodeType) && HasRatio(FBarcodeType)))
    FSettings.Ratio = from.Ratio;
  Constrain();
  FNeedToRecalculate = true;
}

void TzelBarcodePart::CopyOptions(const TzelBarcodePart& source) {
  const TStoredBars& own = StoredBarsOf(FBarcodeType);
  const TStoredBars& other = StoredBarsOf(source.FBarcodeType);
  if (own.Family != other.Family) return;
  for (const TStoredOption* const option : own.Options) {
    if (option->Copy && std::ranges::count(other.Options, option) > 0)
      option->Copy(FSettings, source.FSettings);
  }
  FSettings.ECIEncoding = source.FSettings.ECIEncoding;
  NeedToRecalculate();
}

void TzelBarcodePart::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(Recorder());
  const TZWDeShapeStyles style = ShapeStyle();
  StoreShapeStyle(style - TZWDeShapeStyle::zwssUsesPicture);
  const base::ScopeGuard done([&] { StoreShapeStyle(style); });
  TzelCustomRectangle::LoadFromXML(node, keepID);
  const TRectF bounds = xml::ReadRect(node.child("Rect"));
  SetBox(bounds);
  StoreHeight(bounds.Height());
  LoadBarSettings(FBarcodeType, FSettings, node);
  Constrain();
  FNeedToRecalculate = true;
}

void TzelBarcodePart::SaveToXML(pugi::xml_node node) const {
  TzelCustomRectangle::SaveToXML(node);
  if (const QImage image = FBitmap.ToImage(Colors()); !image.isNull()) {
    TZWDePicture picture;
    picture.Picture().SetImage(image);
    picture.SetTransparent(FSettings.DrawTransparent && !FSettings.Inverted);
    pugi::xml_node element = node.child("Picture");
    element.remove_children();
    element.remove_attributes();
    picture.SaveToXML(element);
  }
  if (FBarsOwner && FBarsOwner->HasLine()) xml::Write(node, "Interpretation", GetInterpretation());
  SaveBarSettings(FBarcodeType, FSettings, node);
}

void TzelBarcodePart::SaveSettings(pugi::xml_node node) const {
  SaveBarSettings(FBarcodeType, FSettings, node);
  UnstoredFields(FSettings, xml::TWriter{node.append_child("Unstored")});
  xml::Write(node, "Height", FHeight);
}

void TzelBarcodePart::RestoreSettings(pugi::xml_node node) {
  LoadBarSettings(FBarcodeType, FSettings, node);
  UnstoredFields(FSettings, xml::TReader{node.child("Unstored")});
  FHeight = xml::ReadReal(node, "Height", FHeight);
  NeedToRecalculate();
}

}  // namespace orv
