// An editor with one layer, and a simulated user. Snapping to the grid is off unless a test turns
// it on.
#pragma once

#include "drawing/editor/editor.h"
#include "drawing/testing/compare_geometry.h"
#include "drawing/testing/drawing_state.h"
#include "drawing/testing/editable_shapes.h"
#include "drawing/testing/surface_user.h"

namespace orv {

using testing::ExpectNear;
using testing::Put;
using testing::TEditableBox;
using testing::TEditableCurve;
using enum TZWDeEditOption;
using enum TZWDeEditState;

class EditorFixture : public ::testing::Test {
 protected:
  EditorFixture() {
    Switch(zwdoSnapToGrid, false);
    Editor.resize(600, 500);
    Editor.show();
  }

  void Switch(TZWDeEditOption option, bool on) {
    Editor.SetEditOptions(on ? Editor.EditOptions() + option : Editor.EditOptions() - option);
  }
  TZWDeLayer& AddLayer() { return *Editor.Add(MakeShape<TZWDeLayer>()); }
  // Puts a shape on the layer and clears the undo history.
  template <typename T = TEditableBox, typename Where = TRectF>
  T& Place(const Where& place, const char* name = "") {
    T& shape = Put<T>(Layer, place);
    shape.SetName(QString::fromLatin1(name));
    Editor.SetModified(false);
    return shape;
  }
  static std::string NamesOf(const auto& shapes) {
    std::string names;
    for (const auto& shape : shapes) names += shape->Name().toStdString();
    return names;
  }
  std::string Selected() const { return NamesOf(Editor.Selections()); }
  int UndoSteps() const {
    return static_cast<int>(std::ranges::distance(Editor.UndoBuffer().children()));
  }

  testing::TSampleRegistration Registration;
  TZWDeEditor Editor;
  TZWDeLayer& Layer = AddLayer();
  testing::TSurfaceUser User{Editor};
};

}  // namespace orv
