#include "plugins/designer/frame/arrange.h"

#include <libintl.h>

#include "common/units.h"
#include "drawing/containers/shape_tree.h"
#include "model/document/groups/group.h"
#include "model/document/groups/pack.h"
#include "model/document/settings/layout_properties.h"
#include "model/objects/boxes/picture.h"
#include "model/objects/text/text.h"
#include "packages/framework/forms/task_dialog.h"
#include "plugins/designer/frame/each_selected.h"

namespace orv {
namespace {

// Moves each selected object by the distance that `offset` returns for it, in internal units.
template <typename F>
void MoveSelected(TZWDeEditor& editor, F offset) {
  ChangeSelected(editor, [&](TZWDeShapeBase& shape) {
    const TPointF by = offset(shape);
    if (by == TPointF()) return;
    editor.NotifyUndo(shape, TZWDeAction::zwacSizing);
    const TNotifyLock lock(shape);
    shape.MoveByWithRef(by.x, by.y);
  });
}

constexpr TPointF kAcross{1, 0};
constexpr TPointF kDown{0, 1};

// Moves all objects along the axis, so that `place` returns the same position as for the first one.
template <typename Place>
void AlignToFirst(TZWDeEditor& editor, TPointF axis, Place place) {
  const std::vector<TZWDeShapeBase*> shapes = editor.SeenSelections();
  if (shapes.size() < 2) return;
  const float target = place(*shapes.front());
  MoveSelected(editor, [&](const TZWDeShapeBase& shape) {
    const float way = target - place(shape);
    return TPointF(axis.x * way, axis.y * way);
  });
}

void AlignEdges(TZWDeEditor& editor, TPointF axis, float TRectF::*edge) {
  AlignToFirst(editor, axis,
               [edge](const TZWDeShapeBase& shape) { return shape.GetRotatedBounds().*edge; });
}

void AlignCenters(TZWDeEditor& editor, TPointF axis, float TPointF::*coordinate) {
  AlignToFirst(editor, axis, [coordinate](const TZWDeShapeBase& shape) {
    return shape.GetRotatedBounds().Center().*coordinate;
  });
}

void CenterOnLabel(TZWDeEditor& editor, const TzelLayoutProperties& layout, TPointF axis) {
  const TPointF mm = layout.OrientedLabel().Center();
  const TPointF middle(mm.x * CoordsPixelsPerMMConvertValue, mm.y * CoordsPixelsPerMMConvertValue);
  MoveSelected(editor, [&](const TZWDeShapeBase& shape) {
    const TPointF way = middle - shape.GetRotatedBounds().Center();
    return TPointF(axis.x * way.x, axis.y * way.y);
  });
}

void Rotate(TZWDeEditor& editor, float angle) {
  const bool isAlone = editor.SelectionCount() == 1;
  const TPointF center = editor.SelectionRectangle().Center();
  ChangeSelected(editor, [&](TZWDeShapeBase& shape) {
    if (isAlone) {
      // The argument of SetRotation is a relative angle for groups, and an absolute one for all
      // other shapes.
      const bool isGroup = dynamic_cast<const TZWDeGroup*>(&shape);
      shape.SetRotation(isGroup ? angle : shape.Rotation() + angle);
    } else {
      shape.RotateAroundPoint(angle, center, {});
    }
  });
}

void JoinSelection(TZWDeEditor& editor, ContainerPtr container) {
  editor.SortSelection();
  const std::vector<TZWDeShapeBase*> shapes = editor.SeenSelections();
  if (shapes.empty()) return;
  const auto isFull = [](const TZWDeShapeBase* shape) { return LevelsOf(*shape) >= kMostLevels; };
  if (std::ranges::any_of(shapes, isFull)) {
    return ShowError(&editor, QString::asprintf(gettext("A label can hold %d groups within each "
                                                        "other, and no more. Ungroup some first."),
                                                kMostLevels));
  }
  const TEditStep step(editor);
  // The container is inserted on the layer of the first object. It must not get that layer's
  // default properties.
  const TSkipDefaults skip(shapes.front()->GetLayer());
  if (auto* const joined = editor.Join(shapes, std::move(container))) editor.Select(joined);
}

}  // namespace

void AlignAllLeft(TZWDeEditor& editor) {
  AlignEdges(editor, kAcross, &TRectF::Left);
}

void AlignAllCenter(TZWDeEditor& editor) {
  AlignCenters(editor, kAcross, &TPointF::x);
}

void AlignAllRight(TZWDeEditor& editor) {
  AlignEdges(editor, kAcross, &TRectF::Right);
}

void AlignAllTop(TZWDeEditor& editor) {
  AlignEdges(editor, kDown, &TRectF::Top);
}

void AlignAllMiddle(TZWDeEditor& editor) {
  AlignCenters(editor, kDown, &TPointF::y);
}

void AlignAllBottom(TZWDeEditor& editor) {
  const auto baseLine = [](const TZWDeShapeBase& shape) {
    const auto* const text = dynamic_cast<const TzelText*>(&shape);
    const bool isLevel = text && text->Rotation() == 0;
    return isLevel ? text->GetBaseLineIU() : shape.GetRotatedBounds().Bottom;
  };
  AlignToFirst(editor, kDown, baseLine);
}

void AlignHorizontallyOverWidth(TZWDeEditor& editor, const TzelLayoutProperties& layout) {
  CenterOnLabel(editor, layout, kAcross);
}

void AlignVerticallyOverHeight(TZWDeEditor& editor, const TzelLayoutProperties& layout) {
  CenterOnLabel(editor, layout, kDown);
}

void RotateLeft(TZWDeEditor& editor) {
  Rotate(editor, 90);
}

void RotateRight(TZWDeEditor& editor) {
  Rotate(editor, -90);
}

void ArrangeGroup(TZWDeEditor& editor) {
  JoinSelection(editor, MakeShape<TzelGroup>());
}

void ArrangePack(TZWDeEditor& editor) {
  JoinSelection(editor, MakeShape<TzelPackPackage>());
}

void ResizeFrame(TZWDeEditor& editor) {
  ChangeSelected<TzelPicture>(editor, [](TzelPicture& picture) { picture.AdjustFrame(); });
}

}  // namespace orv
