#include "plugins/designer/frame/formatting.h"

#include "drawing/containers/group.h"
#include "drawing/containers/shape_tree.h"
#include "model/document/parts/recorded.h"
#include "model/objects/text/text.h"
#include "plugins/designer/frame/each_selected.h"

namespace orv {
namespace {

template <typename T, typename F>
bool AnySelected(const TZWDeEditor& editor, F holds) {
  return std::ranges::any_of(editor.Selections(), [&](TZWDeShapeBase* shape) {
    auto* const object = dynamic_cast<T*>(shape);
    return object && holds(*object);
  });
}

bool HasOneColor(const TZWDeShapeBase& shape) {
  return shape.Brush().GetColor() == shape.Pen().Color();
}

void PassInvisibleOn(TZWDeShapeBase& shape, bool value) {
  if (auto* const widget = dynamic_cast<IzelQuillanWidget*>(&shape))
    return widget->SetInvisible(value);
  for (const ShapePtr& member : MembersOf(shape)) PassInvisibleOn(*member, value);
}

}  // namespace

void SetFont(TZWDeEditor& editor, const QString& name) {
  ChangeSelected<TzelText>(editor, [&](TzelText& text) { text.TextFont().SetName(name); });
}

void SetFontSize(TZWDeEditor& editor, double size) {
  ChangeSelected<TzelText>(
      editor, [&](TzelText& text) { text.TextFont().SetHeight(static_cast<float>(size)); });
}

void SetFontSqueeze(TZWDeEditor& editor, int squeeze) {
  ChangeSelected<TzelText>(editor, [&](TzelText& text) { text.SetSqueeze(squeeze); });
}

void SetFontAttribute(TZWDeEditor& editor, TFontStyle attribute, bool value) {
  ChangeSelected<TzelText>(editor, [&](TzelText& text) {
    const TFontStyles style = text.TextFont().Style();
    text.TextFont().SetStyle(value ? style + attribute : style - attribute);
  });
}

bool FontAttributeChecked(const TZWDeEditor& editor, TFontStyle attribute) {
  // Checks the font style first, because that is faster than dynamic_cast.
  return std::ranges::any_of(editor.Selections(), [&](const TZWDeShapeBase* shape) {
    return shape->Font().Style().Contains(attribute) && dynamic_cast<const TzelText*>(shape);
  });
}

void AlignTextHorizontally(TZWDeEditor& editor, TAlignment value) {
  ChangeSelected<TzelPackage>(editor, [&](TzelPackage& package) { package.SetAlignment(value); });
}

bool TestAlignedChecked(const TZWDeEditor& editor, TAlignment value) {
  return AnySelected<TzelPackage>(
      editor, [&](const TzelPackage& package) { return package.Alignment() == value; });
}

void SetPenColor(TZWDeEditor& editor, TColor color) {
  ChangeSelected(editor, [&](TZWDeShapeBase& shape) {
    if (HasOneColor(shape)) shape.Brush().SetColor(color);
    shape.Pen().SetColor(color);
  });
}

void SetBrushColor(TZWDeEditor& editor, TColor color) {
  ChangeSelected(editor, [&](TZWDeShapeBase& shape) {
    if (HasOneColor(shape)) shape.Pen().SetColor(color);
    // The shape may have no fill style yet, which would make the new colour invisible.
    if (shape.Brush().GetColor() == clNone) shape.Brush().SetStyle(TBrushStyle::bsSolid);
    shape.Brush().SetColor(color);
  });
}

void SetPenSize(TZWDeEditor& editor, double size) {
  ChangeSelected<TzelPrintableObject>(
      editor, [&](TZWDeShapeBase& shape) { shape.Pen().SetWidth(static_cast<float>(size)); });
}

void SetPenStyle(TZWDeEditor& editor, TPenStyle style) {
  ChangeSelected<TzelPrintableObject>(editor,
                                      [&](TZWDeShapeBase& shape) { shape.Pen().SetStyle(style); });
}

void SetBrushStyle(TZWDeEditor& editor, TBrushStyle style) {
  ChangeSelected(editor, [&](TZWDeShapeBase& shape) { shape.Brush().SetStyle(style); });
}

void SetInvisible(TZWDeEditor& editor, bool value) {
  ChangeSelected(editor, [&](TZWDeShapeBase& shape) { PassInvisibleOn(shape, value); });
}

std::optional<bool> InvisibilityOf(const TZWDeShapeBase& shape) {
  if (!dynamic_cast<const TZWDeGroup*>(&shape)) {
    const auto* const widget = dynamic_cast<const IzelQuillanWidget*>(&shape);
    return widget ? std::optional(widget->GetInvisible()) : std::nullopt;
  }
  for (const ShapePtr& member : MembersOf(shape)) {
    if (const auto invisible = InvisibilityOf(*member)) return invisible;
  }
  return std::nullopt;
}

void SetRuvoCodePosition(TZWDeEditor& editor, TRuvoCodePosition position) {
  ChangeSelected<TzelRuvo>(editor, [&](TzelRuvo& code) { code.SetRuvoCodePosition(position); });
}

void RemoveLinks(TZWDeEditor& editor) {
  ChangeSelected(editor, [](TZWDeShapeBase& shape) {
    using enum TzelDataBehavior;
    if (!dynamic_cast<TDrawnObject*>(&shape) || shape.GetDataBehavior() == zeldbNone) return;
    // Links do not record undo steps themselves. No property has this name, so undo stores the
    // whole object.
    RecordChange(shape, "RemoveLink", [&] { shape.SetDataBehavior(zeldbNone); });
  });
}

}  // namespace orv
