// The button beside a value, which opens a dialog for it.
#pragma once

#include <QToolButton>

#include "orvdrawengr_export.h"

namespace orv {

enum class TGlyphStyle {
  gsCustom,
  gsDefault,
  gsCheck,
  gsDate,
  gsDirectory,
  gsDropDown,
  gsEllipsis,
  gsFile,
  gsHelp,
  gsHome,
  gsMail,
  gsOpen,
  gsSave,
  gsSearch,
  gsTime
};

class ORVDRAWENGR_EXPORT TEditButton : public QToolButton {
 public:
  explicit TEditButton(std::function<void()> click);

  TGlyphStyle GlyphStyle() const { return FGlyphStyle; }
  // Sets the icon: gsCustom keeps the current one, gsDefault shows none.
  void SetGlyphStyle(TGlyphStyle value);
  // True while the click is being handled, for example in an open dialog.
  bool DroppedDown() const { return FDroppedDown; }

 private:
  TGlyphStyle FGlyphStyle = TGlyphStyle::gsDefault;
  bool FDroppedDown = false;
};

}  // namespace orv
