// A layer: the top container of a drawing, which is on a surface. On a label, it represents a print
// head or marker.
#pragma once

#include "drawing/containers/container.h"
#include "drawing/containers/layer_defaults.h"

namespace orv {

enum class TZWDeKindOfLayer : uint8_t {
  zwdekoAll,
  zwdekol200,
  zwdekol300,
  zwdekol600,
  zwdekolLaser
};

// An interface for shapes that depend on the resolution of their layer.
class IzelLayerResChange {
 public:
  virtual void DoLayerResChange(TZWDeLayer& layer) = 0;

 protected:
  ~IzelLayerResChange() = default;
};

class ORVDRAWENGR_EXPORT TZWDeLayer : public TZWDeContainer {
 public:
  static const TZWDeShapeClass kClass;

  TZWDeLayer() = default;

  TZWDeLayer* AsLayer() override { return this; }
  // The layer's index on its surface, -1 without one.
  int GetIndex() const override;
  // The rectangle that the shapes are painted into: the page of the surface, or the layer's own
  // bounds without a surface.
  TRectF GetPage() const;

  // Whether a directly driven printer prints the layer even while it is hidden.
  bool OverrideVisibleProperty = true;
  bool NoSurface = false;  // not used by the drawing library

  bool PrintingAllowed() const { return FPrintingAllowed; }
  void SetPrintingAllowed(bool value);
  TZWDeKindOfLayer KindOfLayer() const { return FKindOfLayer; }
  void SetKindOfLayer(TZWDeKindOfLayer value);
  // The resolution of the print head in dots per millimetre.
  int GetResolution() const;

  // The pen, brush and gradient that shapes take over when they are inserted. Loading and pasting
  // insert shapes that have their own, so they hold a TSkipDefaults meanwhile.
  TzelLayerObjectsDefaultProperties& ObjectsDefaultProperties() { return FDefaults; }
  const TzelLayerObjectsDefaultProperties& ObjectsDefaultProperties() const { return FDefaults; }
  void SkipDefaultProperty() { FSkipDefaults.Begin(); }
  void UnskipDefaultProperty() { FSkipDefaults.End(); }
  virtual void AssignDefaultPropertiesToShape(TZWDeShapeBase& shape);

  // Pass the actions on to the surface. They are not added to the layer's own ActionList.
  void StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) override;
  void EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) override;
  void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) override;

  // A layer cannot be moved. Resizing it reports no change.
  void RecalculateBounds(bool /*force*/) override {}
  void MoveBy(float /*x*/, float /*y*/) override {}
  void Resize(float width, float height) override;
  int PointAt(TPointF, float) const override { return -1; }
  TPointF GetPointValue(int) const override { return {}; }
  void SetPointValue(int, TPointF) override {}
  void DrawSelection(QPainter&, double, double, const TZWDeDragPoint&, const TZWDeSelectionData&,
                     double) override {}

  // Ignores `keepID`: a layer always takes the stored identifier. Its geometry is not stored.
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  void LoadBoundsFromXML(pugi::xml_node) override {}
  void SaveBoundsToXML(pugi::xml_node) const override {}

  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;
  void DescribePlace(TzelHintInfo& hint) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TZWDeLayer() override = default;

  TRectF CalculateExtent() const override { return GetPage(); }
  void LeaveHolder() override;
  void PassChangeOn() override;
  void ShapeChanged(TZWDeShapeBase& shape) override;
  void ShapeInserted(TZWDeShapeBase& shape) override;
  void ShapeRemoved(TZWDeShapeBase& shape) override;
  void ShapeCleared(TZWDeShapeBase& container) override;
  void ShapeReordered(int curIndex, int newIndex) override;

 private:
  bool PassesActions() const { return GetSurface() && !GetNotifyLocked(); }

  TzelLayerObjectsDefaultProperties FDefaults;
  TNesting FSkipDefaults;
  TZWDeKindOfLayer FKindOfLayer = TZWDeKindOfLayer::zwdekoAll;
  bool FPrintingAllowed = true;
};

// While this guard lives, shapes that are put on the layer keep their own pens and brushes.
using TSkipDefaults =
    THold<TZWDeLayer, &TZWDeLayer::SkipDefaultProperty, &TZWDeLayer::UnskipDefaultProperty>;

}  // namespace orv
