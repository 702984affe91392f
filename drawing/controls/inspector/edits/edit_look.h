// The base class of the in-place editors. It draws their frames, uses different colours for focus
// and missing values, and handles Enter and Esc.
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
  // The look of the underline. Setting it is ignored in the other edit styles.
  TLineStyle LineStyle() const { return FLineStyle; }
  void SetLineStyle(TLineStyle value);

  TColor FocusedColor() const { return FFocusedColor; }
  void SetFocusedColor(TColor value);
  // Whether the control shows RequiredColor while it is empty.
  bool Required() const { return FRequired; }
  void SetRequired(bool value);
  TColor RequiredColor() const { return FRequiredColor; }
  void SetRequiredColor(TColor value);

  // The keys that move the focus: Enter to the next control, Esc to the previous one.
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
  // Returns true for a key that moves the focus forwards, false for backwards, and nullopt for
  // other keys.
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
