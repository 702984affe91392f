// The in-place editors for values that are chosen in a dialog, not typed: colours and pictures.
#pragma once

#include "drawing/controls/inspector/edits/edit_button.h"
#include "drawing/controls/inspector/edits/styled_edit.h"
#include "drawing/controls/inspector/edits/vt_edit.h"

namespace orv {

class ORVDRAWENGR_EXPORT Tzel_MFCustomControl : public TStyledEdit<QWidget>,
                                                public IzelCustomVTEdit {
 public:
  QString GetText() const override { return {}; }
  void SetText(const QString&) override {}
  bool GetModified() const override { return FModified; }
  void SetModified(bool value) override { FModified = value; }
  bool DroppedDown() const override { return FButton->DroppedDown(); }
  TEditButton& Button() const { return *FButton; }

  // Whether the dialog opens as soon as the control is shown and has the focus.
  bool ImmediateEditor = true;
  std::function<void()> OnButtonClick;
  std::function<void()> OnChange;

 protected:
  explicit Tzel_MFCustomControl(QWidget* parent);

  virtual void ButtonClick();
  virtual void DrawValue(QPainter& painter, const QRect& area) const = 0;
  void ValueChanged();

  bool IsEmpty() const override { return GetText().isEmpty(); }
  void showEvent(QShowEvent*) override { FAwaitsFirstFocus = true; }
  void focusInEvent(QFocusEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;
  void resizeEvent(QResizeEvent* event) override;
  void paintEvent(QPaintEvent* event) override;

 private:
  TEditButton* FButton = new TEditButton([this] { ButtonClick(); });
  bool FAwaitsFirstFocus = false;
  bool FModified = false;
};

class ORVDRAWENGR_EXPORT Tzel_MFColorEdit : public Tzel_MFCustomControl {
 public:
  explicit Tzel_MFColorEdit(QWidget* parent = nullptr) : Tzel_MFCustomControl(parent) {}

  TColor ColorValue() const { return FColorValue; }
  void SetColorValue(TColor value);

 protected:
  void DrawValue(QPainter& painter, const QRect& area) const override;

 private:
  TColor FColorValue = clBlack;
};

// Edits the path of a picture file. Without OnButtonClick, the button opens a file dialog.
class ORVDRAWENGR_EXPORT Tzel_MFPictureEdit : public Tzel_MFCustomControl {
 public:
  explicit Tzel_MFPictureEdit(QWidget* parent = nullptr) : Tzel_MFCustomControl(parent) {}

  const QString& PictureFile() const { return FPictureFile; }
  void SetPictureFile(const QString& value);
  QString GetText() const override { return FPictureFile; }
  void SetText(const QString& text) override { SetPictureFile(text); }

 protected:
  void ButtonClick() override;
  void DrawValue(QPainter& painter, const QRect& area) const override;

 private:
  QString FPictureFile;
};

}  // namespace orv
