#include "drawing/controls/inspector/edits/dialog_edits.h"

#include <QPointer>
#include <QStyleOption>
#include <QStylePainter>
#include <QTimer>

#include "common/resource_texts.h"
#include "common/text/translate.h"
#include "common/ui/file_dialog.h"

namespace orv {

Tzel_MFCustomControl::Tzel_MFCustomControl(QWidget* parent) : TStyledEdit(parent) {
  setFocusPolicy(Qt::StrongFocus);
  setBackgroundRole(QPalette::Base);
  setAutoFillBackground(true);
  FButton->setParent(this);
  FButton->SetGlyphStyle(TGlyphStyle::gsEllipsis);
}

void Tzel_MFCustomControl::ButtonClick() {
  if (OnButtonClick) OnButtonClick();
}

void Tzel_MFCustomControl::ValueChanged() {
  FModified = true;
  TextChanged();
  update();
  if (OnChange) OnChange();
}

void Tzel_MFCustomControl::focusInEvent(QFocusEvent* event) {
  TStyledEdit::focusInEvent(event);
  // The dialog must not open at once, because the tree is still opening this editor.
  if (std::exchange(FAwaitsFirstFocus, false) && ImmediateEditor)
    QTimer::singleShot(0, FButton, &QToolButton::click);
}

void Tzel_MFCustomControl::keyPressEvent(QKeyEvent* event) {
  if (event->key() == Qt::Key_Space)
    FButton->click();
  else
    TStyledEdit::keyPressEvent(event);
}

void Tzel_MFCustomControl::resizeEvent(QResizeEvent*) {
  FButton->setGeometry(width() - height(), 0, height(), height());
}

void Tzel_MFCustomControl::paintEvent(QPaintEvent*) {
  QStylePainter painter(this);
  QStyleOptionFocusRect focus;
  focus.initFrom(this);
  focus.rect = rect().adjusted(2, 1, -FButton->width() - 3, -1);
  painter.drawPrimitive(QStyle::PE_FrameFocusRect, focus);
  DrawValue(painter, focus.rect);
}

void Tzel_MFColorEdit::SetColorValue(TColor value) {
  if (std::exchange(FColorValue, value) != value) ValueChanged();
}

void Tzel_MFColorEdit::DrawValue(QPainter& painter, const QRect& area) const {
  painter.setPen(Qt::black);
  painter.setBrush(ToQColor(FColorValue));
  painter.drawRect(area.adjusted(2, 2, -3, -3));
}

void Tzel_MFPictureEdit::SetPictureFile(const QString& value) {
  if (std::exchange(FPictureFile, value) != value) ValueChanged();
}

void Tzel_MFPictureEdit::ButtonClick() {
  if (OnButtonClick) return OnButtonClick();
  const QPointer self(this);
  const QString file = AskForFile(window(), Tr("Picture"), FPictureFile, Tr(rsPictureDialogFilter));
  if (self && !file.isEmpty()) SetPictureFile(file);
}

void Tzel_MFPictureEdit::DrawValue(QPainter& painter, const QRect& area) const {
  painter.drawText(area.adjusted(2, 1, -2, -1), Qt::AlignVCenter | Qt::TextSingleLine,
                   Tr("Picture"));
}

}  // namespace orv
