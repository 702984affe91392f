// Saving, undo and published properties of barcodes.
#include "drawing/xml/lengths.h"
#include "model/base/stored_fields.h"
#include "model/document/roots/members.h"
#include "model/objects/barcodes/object/barcode_properties.h"
#include "model/objects/barcodes/parts/bar_rules.h"

namespace orv {
namespace {

// Returns whether undo stores all settings for an action with this name. Most of these actions
// change further values, such as the size of the bars.
bool ChangesSettings(QStringView action) {
  static const QStringList kActions =
      QStringLiteral(
          "Left Top Right Bottom Height Rotation Alignment MaxWidth MSepCell Interpretation "
          "TextFont Prefix Suffix WSarea Inverted Border BCDrawTransp NarrowElement Ratio Bars "
          "UpBar DownBar MOD FULL XHRI Code128subset NOCHECK SC DotSize ECIEncoding "
          "ErrorLevelNumber ErrorLevelType MODEL UTF8Header RECT Size COLS MODE ModWidth ModHeight "
          "barRSS14CompositeData DotHeight barRSS14Mode barRSS14ExpandedMode BarCodePart")
          .split(u' ');
  return kActions.contains(action);
}

}  // namespace

void TzelBarcode::SaveToXML(pugi::xml_node node) const {
  TzelPackage::SaveToXML(node);
  TzelPackage::SaveBoundsToXML(node);
  xml::Write(node, "MSepCell", FMarkEachCellSeparately);
  xml::TWriter{node}.Optional("MaxWidth", FMaxWidth);
  FBarcodePart->SaveToXML(node.append_child("BarCodePart"));
  if (FBCConstruction) FBCConstruction->SaveToXML(node.append_child("Construct"));
}

void TzelBarcode::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TNotifyLock lock(*this);
  const TShapeUpdate update(*this);
  FHasFill = true;
  // Reading the links updates them with data from their sources. The old items must not react to
  // that.
  FBCConstruction.reset();
  // Stored directly, because the setter of some symbologies refuses an empty text.
  if (xml::ReadText(node, "Text").isEmpty()) StoreText({});
  TzelPackage::LoadFromXML(node, keepID);
  if (!node.child("RotationPoint")) StoreRotationCenter(TZWDeRotationCenter::zwdroRefPoint);
  StoreRotation(static_cast<float>(QuarterTurns(Rotation()) * 90));
  FMarkEachCellSeparately = xml::ReadBool(node, "MSepCell", FMarkEachCellSeparately);
  FMaxWidth = xml::ReadReal(node, "MaxWidth", 0.0f);

  const pugi::xml_node part = node.child("BarCodePart");
  if (part) {
    FBarcodePart->LoadFromXML(part, false);
    FBarcodePart->SetText(GetText());
    SetBrush(FBarcodePart->Brush());
    SetPen(FBarcodePart->Pen());
  }
  LoadLine(node);
  SetMembersInvisible(*this, FInvisible);
  if (const pugi::xml_node items = node.child("Construct")) GetBCConstruction().LoadFromXML(items);
  PlaceOnStored(xml::ReadRect((part.child("Rect") ? part : node).child("Rect")),
                node.child("Rect"));
}

void TzelBarcode::PlaceOnStored(const TRectF& bars, pugi::xml_node rect) {
  // The stored reference point is exact, unless it is missing or does not match the bounds.
  constexpr float kTolerance = 0.5f;
  const TPointF stored(xml::ReadLength(rect, "RefPtX"), xml::ReadLength(rect, "RefPtY"));
  const TPointF anchor = AnchorOf(bars);
  SetRefPoint(TRectF(TRectF::At(anchor)).Grown(kTolerance).Contains(stored) ? stored : anchor);
  FBarcodePart->StoreHeight(RefPoint().y - bars.Top);
  FBarcodePart->RecalculateBarCode();
}

void TzelBarcode::SaveBoundsToXML(pugi::xml_node node) const {
  TzelPackage::SaveBoundsToXML(node);
  if (IsSizingRecord(node)) SaveSettings(node.append_child("Settings"));
}

void TzelBarcode::LoadBoundsFromXML(pugi::xml_node node) {
  const TNotifyLock lock(*this);
  const TShapeUpdate update(*this);
  if (const pugi::xml_node settings = node.child("Settings")) return RestoreSettings(settings);
  SetBounds(xml::ReadRect(node.child("Rect")));
}

void TzelBarcode::SaveSettings(pugi::xml_node node) const {
  xml::WritePosition(node, RefPoint());
  xml::Write(node, "Rotation", Rotation());
  xml::Write(node, "Alignment", FAlignment);
  xml::Write(node, "MaxWidth", FMaxWidth);
  xml::Write(node, "MSepCell", FMarkEachCellSeparately);
  FBarcodePart->SaveSettings(node.append_child("BarCodePart"));
}

void TzelBarcode::RestoreSettings(pugi::xml_node node) {
  SetRefPoint(xml::ReadPosition(node));
  StoreRotation(xml::ReadReal(node, "Rotation", Rotation()));
  FAlignment = xml::ReadOrdinal(node, "Alignment", FAlignment, TAlignment::taCenter);
  FMaxWidth = xml::ReadReal(node, "MaxWidth", FMaxWidth);
  FMarkEachCellSeparately = xml::ReadBool(node, "MSepCell", FMarkEachCellSeparately);
  FBarcodePart->RestoreSettings(node.child("BarCodePart"));
  FBarcodePart->RecalculateBarCode();
}

void TzelBarcode::SaveContent(pugi::xml_node node) const {
  xml::Write(node, "Text", GetText());
  SaveSettings(node);
}

void TzelBarcode::RestoreContent(pugi::xml_node node) {
  StoreText(xml::ReadText(node, "Text"));
  RestoreSettings(node);
}

void TzelBarcode::StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  if (&shape == this) TzelPackage::StartAction(shape, action, propName);
}

void TzelBarcode::EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  if (&shape == this) TzelPackage::EndAction(shape, action, propName);
}

void TzelBarcode::NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  if (&shape == this) TzelPackage::NotifyUndo(shape, action, propName);
}

const TPublishedProperty* TzelBarcode::FindUndoProperty(QStringView name) const {
  using T = TzelBarcode;
  static constexpr auto kSettings =
      UndoableState<"BarCodePart", &T::SaveSettings, &T::RestoreSettings>();
  static constexpr auto kContent = UndoableState<"Text", &T::SaveContent, &T::RestoreContent>();
  if (name == u"Text") return &kContent;
  return ChangesSettings(name) ? &kSettings : TzelPackage::FindUndoProperty(name);
}

const TPropertyTable& TzelBarcode::Published() const {
  using T = TzelBarcode;
  // clang-format off
  static constexpr const char* kTypes[kBarcodeTypeCount] = {
      "bcBarcode_Interleaved2of5", "bcBarcode_Add_On2", "bcBarcode_Add_On5", "bcBarcode_Aztec",
      "bcBarcode_Codabar", "bcBarcode_Code39", "bcBarcode_Code93", "bcBarcode_Code128",
      "bcBarcode_CodablockF", "bcBarcode_DataMatrix", "bcBarcode_DBP", "bcBarcode_EAN_8",
      "bcBarcode_EAN_13", "bcBarcode_EAN_128", "bcBarcode_EAN_18", "bcBarcode_FIM",
      "bcBarcode_HIBC", "bcBarcode_ITF14", "bcBarcode_JAN_8", "bcBarcode_JAN_13",
      "bcBarcode_Maxicode", "bcBarcode_MicroPDF417", "bcBarcode_MSI", "bcBarcode_PDF417",
      "bcBarcode_Plessey", "bcBarcode_Postnet", "bcBarcode_PZN", "bcBarcode_QR",
      "bcBarcode_RSS14", "bcBarcode_RSS14_Limited", "bcBarcode_RSS14_Expanded", "bcBarcode_SCC14",
      "bcBarcode_UPC_A", "bcBarcode_UPC_E", "bcBarcode_UPC_E0", "bcBarcode_EAN_Datamatrix"};
  // clang-format on
  static constexpr TPublishedProperty kProperties[] = {
      kDataBehaviorProperty,
      kDataLinkProperty<TzelPackage>,
      kInvisibleProperty<TzelPackage>,
      kPenProperty,
      kQuillanNameProperty<TzelPackage>,
      Publish<&T::GetText, &T::SetText>("Text", "string"),
      Publish<&T::Rotation, &T::SetRotation>("Rotation", "Single"),
      Publish<&T::GetDrawTransparent, &T::SetDrawTransparent>("DrawTransparent", "Boolean", "",
                                                              kBooleanNames),
      BarcodeOption<&T::GetBarcodeType>("BarcodeType", "TzelBarcodeType", kTypes),
      BarcodeOption<&T::GetPrefix, &T::SetPrefix>("Prefix", "string"),
      BarcodeOption<&T::GetSuffix, &T::SetSuffix>("Suffix", "string"),
      BarcodeFlag<&T::MarkEachCellSeparately, &T::SetMarkEachCellSeparately>(
          "MarkEachCellSeparately"),
      BarcodeFlag<&T::GetInverted, &T::SetInverted>("Inverted"),
      BarcodeFlag<&T::GetWSArea, &T::SetWSArea>("WSArea")};
  static const TPropertyTable kTable{"TzelBarcode", kProperties, &TzelPackage::Published()};
  return kTable;
}

}  // namespace orv
