// The states of an editor, and the options that allow or forbid the user's actions.
#pragma once

#include "common/set.h"

namespace orv {

enum class TZWDeEditState {
  zwesNone,
  zwesRectSelect,
  zwesZoomRect,
  zwesMoving,
  zwesSizing,
  zwesRotating,  // never entered
  zwesNewGuide,
  zwesDragGuide,
  zwesToolEdit,
  zwesCreateNew,
  zwesAddPoint,
  zwesRemovePoint,
  zwesOrientIcon
};

// Whether the state is a mode, which lasts until another one is chosen. The other states are
// gestures, which end when the mouse button is released.
constexpr bool IsEditMode(TZWDeEditState state) {
  using enum TZWDeEditState;
  return TSet{zwesZoomRect, zwesToolEdit, zwesCreateNew, zwesAddPoint, zwesRemovePoint}.Contains(
      state);
}

enum class TZWDeEditOption {
  zwdoHottrack,
  zwdoCanUndo,
  zwdoCanSelect,
  zwdoMultiSelect,
  zwdoKeyActions,
  zwdoMouseActions,
  zwdoDblClickEndsCreation,
  zwdoRightClickEndsCreation,
  zwdoShowCursorGuide,
  zwdoShowGuides,
  zwdoSnapToGrid,
  zwdoLeftClickEndsCreation
};
using TZWDeEditOptions = TSet<TZWDeEditOption>;
inline constexpr const char* kEditOptionNames[] = {"zwdoHottrack",
                                                   "zwdoCanUndo",
                                                   "zwdoCanSelect",
                                                   "zwdoMultiSelect",
                                                   "zwdoKeyActions",
                                                   "zwdoMouseActions",
                                                   "zwdoDblClickEndsCreation",
                                                   "zwdoRightClickEndsCreation",
                                                   "zwdoShowCursorGuide",
                                                   "zwdoShowGuides",
                                                   "zwdoSnapToGrid",
                                                   "zwdoLeftClickEndsCreation"};

// The default options: all but zwdoShowCursorGuide and zwdoLeftClickEndsCreation.
inline constexpr auto kDefaultEditOptions = TZWDeEditOptions::FromBits(0b0110'1111'1111);

// The icon in the corner of the rulers.
enum class TZWDeEditorOrient { zwedtDesOrientPortrait, zwedtDesOrientLandscape };

}  // namespace orv
