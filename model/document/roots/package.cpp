// The names, colours and saving of a package.
#include "model/document/roots/package.h"

#include "common/text/translate.h"
#include "drawing/shapes/hint_line.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"
#include "model/document/parts/naming.h"
#include "model/document/roots/common_properties.h"
#include "model/document/roots/members.h"

namespace orv {

using enum TzelDataBehavior;

namespace {

QString DescribeSource(const TzelDatalink& link) {
  const QString behavior = Tr(kDataBehaviorNames[static_cast<int>(link.GetDataBehavior())]);
  if (!link.Variable()) return behavior;
  const QString kind =
      TZWDeRegister::FindShapeDisplayName(QString::fromLatin1(link.Variable()->ClassName()));
  return kind.isEmpty() ? behavior : behavior + QStringLiteral(", ") + kind;
}

// Stores the package's bounds with its angle, because rotating it back does not restore the
// position exactly.
void SaveTurn(const TPublisher& object, pugi::xml_node node) {
  const auto& package = dynamic_cast<const TzelPackage&>(object);
  node.append_attribute("Action") = static_cast<int>(TZWDeAction::zwacSizing);
  xml::Write(node, "Rotation", package.Rotation());
  package.SaveBoundsToXML(node);
}

void RestoreTurn(TPublisher& object, pugi::xml_node node) {
  auto& package = dynamic_cast<TzelPackage&>(object);
  package.SetRotation(xml::ReadReal(node, "Rotation", package.Rotation()));
  package.LoadBoundsFromXML(node);
}

}  // namespace

const TZWDeShapeClass TzelPackage::kClass{"TzelPackage",
                                          [] { return ShapePtr(MakeShape<TzelPackage>()); }};

TzelPackage::TzelPackage()
    : TExportedObject(static_cast<TZWDeShapeBase&>(*this), false),
      TDrawnObject(static_cast<TZWDeShapeBase&>(*this)) {
  StoreShapeStyle(ShapeStyle() - TZWDeShapeStyle::zwssUsesBrush);
}

void TzelPackage::SetQuillanName(const QString& value) {
  if (value == GetQuillanName()) return;
  if (GetOwner()) CheckForNameValidity(value);
  if (!QuillanNameNotUnique) CheckQuillanNameUnique(value);
  ChangeQuillanName(value);
}

void TzelPackage::SetInvisible(bool value) {
  SetRecorded(*this, FInvisible, value, "Invisible", [&] {
    SetMembersInvisible(*this, value);
    BrushChanged();
  });
}

void TzelPackage::SaveInvisible(pugi::xml_node node) const {
  SaveInvisibility(*this, node);
}

void TzelPackage::RestoreInvisible(pugi::xml_node node) {
  RestoreInvisibility(*this, node);
}

TColor TzelPackage::GetBrushColor() const {
  return FInvisible ? clSilver : TZWDePackage::GetBrushColor();
}

TBrushStyle TzelPackage::GetBrushStyle() const {
  return FInvisible ? TBrushStyle::bsBDiagonal : TZWDePackage::GetBrushStyle();
}

TColor TzelPackage::GetPenColor() const {
  return FInvisible ? clSilver : TZWDePackage::GetPenColor();
}

void TzelPackage::GetZelOfficeHint(QPoint point, TzelHintInfo& hint) {
  TZWDePackage::GetZelOfficeHint(point, hint);
  AddHintLine(hint, N_("Quillan name"), GetQuillanName());
  AddHintLine(hint, N_("Data behavior"), DescribeSource(DataLink()));
  AddHintLine(hint, N_("Invisible"), HintWord(FInvisible));
  AddHintLine(hint, N_("Summary"), FSummary);
}

void TzelPackage::SetDataBehavior(TzelDataBehavior value) {
  if (value == zeldbNone || value == zeldbBarcodeWizard) DataLink().ClearLink();
}

void TzelPackage::Assign(const TZWDeShapeBase& source) {
  const TShapeUpdate update(*this);
  if (const auto* const package = dynamic_cast<const TzelPackage*>(&source)) {
    FInvisible = package->FInvisible;
    FSummary = package->FSummary;
    QuillanNameNotUnique = package->QuillanNameNotUnique;
    StoreQuillanName(package->GetQuillanName());
    AssignParts(*package);
    SetBounds(package->GetBounds());
  }
  TZWDePackage::Assign(source);
}

void TzelPackage::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TZWDePackage::LoadFromXML(node, keepID);
  LoadExported(node);
  FSummary = xml::ReadText(node, "Summary", FSummary);
  FAlignment = xml::ReadOrdinal(node, "Alignment", TAlignment::taLeftJustify, TAlignment::taCenter);
  FShowRefPoint = xml::ReadBool(node, "ShowRefPt", FShowRefPoint);
  LoadParts(node);
}

void TzelPackage::SaveToXML(pugi::xml_node node) const {
  TZWDePackage::SaveToXML(node);
  SaveExported(node);
  // The base class has written the rotation already, but the file format has it twice.
  xml::Write(node, "Rotation", Rotation());
  xml::Write(node, "Alignment", FAlignment);
  xml::Write(node, "ShowRefPt", FShowRefPoint);
  SaveParts(node);
  if (!FSummary.isEmpty())
    node.insert_move_after(xml::Write(node, "Summary", FSummary), node.child("SplitColors"));
}

const TPublishedProperty* TzelPackage::FindUndoProperty(QStringView name) const {
  using T = TzelPackage;
  static constexpr TPublishedProperty kUndo[] = {
      Undoable<&T::ShowRefPoint, &T::SetShowRefPoint>("ShowRefPt"),
      UndoableState<"Invisible", &T::SaveInvisible, &T::RestoreInvisible>(),
      recorded::StateProperty<"Rotation", &SaveTurn, &RestoreTurn>(),
      UndoableState<"Alignment", &T::SaveWidthRule, &T::RestoreWidthRule>(),
      UndoableState<"MaxWidth", &T::SaveWidthRule, &T::RestoreWidthRule>()};
  const TPublishedProperty* const inherited =
      FindUndo(NameUndoProperties(), name,
               FindUndo(PartUndoProperties(), name, TZWDePackage::FindUndoProperty(name)));
  return FindUndo(kUndo, name, inherited);
}

const TPropertyTable& TzelPackage::Published() const {
  using T = TzelPackage;
  static constexpr TPublishedProperty kProperties[] = {
      kLeftProperty,
      kTopProperty,
      Publish<&T::GetWidth, &T::SetWidth, T>("Width", "Single"),
      Publish<&T::GetHeight, &T::SetHeight, T>("Height", "Single"),
      Publish<&T::Summary, &T::SetSummary>("Summary", "string"),
      Publish<&T::GetFLParams, nullptr, T>("FLLaserParams", "TzelFLParams"),
      Publish<&T::GetDPLParams, nullptr, T>("DPLLaserParams", "TzelDPLParams"),
      kUserData1Property,
      kUserData2Property,
  };
  static const TPropertyTable kTable{"TzelPackage", kProperties, &TZWDePackage::Published()};
  return kTable;
}

}  // namespace orv
