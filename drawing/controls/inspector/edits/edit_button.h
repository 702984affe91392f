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
  // gsCustom keeps the icon that the button has, gsDefault shows none.
  void SetGlyphStyle(TGlyphStyle value);
  // While the click is handled.
  bool DroppedDown() const { return FDroppedDown; }

 private:
  TGlyphStyle FGlyphStyle = TGlyphStyle::gsDefault;
  bool FDroppedDown = false;
};

}  // namespace orv
