// A button that shows a colour and drops down a palette. It can also contain clNone and system
// colours, which are returned unchanged.
#pragma once

#include <QToolButton>

#include "drawing/colors/color.h"
#include "zelcorepluginframework_export.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelColorSelector : public QToolButton {
  Q_OBJECT

 public:
  explicit TzelColorSelector(QWidget* parent = nullptr);

  TColor SelectedColor() const { return FColor; }
  void SetSelectedColor(TColor value);
  bool IsDroppedDown() const;

  // The custom colours of "More Colors...", as documents store them: "ColorA=BBGGRR" and so on. The
  // list is changed in place, and must outlive the selector.
  void SetCustomColors(QStringList* colors) { FCustomColors = colors; }

 signals:
  // Emitted when the user has selected a colour, even if it is the same as before.
  void ColorSelected(orv::TColor color);

 private:
  void FillMenu();
  QWidget* MakePalette();
  void Select(TColor color);
  void AskForColor();

  TColor FColor = clNone;
  QStringList* FCustomColors = nullptr;
};

}  // namespace orv
