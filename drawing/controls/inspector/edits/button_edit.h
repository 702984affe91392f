// The in-place editor for a text with a button beside it.
#pragma once

#include "drawing/controls/inspector/edits/edit_button.h"
#include "drawing/controls/inspector/edits/text_edit.h"

namespace orv {

class ORVDRAWENGR_EXPORT Tzel_MFCustomButtonEdit : public Tzel_MFCustomEdit {
 public:
  explicit Tzel_MFCustomButtonEdit(QWidget* parent = nullptr) : Tzel_MFCustomEdit(parent) {
    SetSideControl(FButton);
  }

  TEditButton& Button() const { return *FButton; }
  bool DroppedDown() const override { return FButton->DroppedDown(); }

  std::function<void()> OnButtonClick;

 protected:
  void EditStyleChanged() override {
    Tzel_MFCustomEdit::EditStyleChanged();
    FButton->setAutoRaise(EditStyle() != TEditStyle::esCtl3D);
  }

  void keyPressEvent(QKeyEvent* event) override {
    if (isReadOnly() && event->key() == Qt::Key_Space) return FButton->click();
    Tzel_MFCustomEdit::keyPressEvent(event);
  }

 private:
  TEditButton* FButton = new TEditButton([this] {
    if (OnButtonClick) OnButtonClick();
  });
};

class ORVDRAWENGR_EXPORT Tzel_MFButtonEdit : public Tzel_MFCustomButtonEdit {
 public:
  explicit Tzel_MFButtonEdit(QWidget* parent = nullptr) : Tzel_MFCustomButtonEdit(parent) {
    Button().SetGlyphStyle(TGlyphStyle::gsEllipsis);
  }
};

}  // namespace orv
