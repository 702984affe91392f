// Saves and loads a shape as XML. Lengths are in millimetres there.
#include "base/number_text.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/lengths.h"

namespace orv {

using enum TZWDeShapeStyle;

void TZWDeShapeBase::SaveToXML(pugi::xml_node node) const {
  node.append_attribute("ID").set_value(FID);
  xml::Write(node, "Visible", Visible());
  xml::Write(node, "Locked", Locked());
  xml::Write(node, "Name", FName);
  xml::Write(node, "Text", GetText());
  xml::Write(node, "Rotation", Rotation());
  if (Has(zwssCanRotate)) xml::Write(node, "RotationPoint", RotationCenter());
  xml::Write(node, "Log", Log);
  if (!FUserData1.isEmpty()) xml::Write(node, "UserData1", FUserData1);
  if (!FUserData2.isEmpty()) xml::Write(node, "UserData2", FUserData2);
  if (Has(zwssUsesBrush)) Brush().SaveToXML(node.append_child("Brush"));
  if (Has(zwssUsesPen)) Pen().SaveToXML(node.append_child("Pen"));
  if (Has(zwssUsesFont)) Font().SaveToXML(node.append_child("Font"));
  if (Has(zwssUsesPicture)) {
    xml::Write(node, "PictureStyle", PictureStyle());
    Picture().SaveToXML(node.append_child("Picture"));
  }
  if (Has(zwssUsesGradient) && Gradient()) Gradient()->SaveToXML(node.append_child("Gradient"));
}

void TZWDeShapeBase::LoadFromXML(pugi::xml_node node, bool keepID) {
  if (!keepID) {
    const auto id = base::ParseInteger<int64_t>(node.attribute("ID").value());
    if (id) FID = static_cast<uint32_t>(*id);
  }
  StoreLocked(xml::ReadBool(node, "Locked", Locked()));
  StoreVisible(xml::ReadBool(node, "Visible", Visible()));
  SetText(xml::ReadText(node, "Text"));
  SetName(xml::ReadText(node, "Name"));
  if (Has(zwssCanRotate)) {
    StoreRotationCenter(xml::ReadOrdinal(node, "RotationPoint", TZWDeRotationCenter::zwdroPtGravity,
                                         TZWDeRotationCenter::zwdroRefPoint));
  }
  StoreRotation(xml::ReadReal(node, "Rotation", Rotation()));
  Log = xml::ReadBool(node, "Log", Log);
  FUserData1 = xml::ReadText(node, "UserData1", FUserData1);
  FUserData2 = xml::ReadText(node, "UserData2", FUserData2);

  const auto load = [&](TZWDeShapeStyle style, const char* name, auto&& object) {
    if (!Has(style)) return;
    if (const pugi::xml_node child = node.child(name)) object().LoadFromXML(child);
  };
  load(
      zwssUsesBrush, "Brush", [this]() -> auto& { return Brush(); });
  load(
      zwssUsesPen, "Pen", [this]() -> auto& { return Pen(); });
  load(
      zwssUsesFont, "Font", [this]() -> auto& { return Font(); });
  if (Has(zwssUsesPicture)) {
    StorePictureStyle(xml::ReadOrdinal(node, "PictureStyle", TZWDeShapePictureStyle::zwdspStretch,
                                       TZWDeShapePictureStyle::zwdspStretch));
  }
  load(
      zwssUsesPicture, "Picture", [this]() -> auto& { return Picture(); });
  load(
      zwssUsesGradient, "Gradient", [this]() -> auto& { return CreateGradient(), *Gradient(); });
  ForgetExtent();
}

void TZWDeShapeBase::SaveBoundsToXML(pugi::xml_node node) const {
  if (GetPointCount() > 0) {
    pugi::xml_node points = node.append_child("Points");
    for (int i = 0; i < GetPointCount(); ++i) {
      const TZWDePoint& point = *GetPoint(i);
      pugi::xml_node child = points.append_child("Point");
      xml::WritePosition(child, point.GetValue());
      if (!Has(zwssUsesPointControls)) continue;
      if (point.Control_1())
        xml::WritePosition(child.append_child("Control1"), point.Control_1()->GetValue());
      if (point.Control_2())
        xml::WritePosition(child.append_child("Control2"), point.Control_2()->GetValue());
    }
  }
  if (GetControlCount() > 0 && Has(zwssUsesControls)) {
    pugi::xml_node controls = node.append_child("Controls");
    for (int i = 0; i < GetControlCount(); ++i)
      xml::WritePosition(controls.append_child("Control"), GetControl(i)->GetValue());
  }
}

void TZWDeShapeBase::LoadBoundsFromXML(pugi::xml_node node) {
  const auto handle = [](pugi::xml_node child) -> TZWDePoint::ControlPtr {
    const TPointF offset = xml::ReadPosition(child);
    return offset == TPointF() ? nullptr : std::make_unique<TZWDePointControl>(offset);
  };
  const TShapeUpdate update(*this);
  {
    const TPointUpdate pointUpdate(*this);
    ClearPoints();
    for (const pugi::xml_node child : node.child("Points").children("Point")) {
      const TPointF position = xml::ReadPosition(child);
      TZWDePoint* const point = Add(position.x, position.y);
      if (!point || !Has(zwssUsesPointControls)) continue;
      point->SetControl_1(handle(child.child("Control1")));
      point->SetControl_2(handle(child.child("Control2")));
    }
  }
  if (!Has(zwssUsesControls)) return;
  const TControlUpdate controlUpdate(*this);
  ClearControls();
  for (const pugi::xml_node child : node.child("Controls").children("Control"))
    InsertControl(std::make_unique<TZWDeControl>(xml::ReadPosition(child)));
}

}  // namespace orv
