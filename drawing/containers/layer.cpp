#include "drawing/containers/layer.h"

#include "drawing/geometry/rounding.h"
#include "drawing/shapes/hint_line.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/shapes/shape_surface.h"
#include "drawing/xml/xml_values.h"

namespace orv {

using namespace Qt::StringLiterals;
using enum TZWDeShapeStyle;

const TZWDeShapeClass TZWDeLayer::kClass{"TZWDeLayer",
                                         [] { return ShapePtr(MakeShape<TZWDeLayer>()); }};

namespace {

// Calls `tell` for each shape, also in groups and packs, but not for the parts of texts and
// barcodes.
template <typename F>
void ForEachShape(const TZWDeContainer& container, F tell) {
  for (int i = container.ItemCount() - 1; i >= 0; --i) {
    TZWDeShapeBase& shape = *container.GetItem(i);
    tell(shape);
    const TZWDeContainer* const inner = AsContainer(shape);
    if (inner && shape.Has(zwssIsContainer)) ForEachShape(*inner, tell);
  }
}

}  // namespace

int TZWDeLayer::GetIndex() const {
  return GetSurface() ? GetSurface()->IndexOf(*this) : -1;
}

TRectF TZWDeLayer::GetPage() const {
  if (GetSurface()) return GetSurface()->GetLayerRect();
  const TRectF bounds = GetBounds();
  return {0, 0, RoundToEven(bounds.Width()), RoundToEven(bounds.Height())};
}

int TZWDeLayer::GetResolution() const {
  switch (FKindOfLayer) {
    case TZWDeKindOfLayer::zwdekol200:
      return 8;
    case TZWDeKindOfLayer::zwdekol300:
      return 12;
    default:
      return 24;
  }
}

void TZWDeLayer::SetPrintingAllowed(bool value) {
  if (value == FPrintingAllowed) return;
  const TShapeUpdate update(*this);
  FPrintingAllowed = value;
  ForEachShape(*this, [](TZWDeShapeBase& shape) {
    const TZWDeContainer* const container = AsContainer(shape);
    if (!container || !container->IsPack()) return;
    // Packages are grey on a layer that is not printed.
    TShapeLook& look = shape;
    look.BrushChanged();
    look.PenChanged();
  });
  Changed();
}

void TZWDeLayer::SetKindOfLayer(TZWDeKindOfLayer value) {
  if (value == FKindOfLayer) return;
  const TShapeUpdate update(*this);
  FKindOfLayer = value;
  ForEachShape(*this, [this](TZWDeShapeBase& shape) {
    if (auto* const listener = dynamic_cast<IzelLayerResChange*>(&shape))
      listener->DoLayerResChange(*this);
  });
  Changed();
}

void TZWDeLayer::AssignDefaultPropertiesToShape(TZWDeShapeBase& shape) {
  const TShapeUpdate update(shape);
  if (FDefaults.UseDefaultBrush && shape.Has(zwssUsesBrush)) shape.SetBrushRec(FDefaults.Brush);
  if (FDefaults.UseDefaultPen && shape.Has(zwssUsesPen)) {
    if (shape.Has(zwssNoPenWidth)) {
      shape.Pen().AssignRec2(FDefaults.Pen);
    } else {
      shape.SetPenRec(FDefaults.Pen);
    }
  }
  if (FDefaults.UseDefaultGradient && shape.Has(zwssUsesGradient))
    shape.SetGradientRec(FDefaults.Gradient);
}

void TZWDeLayer::StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  if (PassesActions()) GetSurface()->StartAction(shape, action, propName);
}
void TZWDeLayer::EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  if (PassesActions()) GetSurface()->EndAction(shape, action, propName);
}
void TZWDeLayer::NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  if (PassesActions()) GetSurface()->NotifyUndo(shape, action, propName);
}

void TZWDeLayer::Resize(float width, float height) {
  const TRectF r = GetBounds();
  StoreBounds({r.Left, r.Top, r.Left + width, r.Top + height});
}

void TZWDeLayer::LeaveHolder() {
  if (GetSurface()) GetSurface()->RemoveLayer(*this).release();
}

void TZWDeLayer::PassChangeOn() {
  if (GetSurface()) GetSurface()->LayerChanged(*this);
}

void TZWDeLayer::ShapeChanged(TZWDeShapeBase& shape) {
  if (GetSurface()) GetSurface()->ShapeChanged(shape);
}
void TZWDeLayer::ShapeInserted(TZWDeShapeBase& shape) {
  if (!FSkipDefaults.IsOpen()) AssignDefaultPropertiesToShape(shape);
  if (GetSurface()) GetSurface()->ShapeInserted(shape);
}
void TZWDeLayer::ShapeRemoved(TZWDeShapeBase& shape) {
  if (GetSurface()) GetSurface()->ShapeRemoved(shape);
}
void TZWDeLayer::ShapeCleared(TZWDeShapeBase& container) {
  if (GetSurface()) GetSurface()->ShapeCleared(container);
}
void TZWDeLayer::ShapeReordered(int curIndex, int newIndex) {
  if (GetSurface()) GetSurface()->ShapeReordered(*this, curIndex, newIndex);
}

void TZWDeLayer::SaveToXML(pugi::xml_node node) const {
  TZWDeContainer::SaveToXML(node);
  xml::Write(node, "PrintingAllowed", FPrintingAllowed);
  xml::Write(node, "Kind", FKindOfLayer);
  xml::Write(node, "Override", OverrideVisibleProperty);
  FDefaults.SaveToXML(node.append_child("DefaultProperties"));
}

void TZWDeLayer::LoadFromXML(pugi::xml_node node, bool /*keepID*/) {
  TZWDeContainer::LoadFromXML(node, false);
  FPrintingAllowed = xml::ReadBool(node, "PrintingAllowed", FPrintingAllowed);
  FKindOfLayer = xml::ReadOrdinal(node, "Kind", FKindOfLayer, TZWDeKindOfLayer::zwdekolLaser);
  OverrideVisibleProperty = xml::ReadBool(node, "Override", OverrideVisibleProperty);
  if (const pugi::xml_node defaults = node.child("DefaultProperties"))
    FDefaults.LoadFromXML(defaults);
}

void TZWDeLayer::GetZelOfficeHint(QPoint point, TzelHintInfo& hint) {
  TZWDeContainer::GetZelOfficeHint(point, hint);
  hint.Notes += HintLine(N_("Owner layer"), " ", Name()) + u"<BR>"_s;
  hint.Notes += HintLine(N_("Visible"), ": ", HintWord(Visible())) + u"<BR>"_s;
  hint.Notes += HintLine(N_("Printing allowed"), ": ", HintWord(FPrintingAllowed)) + u"<BR>"_s;
}

void TZWDeLayer::DescribePlace(TzelHintInfo& hint) const {
  hint.Notes += HintLine(N_("Owner layer"), ": ", Name()) + u"<BR>"_s;
  hint.Notes += HintLine(N_("Printing allowed"), ": ", HintWord(FPrintingAllowed));
}

const TPropertyTable& TZWDeLayer::Published() const {
  static constexpr TPropertyTable kTable{"TZWDeLayer", {}};
  return kTable;
}

}  // namespace orv
