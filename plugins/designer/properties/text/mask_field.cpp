#include "plugins/designer/properties/text/mask_field.h"

#include <QKeyEvent>

#include "plugins/designer/properties/masks/mask_dialog.h"

namespace orv {

TMaskField::TMaskField()
    : TzelButtonEdit([this](QWidget&, const QString&) {
        Ask();
        return std::nullopt;
      }) {
  Edit().setReadOnly(true);
  Edit().installEventFilter(this);
}

void TMaskField::Load(const TzelMask& mask) {
  FMask.Assign(mask);
  Changed(false);
}

void TMaskField::Reset() {
  FMask.Clear();
  Changed(true);
}

void TMaskField::Store(TzelMask& mask) const {
  if (FMaskModified) mask.Assign(FMask);
}

void TMaskField::Ask() {
  if (ShowMaskDialog(this, FMask)) Changed(true);
}

void TMaskField::Changed(bool byUser) {
  FMaskModified = byUser;
  Edit().setText(FMask.GetMask());
  OnChange(FMask);
}

bool TMaskField::eventFilter(QObject*, QEvent* event) {
  bool asks = event->type() == QEvent::MouseButtonRelease &&
              static_cast<QMouseEvent*>(event)->button() == Qt::LeftButton;
  if (event->type() == QEvent::KeyPress) {
    // Only typing opens the dialog. The keys Tab, Enter, Esc and the shortcut letters work as
    // usual.
    const auto& key = static_cast<QKeyEvent&>(*event);
    asks = !key.text().isEmpty() && key.text().front().isPrint() &&
           !(key.modifiers() & Qt::AltModifier);
  }
  if (asks) Ask();
  return asks;
}

}  // namespace orv
