// What an editor is doing, and what it lets the user do.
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

// A mode lasts until another is chosen. The other states are gestures, which end with the release
// of the mouse button.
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

// All but zwdoShowCursorGuide and zwdoLeftClickEndsCreation.
inline constexpr auto kDefaultEditOptions = TZWDeEditOptions::FromBits(0b0110'1111'1111);

// Which icon the corner of the rulers shows.
enum class TZWDeEditorOrient { zwedtDesOrientPortrait, zwedtDesOrientLandscape };

}  // namespace orv
