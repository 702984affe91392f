// What the in-place controls share: their frame, the colours that show focus and a missing value,
// and what Enter and Esc do on a form.
#pragma once

#include <QWidget>

#include "common/set.h"
#include "drawing/colors/color.h"

namespace orv {

enum class TEditStyle { esUnderline, esCtl2D, esCtl3D };
enum class TLineStyle { lsLowered, lsRaised };
enum class TKeySet { ksReturn, ksEscape };

class ORVDRAWENGR_EXPORT TEditLook {
 public:
  TEditLook(const TEditLook&) = delete;
  TEditLook& operator=(const TEditLook&) = delete;

  TEditStyle EditStyle() const { return FEditStyle; }
  void SetEditStyle(TEditStyle value);
  // Of the underline, and ignored in the other styles.
  TLineStyle LineStyle() const { return FLineStyle; }
  void SetLineStyle(TLineStyle value);

  TColor FocusedColor() const { return FFocusedColor; }
  void SetFocusedColor(TColor value);
  // A required control that is empty shows RequiredColor.
  bool Required() const { return FRequired; }
  void SetRequired(bool value);
  TColor RequiredColor() const { return FRequiredColor; }
  void SetRequiredColor(TColor value);

  // Enter moves the focus to the next control, Esc to the one before.
  TSet<TKeySet> Keys;
  bool FirstCharUpperCase = false;

 protected:
  explicit TEditLook(QWidget& control) : FControl(control) {}
  ~TEditLook() = default;

  virtual bool IsEmpty() const = 0;
  virtual void EditStyleChanged() = 0;

  void TextChanged();
  void FocusChanged(bool hasFocus);
  void DrawUnderline() const;
  // Whether the key moves the focus forwards or backwards; nothing for any other key.
  std::optional<bool> FocusStep(const QKeyEvent& event) const;
  QString TypedText(const QKeyEvent& event) const;

 private:
  void ShowColor();

  QWidget& FControl;
  TEditStyle FEditStyle = TEditStyle::esCtl2D;
  TLineStyle FLineStyle = TLineStyle::lsRaised;
  TColor FFocusedColor = clWindow;
  TColor FRequiredColor{0x00FFFF};
  bool FRequired = false;
  bool FHasFocus = false;
  bool FShowsRequired = false;
};

}  // namespace orv
