// Minimal derived classes to test the base classes of drawn objects, widgets and text-like
// packages.
#pragma once

#include "drawing/shapes/registry/shape_registry.h"
#include "model/document/roots/package.h"
#include "model/document/roots/printable_object.h"
#include "model/document/roots/widget.h"

namespace orv::testing {

template <typename T>
ShapePtr CreateSample() {
  return MakeShape<T>();
}

// A drawn object of 40 by 20 millimetres at (10, 5).
class TSampleObject : public TzelPrintableObject {
 public:
  static constexpr TZWDeShapeClass kClass{"TSampleObject", CreateSample<TSampleObject>};

  TSampleObject() {
    StoreShapeStyle(ShapeStyle() + TZWDeShapeStyle::zwssUsesBrush);
    TRectF box(10, 5, 50, 25);
    box.MMToInternalUnits();
    for (const TPointF corner : box.RectToArray()) Add(corner.x, corner.y);
  }

  void LoadFromXML(pugi::xml_node node, bool keepID) override {
    TzelPrintableObject::LoadFromXML(node, keepID);
    LoadBoundsFromXML(node);
    if (node.child("Broken")) throw std::runtime_error("broken");
  }
  void SaveToXML(pugi::xml_node node) const override {
    TzelPrintableObject::SaveToXML(node);
    SaveBoundsToXML(node);
  }
  const TPropertyTable& Published() const override {
    static const TPropertyTable kTable{kClass.Name, {}, &TzelPrintableObject::Published()};
    return kTable;
  }
};

// A widget that shows the number of printed labels, and counts how often its last client was
// removed.
class TSampleWidget : public TzelLinkedWidget {
 public:
  static constexpr TZWDeShapeClass kClass{"TSampleWidget", CreateSample<TSampleWidget>};

  void PrepareForPrinting() override { SetText("0"); }
  void ComputeNextValue(int, int targetQty, int remainingQty) override {
    SetText(QString::number(targetQty - remainingQty));
  }
  const TPropertyTable& Published() const override {
    static constexpr TPropertyTable kTable{kClass.Name, {}};
    return kTable;
  }

  int TimesLeftAlone = 0;

 protected:
  void DoNoClientAnymore() override { ++TimesLeftAlone; }
};

// A package that can show a data source and be one itself, as texts and barcodes can. It has the
// position and size of TSampleObject.
class TSampleText : public TzelPackage, public IzelLinkedWidget {
 public:
  static constexpr TZWDeShapeClass kClass{"TSampleText", CreateSample<TSampleText>};

  TSampleText() : IzelLinkedWidget(static_cast<TZWDeShapeBase&>(*this)) {
    StoreShapeStyle(ShapeStyle() - TZWDeShapeStyle::zwssIsContainer);
    StoreRotationCenter(TZWDeRotationCenter::zwdroRefPoint);
    SetMMBounds(10, 5, 40, 20);
    UpdateRefPoint();
  }

  void SetText(const QString& value) override {
    if (value == GetText()) return;
    TzelPackage::SetText(value);
    PropagateChanges();
  }
  void LoadFromXML(pugi::xml_node node, bool keepID) override {
    TzelPackage::LoadFromXML(node, keepID);
    LoadBoundsFromXML(node);
  }
  void SaveToXML(pugi::xml_node node) const override {
    TzelPackage::SaveToXML(node);
    SaveBoundsToXML(node);
  }
  const TPropertyTable& Published() const override {
    static const TPropertyTable kTable{kClass.Name, {}, &TzelPackage::Published()};
    return kTable;
  }
};

inline void RegisterSampleObjects() {
  for (const auto* shape : {&TSampleObject::kClass, &TSampleWidget::kClass, &TSampleText::kClass})
    TZWDeRegister::RegisterShape(*shape);
}

}  // namespace orv::testing
